// How a design's clip is filled.
#include "stacks/filler/stack_loader.h"

#include "runtime/time/timer.h"
#include "stacks/filler/caption_text.h"
#include "stacks/model/stack_data.h"

namespace rillex::stacks {

// A design that states more slots than this is filled only up to here.
static constexpr int mostSlots = 100;

StackLoader::StackLoader(StackModel& model) : look { &model }, _model(model)
{
    setName(u"imagestack"_s);
}

void StackLoader::setData(const Xml& drawingData, Assets assets)
{
    _data = drawingData;
    // Has to be there before the fill, which may run a step at its end.
    _sequence = StackSequence(sequenceTableOf(_data));
    StackAssetsLoader(_model).initLoadSWF(contentOf(_data).attribute(u"path"_s), assets, { this, &StackLoader::libraryLoaded });
}

int StackLoader::itemCount() const
{
    // Counts the entries of the family's own list, not the slots; a design may have fewer slots
    // than items and fill them again in each pass.
    return int(entriesOf(_data, _model.family.items).size());
}

// Never at once: the stack has yet to order the first step.
void StackLoader::libraryLoaded(const Ref<ArtworkLibrary>& library)
{
    callLater(0, { this, [this, library] { fill(library); } });
}

Clip* StackLoader::part(const QString& name, int slot) const
{
    return _clip ? as<Clip>(_clip->childNamed(name + QString::number(slot))) : nullptr;
}

Sprite* StackLoader::holderIn(const QString& partName, const QString& holderName, int slot) const
{
    Clip* clip = part(partName, slot);
    if (!clip)
        return nullptr;
    // Parts start hidden. Writing a caption or showing a picture makes them visible again, so a
    // part without its holder stays hidden.
    clip->setVisible(false);
    return as<Sprite>(clip->childNamed(holderName + QString::number(slot)));
}

const CaptionHolder& StackLoader::captionHolder(int slot) const
{
    // Static, so that the reference stays valid for a slot out of range.
    static const CaptionHolder none;
    return slot >= 1 && slot <= _slots.size() ? _slots[slot - 1].caption : none;
}

void StackLoader::fill(const Ref<ArtworkLibrary>& library)
{
    // A missing library only tells Failed; one without a root clip is logged as well.
    const Ref<Clip> clip = library ? library->createRoot() : nullptr;
    if (!clip) {
        if (library)
            log(u"%1 %2: It has no clip of its own name"_s.arg(_model.family.libraryComplaint, library->name()));
        dispatch(Failed);
        return;
    }
    removeChildren();
    _clip = addChild(clip);
    clip->stop();
    tintDesign();

    // The number of slots is the size of this list, so it has to be complete before the holders,
    // texts and pictures are dealt with.
    _slots.clear();
    for (int slot = 1; slot <= std::min(_data.child(u"movieClipData"_s).integer(u"swfNodeCount"_s), mostSlots); ++slot)
        _slots.append({ CaptionHolder(holderIn(u"textMC"_s, u"text"_s, slot)), CaptionHolder(holderIn(u"numberTextMC"_s, u"numberText"_s, slot)) });
    collectHolders();
    writeTexts();
    loadItems();
    endFill();
}

void StackLoader::endFill()
{
    // Set before the clips are stopped, because it decides whether plain inner clips are stopped
    // too. From here on an order runs instead of only being noted.
    _isStartAnimation = isAnimationPlaying;
    stopAllClips(_data.child(u"movieClipData"_s).integer(u"frameNumber"_s));
    if (!isAnimationPlaying) {
        dispatch(_model.family.atRestEvent);
    } else if (animateFromLast) {
        pileUpBefore(_item);
        standAt(_item);
        reportStepEnded();
    } else {
        // If no step has been ordered, the item is still -1 and nothing starts.
        startFrame(_item);
    }
}

void StackLoader::reportPlaced()
{
    dispatch(_model.family.allPlacedEvent);
}

void StackLoader::refill(const Pass& pass)
{
    // The pass comes first: pictures and texts ask which item a slot holds, and that may depend on
    // it.
    _pass = pass;
    _hasRefilled = true;
    showPictures();
    writeTexts();
}

void StackLoader::reDrawText()
{
    if (!_clip)
        return;
    // The pass stays as it is, so each slot keeps its item and only the look changes.
    tintDesign();
    showPictures();
    writeTexts();
}

int StackLoader::slotOf(int item) const
{
    // Searches from the last slot down, so the highest one wins if several hold the item. Items
    // count from 0 here but from 1 in itemIn(): item 0 is found where itemIn() gives 1.
    for (int slot = swfNodeLength(); slot >= 1; --slot) {
        if (itemIn(slot) == item + 1)
            return slot;
    }
    return 0;
}

void StackLoader::writeTexts()
{
    for (int slot = 1; slot <= swfNodeLength(); ++slot) {
        write(_slots[slot - 1].caption, textList, slot);
        if (numberDataOption())
            write(_slots[slot - 1].number, numberList, slot);
    }
}

// What follows a text, or strikes it out, is for its own entry to say. The template has a word in it where that is silent.
Xml StackLoader::designOf(const EntryList& list, int slot) const
{
    const Xml entry = entriesOf(_data, list).value(itemIn(slot) - 1);
    // The template goes by the slot, the entry by the item. The attributes are set on a copy, so
    // that one entry's words don't stay in the template for the next item in this slot.
    Xml design = templateOf(_data, list, slot - 1).copy();
    for (const QString& own : { PROP_CAROSEL_TEXT, PROP_ENDING_TEXT, PROP_STRIKE_THROUGH }) {
        if (entry.hasAttribute(own))
            design.setAttribute(own, entry.attribute(own));
    }
    return design;
}

// Its plate lies over theirs, and has to cover them even while it is empty.
bool StackLoader::followsCaption(int slot) const
{
    // For item 3 the entries 1 and 2 are asked, by the same rules as this slot's own caption. The
    // first item has none before it, and a slot beyond the last item follows nothing.
    const int item = itemIn(slot);
    return item <= itemCount() && std::ranges::any_of(entriesOf(_data, textList).mid(0, item - 1), [&](const Xml& earlier) {
        return captionOf({ .design = {}, .text = earlier.attribute(PROP_TEXT) }, captionHolder(slot)).has_value();
    });
}

void StackLoader::write(CaptionHolder& holder, const EntryList& list, int slot)
{
    if (!holder)
        return;
    // Compares addresses, so the caller has to pass numberList itself and not a copy.
    const bool isNumber = &list == &numberList;
    const Xml entry = entriesOf(_data, list).value(itemIn(slot) - 1);
    const QString text = entry.attribute(PROP_TEXT);
    const Caption written {
        .design = designOf(list, slot),
        .text = isNumber ? numberLabel(text, itemIn(slot)) : text,
        .fontSize = getFontSize(entry),
        .colorSlot = _hasRefilled && !isNumber ? slot : -1,
    };
    std::optional<Caption> caption = entry ? captionOf(written, holder) : std::nullopt;
    // The slot has no words of its own but comes after a caption: it gets an empty one, which
    // keeps its plate visible. Numbers are simply hidden.
    if (!caption && !isNumber && followsCaption(slot)) {
        caption = written;
        caption->text.clear();
    }
    holder.setVisible(caption.has_value());
    if (!caption)
        return;
    holder.createTextField(*caption, look);
    tintSlot(*holder.slotClip());
}

} // namespace rillex::stacks

/*
 * Fits a text box and its letters to each other: it finds the height limit, shrinks the letters
 * until the text keeps to it, and lets a handle change that limit. A new text goes through
 * resizeTextFieldOnTextSet(), which starts from the largest size, shrinks if needed, settles the
 * width and then refits the subtitle. Measuring happens on the visible field itself, so the size
 * shown at the moment is state that the methods share. While the handle is dragged, the limit is
 * kept in the text's node, and the editor hears of it on release.
 */
#include "custom/utils/editor_util.h"
#include "presentation/elements/text/sprite_text_field.h"
#include "presentation/layouts/placed_text.h"
#include "presentation/model/constants.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/slide.h"
#include "runtime/asset/artwork_library.h"
#include "runtime/display/fitted_text.h"
#include "runtime/display/stage.h"
#include "runtime/text/fitting_size.h"
#include "runtime/text/text_layout.h"

namespace rillex::presentation {

using namespace Constants;

static constexpr int fieldAllowance = 8; // a box is that much wider and higher than its text and its paddings
static constexpr int smallestSize = 12; // beyond it, what has no room is cut off
static constexpr double readableShare = 0.03; // of the slide's height: neither a layout nor dragging the handle makes a text smaller
static constexpr double nearlyReadable = 0.9; // of that: it still looks better than a last line of one word
static constexpr int heightAboveTop = 30; // what dragging the handle above the box leaves of an empty one

void SpriteTextField::setWidth(double width)
{
    _width = toInteger(width);
    // maxWidth only grows here. When updateWidthOnTextSet() narrows a box of 600 to 250, a longer
    // text can still widen it to 600 again.
    maxWidth = std::max(maxWidth, _width);
    resize();
    announce(u"width"_s, _width);
}

void SpriteTextField::setHeight(double height)
{
    const LayoutVO* item = layoutItem(_type);
    const bool isFixed = item && item->height != u"auto";
    // A fixed layout height overrules the argument, so callers can't rely on getting the height
    // they asked for.
    _height = toInteger(isFixed ? lengthOn(*slide(), item->height) : height);
    autoHeight |= !isFixed;
    // Where the layout sets neither height nor maximum, a chosen maximum is dropped, and
    // getMaxHeight() no longer finds it.
    if (item && !isFixed && item->maxHeight.isEmpty())
        _data.removeAttribute(STR_ATTRIBUTE_MAXHEIGHT);
    resize();
    announce(u"height"_s, _height);
}

// --- Following the text

double SpriteTextField::getMaxHeight(const QString& nodeName) const
{
    if (!slide())
        return 0;
    const double chosen = _data.number(STR_ATTRIBUTE_MAXHEIGHT);
    // A chosen height goes before the layout's and isn't capped by the slide's limit. Missing
    // numbers fail the first test, infinite ones the second.
    if (chosen > 0 && std::isfinite(chosen))
        return chosen;
    const LayoutVO* item = layoutItem(nodeName);
    const double given = item ? heightGivenBy(*item) : notANumber;
    const double limit = slide()->getMaxHeight(nodeName, false);
    return given > 0 ? std::min(limit, given) : limit;
}

// A percentage is less on a lower slide, where the paddings stay as they are.
double SpriteTextField::heightGivenBy(const LayoutVO& item) const
{
    const double given = lengthOn(*slide(), item.maxHeight);
    if (!(given > 0) || !item.maxHeight.contains(u'%'))
        return given;
    const double share = std::min(1.0, slide()->height() / usualSlideHeight);
    // On a slide of three quarters the usual height, with paddings of 20 and 20, a quarter of 48
    // is given back, which makes 12 more. Higher slides add nothing, as the share stops at 1.
    return given + (1 - share) * (paddingTop() + paddingBottom() + fieldAllowance);
}

// What the layout allows. A text of more lines than it reckons with takes what it needs to be read, as if somebody had dragged it there.
double SpriteTextField::heightLimit()
{
    if (!slide())
        return std::numeric_limits<double>::infinity();
    const double limit = getMaxHeight(_type);
    const bool isChosen = _data.number(STR_ATTRIBUTE_MAXHEIGHT) > 0;
    // On a slide 1000 high, the layout's limit stands if the text fits at size 27. Otherwise the
    // box may grow to what size 30 needs, as far as the slide has room.
    if (isChosen || heightAt(nearlyReadable * readableShare * slide()->height()) <= limit)
        return limit;
    return std::max(limit, std::min<double>(leastReadableHeight(), slide()->getMaxHeight(_type, true)));
}

int SpriteTextField::measuredTextHeight() const
{
    return toInteger(_field->textHeight() + paddingTop() + paddingBottom() + fieldAllowance);
}

void SpriteTextField::showAtSize(double size)
{
    _field->setDefaultFormat({ .size = size });
    _field->setFormat({ .size = size });
}

void SpriteTextField::fitTextInSideAvailableHeightOnEdit()
{
    // Taken before the search, because heightLimit() measures from the size shown and the trials
    // keep changing that.
    const double limit = heightLimit();
    const auto isLowEnough = [&](double size) {
        showAtSize(size);
        return measuredTextHeight() <= limit;
    };
    // The trials leave the field at whichever size came last, so the chosen one has to be shown
    // explicitly.
    showAtSize(sizeOfWholeWords(*_field, fittingSize(largestSize(), smallestSize, isLowEnough)));
}

// A title that had to shrink never looks smaller than its subtitle, unless its author wants it so. Letters of one size look larger in
// one font than in another, and so do their lines.
double SpriteTextField::largestSize() const
{
    const SpriteTextField* title = isTitle() ? nullptr : otherText();
    const bool isBelowTitle = title && !title->text().isEmpty() && title->ownFontSize() >= ownFontSize();
    // The first test also keeps a null title from being used in the second.
    if (!isBelowTitle || title->shownSize() >= title->ownFontSize())
        return ownFontSize();
    const auto lineHeight = [](const SpriteTextField& text) { return measureText(u"x"_s, text.defaultTextFormat().with({ .size = 1 })).height(); };
    return std::min(ownFontSize(), title->shownSize() * std::min(1.0, lineHeight(*title) / lineHeight(*this)));
}

void SpriteTextField::refitSubtitle()
{
    SpriteTextField* subtitle = isTitle() ? otherText() : nullptr;
    // Refits a subtitle that is too large for the title now, or one still reduced that might grow
    // back. This can't go round in circles, since a subtitle finds no other text to refit here.
    if (subtitle && subtitle->data() && (subtitle->shownSize() > subtitle->largestSize() || subtitle->shownSize() < subtitle->ownFontSize()))
        subtitle->resizeTextFieldOnTextSet();
}

void SpriteTextField::resizeTextFieldOnTextSet()
{
    applyPadding();
    fitFieldWidth();
    // Starting from the largest size lets letters grow back after a text was shortened.
    showAtSize(largestSize());
    if (autoHeight) {
        // The box takes its natural height before the limit is asked for, since setHeight() can
        // drop the chosen maximum that the limit depends on.
        setHeight(measuredTextHeight());
        const double limit = heightLimit();
        const bool isTooHigh = measuredTextHeight() > limit;
        if (reduceTextSizeToFitInHeight && (isTooHigh || _field->breaksWord())) {
            fitTextInSideAvailableHeightOnEdit();
            const bool isChosen = _data.number(STR_ATTRIBUTE_MAXHEIGHT) > 0;
            // With a limit of 200 and a shrunken text that needs 188, a chosen height keeps the
            // box at 200, while a layout's limit lets it close up to 188.
            setHeight(isTooHigh && isChosen ? limit : std::min<double>(measuredTextHeight(), limit));
        }
    } else if (reduceTextSizeToFitInHeight && _field->textHeight() > _height) {
        fitTextInSideAvailableHeightOnEdit();
    }
    updateWidthOnTextSet();
    refitSubtitle();
}

void SpriteTextField::resizeTextFieldOnTextEditHandler()
{
    resizeTextFieldOnTextSet();
    if (slide())
        slide()->layoutTextFields();
    announce(u"height"_s, _height);
}

void SpriteTextField::fitFieldWidth()
{
    // A box of 600 with side paddings of 20 leaves 552 for the lines.
    if (_field->wraps())
        _field->setWidth(_width - paddingLeft() - paddingRight() - fieldAllowance);
}

void SpriteTextField::updateWidthOnTextSet()
{
    int width = _width;
    if (autoWidth) {
        // Without wrapping, textWidth() tells what the text needs unbroken. Needing 748 where
        // maxWidth is 600 turns wrapping on again at 600.
        _field->setWraps(false);
        width = toInteger(_field->textWidth() + paddingLeft() + paddingRight() + fieldAllowance);
    }
    if (width > maxWidth) {
        _field->setWraps(true);
        width = maxWidth;
    }
    if (width != _width)
        setWidth(width);
    // Wrapping may have changed while the width didn't, and then no resize() has set the field's
    // width.
    fitFieldWidth();
}

// --- The handle

void SpriteTextField::setUserResizable(bool resizable)
{
    if (resizable == userResizable())
        return;
    if (!resizable) {
        stopFollowingPointer();
        removeChild(std::exchange(_handle, nullptr));
        return;
    }
    _handle = addChild(make<Sprite>());
    if (const Ref<DisplayObject> icon = artwork::create(u"ic_misc_textfieldresize"_s))
        _handle->addChild(icon);
    const QRectF area = _handle->bounds();
    // An invisible area from the origin to the icon's far corner catches the pointer in the icon's
    // gaps too. The bounds are taken before drawing, so they are the icon's own.
    _handle->graphics().beginFill(0, 0);
    _handle->graphics().drawRect(0, 0, area.right(), area.bottom());
    _handle->graphics().endFill();
    _handle->setChildrenAcceptPointer(false);
    _handle->setHandCursor(true);
    _handle->setVisible(_editable);
    _handle->addEventListener(PointerEvent::Down, { this, &SpriteTextField::beginResize });
    resize();
}

void SpriteTextField::beginResize()
{
    const Ref<SpriteTextField> alive = this;
    if (_displayText)
        updateText();
    // The stage is remembered so that the listeners can be taken off the same one later, even if
    // the box has left it.
    _dragStage = stage();
    _maxHeightBeforeDrag = _data.attribute(STR_ATTRIBUTE_MAXHEIGHT);
    custom::EditorUtil::addMouseMoveEvent(stage(), { this, &SpriteTextField::resizeTo });
    custom::EditorUtil::addMouseReleaseEvents(stage(), { this, &SpriteTextField::endResize });
}

void SpriteTextField::resizeTo(PointerEvent& event)
{
    const int height = std::max(drawResize(event.stagePosition), leastReadableHeight());
    _data.setAttribute(STR_ATTRIBUTE_MAXHEIGHT, height);
    resizeTextFieldOnTextSet();
    // The call above closes the box around its text: dragged to 300 with a text that needs 120, it
    // would stay at 120 without this.
    setHeight(height);
    if (slide())
        slide()->layoutTextFields();
}

int SpriteTextField::leastReadableHeight()
{
    return _text.isEmpty() || !slide() ? 0 : heightAt(readableShare * slide()->height());
}

int SpriteTextField::heightAt(double size)
{
    const double shown = shownSize();
    // Never enlarges: with 24 shown and 30 asked for, it measures at 24. The size shown before is
    // put back afterwards.
    showAtSize(std::min(shown, size));
    const int height = measuredTextHeight();
    showAtSize(shown);
    return height;
}

void SpriteTextField::endResize()
{
    const Ref<SpriteTextField> alive = this;
    stopFollowingPointer();
    tellEditorOfHeight();
    if (slide())
        slide()->validateDisplayList();
}

// The editor finds the node as it was before the drag, so that it can go back there.
void SpriteTextField::tellEditorOfHeight()
{
    HostEditor* editor = JQModel::instance().main().editorInstance();
    const QString chosen = _data.attribute(STR_ATTRIBUTE_MAXHEIGHT);
    if (!editor || !slide() || chosen == _maxHeightBeforeDrag)
        return;
    const Xml changed = _data.copy();
    // An empty value means that there was no attribute, so it is removed rather than written
    // empty.
    if (_maxHeightBeforeDrag.isEmpty())
        _data.removeAttribute(STR_ATTRIBUTE_MAXHEIGHT);
    else
        _data.setAttribute(STR_ATTRIBUTE_MAXHEIGHT, _maxHeightBeforeDrag);
    editor->changeEditOperation(slide()->id(), _type, changed);
    _data.setAttribute(STR_ATTRIBUTE_MAXHEIGHT, chosen); // an editor may have no use for such a change
}

void SpriteTextField::stopFollowingPointer()
{
    if (const Weak<Stage> followed = std::exchange(_dragStage, nullptr))
        followed->removeEventListenersOf(this);
}

int SpriteTextField::drawResize(QPointF stagePoint) const
{
    if (!slide())
        return 0;
    double top = _field->y();
    // The handle is left out because its place follows from the height that is being chosen.
    for (const Ref<DisplayObject>& child : children())
        top = child.get() == _handle.get() ? top : std::min(top, child->boundsIn(this).top());
    const double wanted = fromStage(stagePoint).y() - top;
    const double limit = slide()->getMaxHeight(_type, true);
    if (wanted <= limit)
        return wanted > 0 ? toInteger(wanted) : heightAboveTop;
    const SlideElement* title = slide()->getSlideElement(STR_NODE_TITLE_TEXT);
    // Beyond the limit, a subtitle gets what is left of the slide: 1000 high, with the parent at
    // 600 and a title of 150, leaves 250. A title gets the limit itself.
    const double rest = isTitle() ? 0 : slide()->height() - parent()->y() - (title ? title->elementHeight() : 0);
    return toInteger(rest > 0 ? rest : limit);
}

} // namespace rillex::presentation

/*
 * Sets up an editing bench for picture stacks. StackBench opens its document through EditingBench
 * and stores the pictures it names in the shared ImageStackModel; fill() then lays out the show
 * and the buttons. Most actions work on the StackSprite in view, while changing slides goes
 * through the show and undo through the editor.
 */
#include "custom/model/vo/vo_paste_clipboard.h"
#include "gallery/engine/editing_bench.h"
#include "gallery/exhibit.h"
#include "gallery/pages.h"
#include "runtime/asset/resource_set.h"
#include "stacks/view/stack_sprite.h"

namespace rillex::gallery {

using stacks::StackSprite;

namespace {

QImage pictureNamed(const QString& name)
{
    const QString path = u"imageStackResources/pictures/"_s + name;
    // A picture that cannot be read becomes empty bytes and so a null QImage, with no error raised
    // here.
    return QImage::fromData(resourceFolderWith(path).read(path).value_or(QByteArray()));
}

class StackBench : public EditingBench {
public:
    StackBench() : EditingBench(u"stacks.xml"_s)
    {
        // Done in the constructor so that the pictures are in the model before fill() brings up
        // the first slide.
        for (const Xml& entry : _show->document().xml().descendants(u"image"_s)) { // the document has no files of its own
            const QString name = entry.attribute(stacks::PROP_IMAGE_PATH);
            stacks::ImageStackModel::instance().storeImage(name, pictureNamed(name));
        }
    }

    void fill(Sheet& sheet)
    {
        // The type is named because exhibitOn looks for a ChartSprite by default. Even actions
        // that ignore their argument run only while a StackSprite is in view.
        exhibitOn<StackSprite>(sheet, u"Jump to a position, then pick its picture or caption"_s,
            {
                { u"Next stack"_s, [this](StackSprite&) { _show->show((_show->position() + 1) % _show->count(), viewer::SlideShow::Entry::Still); } },
                { u"Jump one further"_s, jumpOn },
                { u"Play"_s, [](StackSprite& sprite) { sprite.playAnimation(); } },
                { u"Step on"_s, [](StackSprite& sprite) { sprite.gotoAnimateNext(); } },
                { u"Step back"_s, [](StackSprite& sprite) { sprite.gotoAnimatePrevious(); } },
                { u"Stop"_s, [](StackSprite& sprite) { sprite.stopAnimation(); } },
                { u"Fast or slow"_s, [this](StackSprite& sprite) { sprite.setAnimationSpeed((_isFast = !_isFast) ? 3 : 1); } },
                { u"Paste three pictures"_s, paste },
                { u"Undo"_s, [this](StackSprite&) { _editor->undo(); } },
                { u"Next theme"_s,
                    [](StackSprite& sprite) { sprite.applyTheme(after(sprite.themeList(), sprite.data().attribute(stacks::PROP_THEME_NAME))); } },
                { u"Ripples on or off"_s, [](StackSprite&) { toggleMood(u"ripples"_s); } },
                { u"Tide on or off"_s, [](StackSprite&) { toggleMood(u"tide"_s); } },
            });
    }

private:
    static void jumpOn(StackSprite& sprite)
    {
        const stacks::StackLoader* loader = sprite.stack() ? sprite.stack()->loader() : nullptr;
        // Positions count from 1: of five items, 3 leads to 4 and 5 back to 1. An empty stack is
        // skipped, as the modulo would divide by zero.
        if (loader && loader->itemCount() > 0)
            sprite.goToSequence(sprite.sequenceValue() % loader->itemCount() + 1);
    }

    static void paste(StackSprite& sprite)
    {
        custom::VOPasteClipboard clipboard;
        for (const QString& name : { u"barrel.jpg"_s, u"drop.jpg"_s, u"boat.jpg"_s })
            clipboard.arrBitmaps.append({ pictureNamed(name), name, u"jpg"_s, name });
        // Other kinds of stack ignore the paste.
        if (auto* pictures = as<stacks::ImageStackSprite>(&sprite))
            pictures->pasteClipboardData(clipboard);
    }

    // Kept by the bench and not by the sprite, so it carries over to the next stack. The first
    // press sets speed 3, the second 1.
    bool _isFast = false;
};

} // namespace

void fillStacksPage(Stage& stage)
{
    // The bench has no owner but this temporary until lay() adds it to a card, which then keeps
    // it.
    make<StackBench>()->fill(*openExhibit(stage, u"Stacks"_s));
}

} // namespace rillex::gallery

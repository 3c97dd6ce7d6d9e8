/*
 * Shows the water drop as a clip that people can step through, then the same drop stopped at three
 * frames, then some larger pictures. dropAt() makes each drop, and addCentered() puts it in the
 * middle of its card.
 */
#include "gallery/pages.h"
#include "gallery/sheet.h"
#include "runtime/asset/artwork_library.h"
#include "runtime/component/button.h"

namespace rillex::gallery {

// Rounds down to whole pixels: a picture 75 wide in 200 sits at 62, not 62.5.
static void addCentered(Sprite* card, const Ref<DisplayObject>& picture, double width, double height)
{
    picture->move(std::floor((width - picture->measuredWidth()) / 2), std::floor((height - picture->measuredHeight()) / 2));
    card->addChild(picture);
}

// The frame is set on the animation inside the drop, while the drop as a whole is returned.
// Callers that want the moving part look it up by name again.
static Ref<Clip> dropAt(int frame)
{
    const auto drop = artwork::createClip(u"mc_water_drop"_s);
    as<Clip>(drop->descendantNamed(u"water_drop_anim"_s))->goToAndStop(frame);
    return drop;
}

// A text on one of the places that the drop has for it.
static void addText(Clip& drop, const QString& place, const QString& text, double size)
{
    const auto field = label(text, size, colors::ink, u"Roberto_Medium"_s);
    // The origin of the place is the middle of the text, so a text 40 wide starts at -20.
    field->move(-field->width() / 2, 0);
    as<Sprite>(drop.descendantNamed(place))->addChild(field);
}

// A drop with the playhead in people's hands.
static void addPlayer(Sprite* card)
{
    const auto drop = dropAt(1);
    auto* level = as<Clip>(drop->descendantNamed(u"water_drop_anim"_s));
    // dropAt() has stopped the clip, so it is set going again here.
    level->play();
    // The drop gets the upper 240 of the card's 284; the buttons below begin at 256 and, being 28
    // high, end at the card's edge.
    addCentered(card, drop, Sheet::column, 240);
    // The lambdas capture nothing, which lets them be stored as plain function pointers; the clip
    // is passed in at the click.
    const std::pair<QString, void (*)(Clip&)> controls[] = {
        { u"Back"_s, [](Clip& clip) { clip.previousFrame(); } },
        { u"Play"_s, [](Clip& clip) { clip.play(); } },
        { u"Next"_s, [](Clip& clip) { clip.nextFrame(); } },
    };
    double x = 0;
    for (const auto& [name, act] : controls) {
        const auto button = make<Button>();
        button->setLabel(name);
        button->setWidth(60);
        button->setHeight(28);
        button->move(x, 256);
        button->addEventListener(PointerEvent::Click, { level, [level, act](Event&) { act(*level); } });
        card->addChild(button);
        x += 70;
    }
}

// The animations and the larger pictures.
void fillClipsPage(Stage& stage)
{
    Sheet* sheet = Sheet::open(stage, u"Clips and pictures"_s);
    constexpr double height = 284;
    addPlayer(sheet->addCard(u"water_drop_anim"_s, 1, height));
    for (const int frame : { 1, 12, 20 }) {
        const auto drop = dropAt(frame);
        // Five percent for each frame, so frame 12 reads 60% and frame 20 reads 100%.
        addText(*drop, u"mc_text_base"_s, u"%1%"_s.arg(5 * frame), 30);
        addText(*drop, u"mc_text_base2"_s, u"Frame %1"_s.arg(frame), 15);
        addCentered(sheet->addCard(u"mc_water_drop"_s, 1, height), drop, Sheet::column, height);
    }
    const std::pair<QString, int> pictures[] { { u"mc_loader_anim"_s, 1 }, { u"mobilePreloaderIcon"_s, 1 }, { u"loginLogo"_s, 2 } };
    for (const auto& [name, columns] : pictures)
        addCentered(sheet->addCard(name, columns, 160), artwork::create(name), Sheet::widthOf(columns), 160);
}

} // namespace rillex::gallery

/*
 * Puts a built-in document in a slide show with an editor on it, next to buttons that act on the
 * graphic in view. The constructor opens the document and builds the editor on the show. The
 * listeners that exhibitOn makes ask view() for the graphic at the click, and lay() sizes the show
 * and brings up its first slide.
 */
#include "gallery/engine/editing_bench.h"

#include "custom/events/editor_event_constants.h"
#include "custom/utils/editor_util.h"
#include "custom/view/controls/label_button_sprite.h"
#include "gallery/exhibit.h"
#include "presentation/moods/moods_controller.h"
#include "runtime/asset/resource_set.h"

namespace rillex::gallery {

namespace {

class BuiltInDocument : public viewer::DocumentStore {
public:
    explicit BuiltInDocument(const QString& name) : _name(name) {}

    QString name() const override { return _name; }
    viewer::DocumentParts open(const Folder&) override { return { parseXml(Folder(u":/gallery"_s).read(_name).value_or(QByteArray())) }; }
    void save(const viewer::DocumentParts&, const QList<presentation::ImageRecord>&) override {}

private:
    QString _name;
};

} // namespace

// _show must stay declared before _editor: members are initialised in that order, and the editor
// is built on *_show.
EditingBench::EditingBench(const QString& document)
    : _show(addChild(make<viewer::SlideShow>(viewer::OpenDocument::open(make<BuiltInDocument>(document))))), _editor(make<viewer::Editor>(*_show))
{
}

void EditingBench::lay(Sheet& sheet, const QString& caption, const QList<Button>& buttons)
{
    constexpr double tallestRow = 44;
    const QSizeF size(Sheet::widthOf(3), Sheet::widthOf(3) * 0.75);
    sheet.addCard(caption, 3, size.height())->addChild(this);
    _show->fitInto(size);
    _show->show(0, viewer::SlideShow::Entry::Still);

    // Rows shrink when 44 each would overflow the show's height: at 480, ten buttons get 44 and
    // twelve get 40.
    const double rowHeight = std::min(tallestRow, std::floor(size.height() / buttons.size()));
    Sprite* card = sheet.addPixelCard(u"What an editor asks of it"_s, 1, rowHeight * buttons.size());
    for (int row = 0; const auto& [label, listener] : buttons) {
        auto* button = exhibit(*card, custom::EditorUtil::createLabelSpriteButton(label, {}, false, true, true), 0, rowHeight * row++, Sheet::column,
            std::round(rowHeight * 0.8));
        button->addEventListener(custom::EditorEventConstants::BUTTON_CLICK, listener);
    }
}

DisplayObject* EditingBench::view() const
{
    const auto* element = _show->hasArrived() ? _show->slide()->graphicsElement() : nullptr;
    return element ? element->element() : nullptr;
}

QString EditingBench::after(const QStringList& choices, const QString& current)
{
    // An unknown current gives index -1 and so the first choice; the last wraps to the first. The
    // empty check avoids a modulo by zero.
    return choices.isEmpty() ? current : choices[(choices.indexOf(current) + 1) % choices.size()];
}

void EditingBench::toggleMood(const QString& name)
{
    auto* moods = presentation::MoodsController::current();
    // With tide on, asking for ripples just removes tide; a second call applies ripples.
    if (moods->getDocMoodsModel())
        moods->removeMoods();
    else
        moods->applyMoods(readResourceXml(u"moods/%1.xml"_s.arg(name)));
}

} // namespace rillex::gallery

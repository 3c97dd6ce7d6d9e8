/*
 * Fills a gallery page with the small pictures of the artwork library, sorted into cards by the
 * beginnings of their names. The page builder takes the library's names, makes a picture from
 * each, drops clips and whatever is too large, and gathers the rest in a map from family to
 * pictures. An entry of that map becomes one card, a grid of pictures with captions. When a resize
 * changes the number of card columns, the sheet is removed and built again.
 */
#include "gallery/pages.h"
#include "gallery/sheet.h"
#include "runtime/asset/artwork_library.h"
#include "runtime/display/stage.h"

#include <QMap>

namespace rillex::gallery {

// Also the widest picture that is taken. Once a column fits, no cell is narrower than this, so a
// picture has room in its cell.
static constexpr double narrowestCell = 148;
static constexpr double smallest = 24; // pixels
static constexpr double largest = 80;  // beyond that, a picture is shown with the clips

// "ic_table" and the like; large pictures, and names without brothers, have families of their own.
static QString familyOf(const QString& name, const DisplayObject& picture, const QStringList& all)
{
    const QString family = name.section(u'_', 0, 1);
    // With the underscore added, the bare name does not count itself. Four longer names make a
    // family; with three like "ic_table_row" they go to the others.
    const auto siblings = std::count_if(all.cbegin(), all.cend(), [&family](const QString& other) { return other.startsWith(family + u'_'); });
    return picture.measuredHeight() > smallest ? u"pictures"_s : siblings > 3 ? family : u"others"_s;
}

static void addIcons(Sheet& sheet, const QString& family, const QList<Ref<DisplayObject>>& icons)
{
    const int cardColumns = Sheet::columnsOn(*sheet.stage());
    const int columns = int(Sheet::widthOf(cardColumns) / narrowestCell);
    const double cellWidth = std::floor(Sheet::widthOf(cardColumns) / columns);
    double tallest = smallest;
    for (const Ref<DisplayObject>& icon : icons)
        tallest = std::max(tallest, icon->measuredHeight());
    // The 38 hold the caption and the gap below it, and the last row gives 16 of them back: two
    // rows of pictures 24 high make 2 * 62 - 16 = 108.
    const double cellHeight = tallest + 38;
    // Rounds up, so 9 icons in 4 columns take 3 rows.
    const qsizetype rows = (icons.size() + columns - 1) / columns;
    Sprite* card = sheet.addCard(family, cardColumns, double(rows) * cellHeight - 16);
    for (qsizetype i = 0; i < icons.size(); ++i) {
        const Ref<DisplayObject>& icon = icons.at(i);
        const QSizeF size(icon->measuredWidth(), icon->measuredHeight());
        const double x = double(i % columns) * cellWidth;
        const double y = double(i / columns) * cellHeight;
        // Lower pictures are pushed down until all in the card stand on one line.
        icon->move(x + std::floor((cellWidth - size.width()) / 2), y + tallest - size.height());
        if (icon->name().contains(u"white"_s)) { // made for dark ground
            card->graphics().beginFill(colors::ink);
            card->graphics().drawRoundRect(icon->x() - 6, icon->y() - 3, size.width() + 12, size.height() + 6, 3);
            card->graphics().endFill();
        }
        card->addChild(icon);
        const bool isAlone = family == u"others"_s || family == u"pictures"_s;
        const auto caption = label(isAlone ? icon->name() : icon->name().sliced(family.size() + 1), 9, colors::faint);
        caption->move(x + std::max(0.0, std::floor((cellWidth - caption->width()) / 2)), y + tallest + 4);
        card->addChild(caption);
    }
}

// Every icon with its name, a card for each family.
void fillIconsPage(Stage& stage)
{
    Sheet* sheet = Sheet::open(stage, u"Icons"_s);
    // The map keeps its keys sorted, and so the cards too.
    QMap<QString, QList<Ref<DisplayObject>>> families;
    QStringList all = artwork::names();
    all.removeOne(u"loader_ring"_s); // a part of a clip
    for (const QString& name : std::as_const(all)) {
        const auto picture = artwork::create(name);
        if (picture && !as<Clip>(picture.get()) && picture->measuredHeight() <= largest && picture->measuredWidth() <= narrowestCell)
            families[familyOf(name, *picture, all)] += picture;
    }
    for (auto family = families.cbegin(); family != families.cend(); ++family)
        addIcons(*sheet, family.key(), family.value());

    // The count is the one this sheet was built with. Filling the page again adds a listener with
    // the new count.
    stage.addEventListener(Event::Resize, { sheet, [&stage, sheet, columns = Sheet::columnsOn(stage)](Event&) {
                                               if (Sheet::columnsOn(stage) == columns)
                                                   return;
                                               sheet->removeFromParent();
                                               fillIconsPage(stage);
                                           } });
}

} // namespace rillex::gallery

/*
 * Sorts the names of the artwork library into families, then draws a card for each with its
 * pictures in a grid of eight columns and a caption under each.
 */
#include "gallery/pages.h"
#include "gallery/sheet.h"
#include "runtime/asset/artwork_library.h"

#include <QHash>

namespace rillex::gallery {

static constexpr int columns = 8;
static constexpr double cellWidth = 118;
static constexpr double cellHeight = 62;

// Every icon with its name, a card for each family.
void fillIconsPage(Stage& stage)
{
    Sheet* sheet = Sheet::open(stage, u"Icons"_s);
    QMap<QString, QStringList> families;
    const QStringList all = artwork::names();
    for (const QString& name : all) {
        const QString family = name.section(u'_', 0, 1);
        // The family is the first two parts of a name: "ic_arrow_left" belongs to "ic_arrow". It
        // gets a card of its own if more than three names begin with "ic_arrow_"; smaller ones
        // share "others".
        const auto siblings = std::count_if(all.cbegin(), all.cend(), [&family](const QString& other) { return other.startsWith(family + u'_'); });
        families[siblings > 3 ? family : u"others"_s] += name;
    }
    for (auto family = families.cbegin(); family != families.cend(); ++family) {
        QStringList names;
        for (const QString& name : family.value()) {
            const auto picture = artwork::create(name);
            // Names without a picture and pictures higher than 48 are dropped before the rows are
            // counted, so they leave no holes in the grid.
            if (picture && picture->measuredHeight() <= 48)
                names += name;
        }
        // Rounds up: 17 icons give (17 + 7) / 8 = 3 rows.
        const qsizetype rows = (names.size() + columns - 1) / columns;
        Sprite* card = sheet->addCard(family.key(), 4, double(rows) * cellHeight);
        for (qsizetype i = 0; i < names.size(); ++i) {
            const auto picture = artwork::create(names.at(i));
            const double x = double(i % columns) * cellWidth;
            const double y = double(i / columns) * cellHeight;
            picture->move(x + std::floor((cellWidth - picture->measuredWidth()) / 2), y + std::max(0.0, 24 - picture->measuredHeight()));
            card->addChild(picture);
            // Drops the family from names with "ic_", so "ic_arrow_left" reads "left"; other names
            // are shown in full.
            const auto caption = label(names.at(i).section(u'_', names.at(i).startsWith(u"ic_"_s) ? 2 : 0), 9, colors::faint);
            caption->move(x + std::max(0.0, std::floor((cellWidth - caption->width()) / 2)), y + 28);
            card->addChild(caption);
        }
    }
}

} // namespace rillex::gallery

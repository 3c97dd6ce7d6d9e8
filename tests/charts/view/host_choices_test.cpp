// What an editor chooses for a chart shows at once as it will after the document has been opened again.
#include "charts/chart_stage.h"
#include "runtime/asset/resource_set.h"

namespace rillex::charts {

namespace {

// Searches the tree downwards and stops at a placeholder, so what lies inside one is not looked
// at. A hidden child is left out with everything below it; the object passed in is not asked
// whether it is visible.
QList<PlaceHolder*> placeholdersIn(DisplayObject& object)
{
    if (auto* placeholder = as<PlaceHolder>(&object))
        return { placeholder };
    QList<PlaceHolder*> found;
    if (const auto* parent = as<Sprite>(&object)) {
        for (const auto& child : parent->children())
            found += child->isVisible() ? placeholdersIn(*child) : QList<PlaceHolder*>();
    }
    return found;
}

} // namespace

// Makes a choice on a living chart, gives the resulting document to a new chart and compares the
// two pictures. A choice that shows but is not stored, or is stored but shows only later, makes
// them differ.
class HostChoices : public ChartStage {
protected:
    HostChoices()
    {
        animated = false;
        headless->resize(size);
        change(model.arrChartAllImage, model.arrChartAllImage);
    }

    static QStringList chartNames()
    {
        QStringList names;
        for (const Xml& category : readResourceXml(u"chartResources/chartDisplayList.xml"_s).elements()) {
            for (const Xml& entry : category.elements())
                names += entry.attribute(u"name"_s);
        }
        return names;
    }

    void drawRows(const QString& name)
    {
        // Charts across zero get one value below the line, as they would otherwise show just one
        // of their sides.
        const QByteArray second = name.endsWith(u"AcrossZero") ? "-30" : "30";
        draw("chartName='" + name.toUtf8() + "'", "<chart name='Mill' value='55'/><chart name='Quay' value='" + second + "'/>", size);
    }

    // False when the choice shows nothing new.
    bool expectAsReopened(const std::function<void()>& choose, const QString& what)
    {
        // Copied, because the stage goes on drawing into its own picture.
        const QImage before = headless.picture().copy();
        choose();
        awaitDrawn();
        const QImage chosen = headless.picture().copy();
        // The new chart gets its own copy of the document, so what it shows can come only from
        // what the choice has written there.
        addChart(size).setDataProvider(charts = charts.copy());
        awaitDrawn();
        EXPECT_TRUE(headless.picture() == chosen) << what.toStdString();
        // Taking the messages out of the log leaves the next choice to answer for its own alone.
        EXPECT_EQ(std::exchange(logged, {}), QStringList()) << what.toStdString();
        return chosen != before;
    }

    void choosePicture(int index, const QColor& color)
    {
        QImage picture(40, 30, QImage::Format_RGB32);
        picture.fill(color);
        chart->placeholderIndex = index;
        // The description carries no more than a name made from the colour, 0000ff.png for blue.
        // Which placeholder is meant comes from the index set before.
        chart->changeImage({ .name = color.name().sliced(1) + u".png"_s }, picture);
    }

    // One of the rows', and the chart's own
    void changePlaceholders(const QString& name)
    {
        QMap<int, QStringList> kinds;
        for (const PlaceHolder* placeholder : placeholdersIn(*chart))
            kinds.insert(placeholder->index(), placeholder->allowList());
        // Two rows are drawn and one is enough, so index 0 goes.
        kinds.remove(0);
        kinds.remove(PlaceholderIndex::Outer); // the faded twin of an icon has that index too
        for (const int index : kinds.keys()) {
            const auto expectChange = [&](const QString& kind, const std::function<void()>& choose) {
                const QString what = u"%1, placeholder %2, %3"_s.arg(name).arg(index).arg(kind);
                chart->placeholderIndex = index;
                // A kind that the placeholder does not allow passes without the choice being made.
                EXPECT_TRUE(!kinds[index].contains(kind) || expectAsReopened(choose, what)) << what.toStdString() << " changes nothing";
            };
            expectChange(u"Icon"_s, [&] { chart->changeIcon(u"Drop"_s, {}); });
            expectChange(u"Text"_s, [&] { chart->changeText({ .name = u"7"_s }); });
            if (!kinds[index].contains(u"Image"_s))
                continue;
            // Going from blue to red changes nothing but the picture. Straight from an icon, the
            // new chart would already have the larger room and the old one not yet.
            choosePicture(index, Qt::blue); // a picture gets more room than an icon, at the next layout
            chart->forceDraw();
            awaitDrawn();
            expectChange(u"Image"_s, [&] { choosePicture(index, Qt::red); });
        }
    }

    const QSize size { 480, 360 };
};

TEST_F(HostChoices, AnotherChartAppearanceOrAsset)
{
    drawRows(u"pieChart"_s);
    for (const QString& name : { u"column3D"_s, u"lineSolid"_s, u"doughnutChart"_s, u"barSimpleRectangle"_s })
        EXPECT_TRUE(expectAsReopened([&] { chart->changeChart({ name }); }, name));
    EXPECT_TRUE(expectAsReopened([&] { chart->applyLayoutMap(u"legendLeftNames"_s); }, u"legend"_s));

    int choices = 0;
    for (const QString& name : chartNames()) {
        drawRows(name);
        const QStringList appearances = chart->chartAppearance();
        const QStringList assets = chart->chartAssetList();
        // The last entry may look just like the present one, so the choices that show something
        // are counted and a single one is enough. The comparison with the reopened chart is made
        // for them all.
        if (appearances.size() > 1)
            choices += expectAsReopened([&] { chart->applyAppearance(appearances.last()); }, name + u" appearance"_s);
        if (assets.size() > 1)
            choices += expectAsReopened([&] { chart->setMcObjectName(assets.last()); }, name + u" asset"_s);
    }
    EXPECT_GT(choices, 0);
}

TEST_F(HostChoices, AnIconAPictureOrATextInEachPlaceholder)
{
    for (const QString& name : chartNames()) {
        if (name == u"iconField" || name.startsWith(u"comparison"))
            continue; // there a new icon keeps its own colours, and these show an asset
        drawRows(name);
        const XmlList layouts = chart->chartLayoutList();
        // Layouts with icons are tried in turn until one shows a placeholder. A chart that has
        // none even then goes through changePlaceholders() without a check.
        for (qsizetype i = 1; i < layouts.size() && placeholdersIn(*chart).isEmpty(); ++i) {
            if (const QString id = layouts[i].attribute(u"id"_s); id.contains(u"Icons"_s)) {
                chart->applyLayoutMap(id);
                awaitDrawn();
            }
        }
        changePlaceholders(name);
    }
    drawRows(u"doughnutChart"_s);
    // Written straight into the document that the chart shows; forceDraw() makes it take them up.
    charts.setAttribute(u"hasIdentityPlaceholder"_s, true);
    charts.setAttribute(u"identityPlaceholder"_s, u"/icons/fxg/Tap.xml"_s);
    charts.setAttribute(u"identityPlaceholderType"_s, ChartConstants::STR_ICON);
    chart->forceDraw();
    awaitDrawn();
    // With no placeholder found, the call below would check nothing and pass.
    ASSERT_FALSE(placeholdersIn(*chart).isEmpty());
    changePlaceholders(u"doughnutChart"_s);
}

} // namespace rillex::charts

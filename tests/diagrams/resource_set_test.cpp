/*
 * Checks that the real resource set holds all that its own catalogue names. The fixture switches
 * to that set, and the tests then walk the menus, the templates and the animation styles,
 * requesting what each entry refers to. Requests only start loading: settle() lets them finish,
 * and a file that can't be loaded shows up in logged, which must stay empty. The animation styles
 * are read directly, to compare their motions with the items they have to move.
 */
#include "diagrams/catalogue/animations.h"
#include "diagrams/catalogue/menus.h"
#include "diagrams/catalogue/templates.h"
#include "diagrams/data/generation.h"
#include "diagrams/diagram_engine.h"
#include "diagrams/diagram_test.h"
#include "diagrams/loading/diagram_assets_loader.h"
#include "diagrams/loading/diagram_loader.h"
#include "runtime/asset/resource_set.h"
#include "runtime/text/fonts.h"

namespace rillex::diagrams {
namespace {

using namespace DiagramUtils;

class DiagramResources : public DiagramTest {
protected:
    DiagramResources() { useResourceSet(); }

    // Loads the template of a menu item if it names a path, waits until it is there, and fetches
    // it by name, type, parent menu and category. Without the settle() the lookup would come
    // before the load had ended.
    Xml templateFor(const Xml& item, const QString& category)
    {
        const QString name = item.attribute(PROP_NAME);
        if (!item.attribute(PROP_PATH).isEmpty())
            loader.initLoadDiagramData(name, item.attribute(PROP_PATH), Assets::Standard);
        HeadlessStage::settle();
        return getXmlLoadedDiagramData(name, item.attribute(PROP_DIAGRAM_TYPE), item.parent().attribute(PROP_NAME), category);
    }

    // Requests the file behind one item of the metadata; whether it arrives is checked later,
    // through logged. Clips need no file of their own here, but in a laid-out diagram their name
    // must be known to animateElement().
    void requestArtworkOf(const Xml& item, const Xml& data)
    {
        const QString type = item.attribute(PROP_TYPE);
        const QString name = item.attribute(PROP_NAME);
        if (isClipType(type) && isLaidOutType(data.attribute(PROP_DIAGRAM_TYPE))) {
            EXPECT_TRUE(model().animateElement()->has(name)) << name.toStdString();
        }
        // Besides icons, shapes and multiple holders, only items with a hold type have artwork to
        // look up, and custom images are left out because no catalogue entry stands for them.
        if (type != STR_ICONS && type != STR_SHAPE && type != STR_MULTIPLEHOLDER && (holdTypeOf(item).isEmpty() || isCustomImage(item)))
            return;
        const Xml entry = (type == STR_ICONS ? model().xmlIconMenu : model().xmlDefaultproperties).standard.childWith(PROP_NAME, name);
        // ASSERT leaves just this helper, so the caller goes on to the next item after a failure.
        ASSERT_TRUE(entry) << name.toStdString();
        const QString root = type == STR_ICONS ? iconPath(Assets::Standard) : resourcesPath(Assets::Standard);
        // An entry names its artwork as fxg or, failing that, as png.
        loader.initLoadShapes(root, attributeOr(entry, u"fxg"_s, entry.attribute(u"png"_s)), type);
    }

    DiagramAssetsLoader& loader = DiagramAssetsLoader::instance();
};

TEST_F(DiagramResources, EveryDesignFindsAllThatItNames)
{
    ASSERT_TRUE(getDiagramItemXml(u"StackHorizontal1STModel"_s, STR_CATEGORY_DIAGRAMS));
    for (const Category& category : categories()) {
        for (const Xml& design : (model().*category.menu).standard.descendants(u"item"_s)) {
            SCOPED_TRACE(design.attribute(PROP_NAME).toStdString());
            const Xml diagramTemplate = templateFor(design, category.name);
            EXPECT_TRUE(metadataOf(getDiagramData(diagramTemplate.copy(), diagramTemplate.attribute(PROP_DEFAULT_NODE))).hasElements());
            // Each count from 1 to 6 gets a fresh copy of the template, so that what one count
            // changes can't carry over to the next.
            for (int count = 1; count <= 6; ++count) {
                const Xml data = getDiagramData(diagramTemplate.copy(), nodeCountText(count));
                for (const Xml& item : metadataOf(data).descendants())
                    requestArtworkOf(item, data);
                for (const Xml& motions : getXmlLoadedDiagramAnimation(data).descendants(u"AnimationPath"_s))
                    loader.initLoadAnimation(motions.attribute(PROP_PATH), {}, Assets::Standard);
            }
        }
    }
    // One wait is enough for the artwork and motion files of all designs, since nothing above
    // depends on their arrival.
    settle();
    EXPECT_EQ(logged, QStringList());
}

// An item without a motion would never enter, or would stay bright under a caption.
TEST_F(DiagramResources, EveryAnimationStyleServesEveryItem)
{
    constexpr double mostFrames = 45;
    // Keeps one item for each animateId, as motions are looked up by type and id; clips and custom
    // shapes are left out.
    XmlList items;
    for (const Xml& item : model().xmlLinearMetaDataList.standard.descendants()) {
        const QString type = item.attribute(PROP_TYPE);
        if (item.hasAttribute(PROP_ANIMATE_ID) && !isClipType(type) && type != PROP_CUSTOM_SHAPE
            && thoseWith(items, PROP_ANIMATE_ID, item.attribute(PROP_ANIMATE_ID)).isEmpty())
            items.append(item);
    }
    for (const Xml& style : model().xmlLinearAnimationList.standard.child(u"LinearAnimationList"_s).elements()) {
        // -1 and 0 stand for the two entrance files, 1 to 6 for the highlight of that node.
        for (int file = -1; file <= 6; ++file) {
            const QString name = file < 0 ? u"entrance"_s : file == 0 ? u"one_at_a_time"_s : u"highlight%1"_s.arg(file);
            const Xml motions = readResourceXml(u"diagrams/animations/%1/%2.xml"_s.arg(style.attribute(PROP_NAME), name));
            for (const Xml& item : std::as_const(items)) {
                const QString id = item.attribute(PROP_ANIMATE_ID);
                SCOPED_TRACE(qPrintable(style.attribute(PROP_NAME) + u' ' + name + u' ' + id));
                const XmlList both = getXmlFXGMotion(motions, item.attribute(PROP_TYPE), id).elements();
                const bool isCaption = item.attribute(PROP_TYPE) == STR_HIGHLIGHT;
                // A caption has motions only in the file of its own node: ht2 has two in
                // highlight2 and none elsewhere. Other items need exactly two in every file, one
                // for the way in and one for the way back, and the checks below read both.
                ASSERT_EQ(both.size(), isCaption && nodeOf(item) != file ? 0 : 2);
                if (both.isEmpty())
                    continue;
                // The last element of a motion decides how the item is left; without an alpha it
                // counts as fully visible.
                const auto endAlpha = [](const Xml& motion) { return motion.elements().last().number(PROP_ALPHA, 1); };
                EXPECT_LE(std::max(both[0].number(u"duration"_s), both[1].number(u"duration"_s)), mostFrames);
                // The way back takes entered items and captions out of view, but returns the rest
                // to full strength after a highlight.
                EXPECT_EQ(endAlpha(both[1]), file <= 0 || isCaption ? 0 : 1);
                if (file <= 0 || nodeOf(item) != file) {
                    // An entrance must end at full alpha. In a highlight file, an item of another
                    // node must not: tt1 has to fade in highlight2. The highlighted node itself is
                    // free to do either.
                    EXPECT_EQ(endAlpha(both[0]) == 1, file <= 0);
                }
            }
        }
    }
}

TEST_F(DiagramResources, HaveWhatTheEngineFallsBackOn)
{
    EXPECT_TRUE(fonts::isRegistered(u"PT Sans"_s));
    EXPECT_FALSE(model().bmpdDefaultImage.isNull());
    EXPECT_TRUE(model().xmlIconMenu.standard.childWith(PROP_NAME, u"Ecology6THIcon"_s));
    const auto themes = make<DiagramLoader>();
    // Only starts the load; the theme can be asked for after settle().
    themes->initLoad();
    settle();
    EXPECT_TRUE(presentation::ElementEngine::of(u"diagramData"_s).theme(DiagramLoader::fallbackTheme).hasElements());
}

} // namespace
} // namespace rillex::diagrams

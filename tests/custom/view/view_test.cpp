/*
 * Records the life of custom views and callouts as text and compares the order of the steps. Views
 * are built once, when they first reach the stage, are resized when their size changes, and are
 * emptied from the innermost child outward. A callout goes through fixed building steps when it is
 * opened as a popup and draws itself later, when a picture is taken. Closing empties it and sends
 * an event, but its owner has to remove it.
 */
#include "custom/toolkit_stage.h"
#include "custom/utils/editor_util.h"
#include "custom/view/controls/base_callout.h"
#include "custom/view/controls/custom_shape.h"
#include "custom/view/controls/custom_sprite.h"

using namespace rillex;
using namespace rillex::custom;

namespace {

// Writes down the steps of its life.
struct Witness : CustomSprite {
    // Several views write into the one list given here, which shows their order among each other.
    // It is held by reference and must outlive them.
    explicit Witness(QStringList& steps, const QString& name) : steps(steps) { setName(name); }
    void createChildren() override
    {
        CustomSprite::createChildren();
        steps += name() + u" builds"_s;
    }
    void resize() override { steps += u"%1 is %2 x %3"_s.arg(name()).arg(width()).arg(height()); }
    void removeAllItems() override
    {
        // The base empties the view first. The children have therefore written their lines before
        // this one, and the count is already 0.
        CustomSprite::removeAllItems();
        steps += u"%1 goes with %2 children"_s.arg(name()).arg(childCount());
    }
    QStringList& steps;
};

struct Views : ToolkitStage {
    QStringList steps;
};

TEST_F(Views, BuildOnceAndResizeOnChange)
{
    const auto view = make<Witness>(steps, u"view"_s);
    // A negative width is no size to lay out for, so resize() is not called.
    view->setWidth(-5);
    EXPECT_TRUE(steps.isEmpty());
    EXPECT_TRUE(view->setSize(10, 10));
    EXPECT_FALSE(view->setSize(10, 10));
    // The same size again returns false and does nothing unless it is forced, so two of the three
    // calls leave a line.
    EXPECT_TRUE(view->setSize(10, 10, Force::Yes));
    stage().addChild(view);
    view->removeFromParent();
    // The second arrival on the stage must not build the children again.
    stage().addChild(view);
    EXPECT_EQ(steps.join(u", "_s), u"view is 10 x 10, view is 10 x 10, view builds"_s);

    const auto shape = make<CustomShape>();
    shape->setWidth(-5);
    EXPECT_EQ(shape->width(), -5);
    shape->setSize(10, 10);
    // A shape takes a negative width as it is and, unlike a view, does not heed Force: an
    // unchanged size returns false.
    EXPECT_FALSE(shape->setSize(10, 10, Force::Yes));
}

TEST_F(Views, ReleaseFromTheInsideOut)
{
    const auto outer = make<Witness>(steps, u"outer"_s);
    const auto inner = make<Witness>(steps, u"inner"_s);
    inner->addChild(make<Witness>(steps, u"innermost"_s));
    inner->setStyle(u"note"_s, 7);
    EXPECT_EQ(inner->getStyle(u"note"_s), Value(7));
    outer->addChild(inner);
    QList<Ref<Witness>> list { outer };
    EditorUtil::removeAllArrayItems(list);
    EXPECT_EQ(steps.join(u", "_s), u"innermost goes with 0 children, inner goes with 0 children, outer goes with 0 children"_s);
    EXPECT_EQ(inner->getStyle(u"note"_s), Value(u""_s));
    EXPECT_EQ(inner->parent(), nullptr);
    // The list keeps its length, but its entry is a null reference afterwards. The views
    // themselves live on through the local references and can still be asked.
    EXPECT_EQ(list.size(), 1);
    EXPECT_FALSE(list.first());
}

// Scaled sizes lose their fraction.
struct Callout : BaseCallout {
    QList<int> metrics() const
    {
        return { intBorder, intPaddingSides, intPaddingTopBottom, intButtonH, intTriangleW, intTriangleH, intCornerRadius, intShadowDistance,
            intItemH };
    }
    void createCalloutItems() override { steps += u"items"_s; }
    // Also does the base's work; the other overrides merely note that they were called.
    void createBorder() override
    {
        BaseCallout::createBorder();
        steps += u"border"_s;
    }
    void updateData() override { steps += u"data"_s; }
    void resize() override { steps += u"resize"_s; }
    void addEvents() override { steps += u"events"_s; }
    void drawShadow() override { steps += u"shadow"_s; }
    void drawBG() override { steps += u"background"_s; }
    QStringList steps;
};

TEST_F(Views, CalloutsScaleAndBuild)
{
    EditorModel::instance().setAppScaleFactor(0.75);
    // Fractions are cut: a triangle height of 6 gives 4.5 and so 4 at 0.75, and 9 at 1.5. A border
    // of 1 vanishes at 0.75. The factor is set before each callout is made.
    EXPECT_EQ(make<Callout>()->metrics(), (QList<int> { 0, 0, 9, 24, 9, 4, 3, 1, 30 }));
    EditorModel::instance().setAppScaleFactor(1.5);
    const auto callout = make<Callout>();
    EXPECT_EQ(callout->metrics(), (QList<int> { 1, 1, 18, 48, 18, 9, 7, 3, 60 }));

    popups::add(callout, stage().addChild(make<Sprite>()), Modal::Yes);
    EXPECT_EQ(callout->steps.join(u' '), u"items border data resize events"_s);
    callout->steps.clear();
    callout->setWidth(50);
    // Shadow and background are missing above because drawing waits for the picture.
    picture();
    EXPECT_EQ(callout->steps.join(u' '), u"resize shadow background"_s);
    // Starts at -1, so a listener that was never called cannot pass for a callout without
    // children. The event has to come after the children are gone.
    int children = -1;
    callout->addEventListener(BaseCallout::CLOSE_POPUP, { &stage(), [&](Event&) { children = callout->childCount(); } });
    callout->closePopup();
    EXPECT_EQ(children, 0);
    EXPECT_TRUE(popups::isOpen(callout)); // its owner takes it away
    popups::remove(callout);
}

} // namespace

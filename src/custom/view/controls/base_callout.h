#pragma once

#include "custom/model/vo/vo_component_style.h"
#include "custom/view/controls/custom_shape.h"
#include "runtime/component/pop_up_manager.h"
#include "runtime/component/release.h"

namespace rillex::custom {

class ButtonDropDownItem;

// The base of the small panels that are shown above everything else. Their owner opens them with popups::add(), places
// them, and closes them with removeAllItems() and popups::remove(); no callout closes itself.
//
// Kinds fill in the hooks: createCalloutItems(), createBorder(), updateData(), resize() and addEvents() run in this order
// when the callout is first shown, resize(), drawShadow() and drawBG() in every layout.
class BaseCallout : public Component, public FocusContainer, public Releasable {
public:
    BaseCallout();

    int index() const { return _index; } // the owner's
    void setIndex(int index) { _index = index; }
    int selectedIndex() const { return _selectedIndex; }
    void setSelectedIndex(int index);

    int itemHeight() const { return intItemH; }
    int arrowWidth() const { return intTriangleW; }
    int arrowHeight() const { return intTriangleH; }
    int shadowDistance() const { return intShadowDistance; }
    bool isValidSize() const { return width() > 0 && height() > 0; }

    virtual void resize() {}
    void closePopup(); // lets go of everything and says so; the owner takes it off the screen
    void removeAllItems() override;

    inline static const QString CLOSE_POPUP = u"CloseBaseCalloutCommonControlsEvent"_s;

protected:
    void createChildren() override;
    void updateDisplayList(double width, double height) override;

    virtual void createCalloutItems() {}
    virtual void createBorder(); // above what is there
    virtual void updateData() {}
    virtual void addEvents() {}
    virtual void removeEvents() {}
    virtual void selectedIndexChanged() {}
    virtual void drawShadow() {}
    virtual void drawBG() {}
    void drawCalloutBG();
    // On a shape as large as the arrow, beside the panel. It reaches over the panel's border, so that both have one outline.
    void drawArrow(CustomShape& arrow, bool pointsUp) const;
    ButtonDropDownItem* createDropDownButton(const Ref<DisplayObject>& icon, const QString& label, bool selected);
    int scaled(double designSize) const { return toInteger(designSize * appScaleFactor); }

    double appScaleFactor;
    int intItemH;
    int intBorder;
    int intPaddingSides;
    int intPaddingTopBottom;
    int intButtonH;
    int intTriangleW; // the arrow
    int intTriangleH;
    int intCornerRadius;
    int intShadowDistance;
    VOComponentStyle _voStyle;
    Ref<CustomShape> shBorder;
    int _index = -1;
    int _selectedIndex = 0;
    bool _createdChildren = false;
};

} // namespace rillex::custom

#pragma once

#include "infographics/controls/control.h"
#include "runtime/component/release.h"
#include "runtime/object/join.h"

namespace rillex::presentation {
class HostEditor;
}

namespace rillex::infographics {

// Shows a "zavadovData" node: a control for each child of a known type, named by its id, the first one lowest. It sends
// EVENT_DRAW_THUMBNAIL once all are drawn, which may be before setDataProvider() returns.
class Page : public Sprite, public Releasable {
public:
    Page();

    static presentation::HostEditor* editor(); // null where nothing is edited

    double width() const override { return _size.width(); }
    double height() const override { return _size.height(); }
    void setWidth(double width) override { _size.setWidth(width); }
    void setHeight(double height) override { _size.setHeight(height); }

    const Xml& dataProvider() const { return _node; }
    void setDataProvider(const Xml& node);
    void applyDocTheme();
    void removeAllItems() override;
    void clear();

    // Groups of controls enter one after another; then EVENT_ALL_ANIMATION_COMPLETE bubbles. Nothing plays before all is drawn.
    bool boolAnimation = true;
    void playAnimation();
    void stopAnimation();

    // Lookups
    QList<Control*> getAllChildren() const;
    QList<Control*> getAllAnimationChildren() const; // in the order of their entrances
    struct Turn {
        QString type, id, aOrder;
    };
    QList<Turn> getAnimationOrder() const;
    Control* getControlInstance(const QString& id) const { return as<Control>(childNamed(id)); }
    Control* getChildrenByIndex(int index) const { return as<Control>(childAt(index)); }
    QList<Control*> getChildrenByID(const QStringList& ids) const;
    std::optional<QRectF> getChildBounds(const QString& id) const;
    struct ChildBounds {
        QString id;
        QRectF rect; // moved by the place of the editor's navigator
    };
    QList<ChildBounds> getAllChildrenBounds(const QList<Control*>& without = {}) const;

    // Edits, which keep the XML and the controls in step
    enum class AddedBy { Build, Operation };
    void createControl(const Xml& node, AddedBy addedBy = AddedBy::Build, const QImage& bmpThumbnail = {});
    void addComponent(const Ref<Control>& control, AddedBy addedBy = AddedBy::Build);
    void updateControlLayering(int position, Control& control);
    void updateLayerXml(const Xml& node, int position) { _node.insert(position, node); }
    void deleteControl(Control& control);
    void deleteXML(int position) { _node.childAt(position).remove(); }
    bool deleteShapeControl(const QString& id);

private:
    void await(Control& control, const QString& event, Join& join);
    void discard(const Ref<Control>& control);
    void allDrawn();
    void playNextGroup();
    void imageLoaded(DataEvent& event);
    void textChanged(DataEvent& event);
    void editingChanged();

    Xml _node;
    QSizeF _size { 0, 0 };
    Join _drawing;
    Join _group;
    struct Wait {
        QString event;
        EventListener listener;
        Callback<> part;
    };
    QHash<const Control*, Wait> _waits; // a control that is deleted must not hold up the others
    QList<Weak<Control>> _entering; // still to start
    double _delayLeft = 0;          // milliseconds that their delays may take in all
    bool _allShapesLoaded = false;
    bool _hasPlayed = false;
};

} // namespace rillex::infographics

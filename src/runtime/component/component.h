#pragma once

#include "runtime/display/sprite.h"

namespace rillex {

class StyleDeclaration;

// A view that is laid out in passes, for the controls that take their looks from style sheets and skins.
//
// Setters only store and invalidate. Before the next frame is painted, what was invalidated is brought up to date in
// three steps: commitProperties() from the outermost component inward, measure() from the innermost outward, and
// updateDisplayList() from the outermost inward, again and again until nothing is left to do.
class Component : public Sprite {
public:
    Component();
    ~Component() override;

    // Size: the one that was set, else the one that the parent's layout gave, else the one that measure() found.
    double width() const override { return _width; }
    double height() const override { return _height; }
    void setWidth(double width) override;
    void setHeight(double height) override;
    void setActualSize(double width, double height); // by a layout; keeps the explicit size
    double preferredWidth() const;
    double preferredHeight() const;
    double minWidth() const { return _minWidth; }
    double minHeight() const { return _minHeight; }
    virtual void setMinWidth(double width);
    virtual void setMinHeight(double height);
    double maxWidth() const { return _maxWidth; }
    void setMaxWidth(double width);

    void setVisible(bool visible) override; // rows and columns close the gap

    virtual bool isEnabled() const { return _enabled; }
    virtual void setEnabled(bool enabled);

    // Styles: the component's own, those of its style name, those of its class, and for text styles those of its parents.
    const QString& styleName() const { return _styleName; }
    virtual void setStyleName(const QString& name);
    Value style(const QString& key) const;
    virtual void setStyle(const QString& key, const Value& value);
    void clearStyle(const QString& key) { setStyle(key, {}); }

    // Shown by the tooltip manager while the pointer rests on the component.
    const QString& toolTip() const { return _toolTip; }
    virtual void setToolTip(const QString& text) { _toolTip = text; }

    // Who opened a pop-up; for all others the parent.
    DisplayObject* owner() const;
    void setOwner(DisplayObject* owner) { _owner = owner; }

    const QString& currentState() const { return _currentState; }
    virtual void setCurrentState(const QString& state);

    bool isInitialized() const { return _initialized; }
    void invalidateProperties();
    void invalidateSize();
    void invalidateDisplayList();
    void validateNow(); // this component and what it holds

    const PropertyTable& properties() const override;

    inline static const QString CreationComplete = u"creationComplete"_s; // children, sizes and drawing are there
    inline static const QString UpdateComplete = u"updateComplete"_s;
    inline static const QString StateChanged = u"stateChangeComplete"_s;
    inline static const QString PressOutside = u"mouseDownOutside"_s; // of a pop-up: a press went down elsewhere

protected:
    virtual void createChildren() {} // once, when the component is first added to a parent
    virtual void commitProperties() {}
    virtual void measure() {} // calls setMeasuredSize()
    virtual void updateDisplayList(double width, double height);
    virtual void styleChanged(const QString& key); // an empty key: any style may have changed
    virtual QString styleSelector() const; // the class's own declaration

    void setMeasuredSize(double width, double height);
    void setMeasuredMinimum(double width, double height);

private:
    friend class LayoutManager;

    void added(Event& event);
    void initialize();
    void resizeTo(double width, double height);
    void invalidateParent();
    int depth() const;
    const QStringList& selectors() const;
    static void tellStyleChange(const Sprite& container, const QString& key);

    double _width = 0;
    double _height = 0;
    double _explicitWidth = notANumber;
    double _explicitHeight = notANumber;
    double _measuredWidth = 0;
    double _measuredHeight = 0;
    double _measuredMinWidth = 0;
    double _measuredMinHeight = 0;
    double _minWidth = 0;
    double _minHeight = 0;
    double _maxWidth = 10000;
    bool _sizedByParent = false;

    bool _enabled = true;
    bool _initialized = false;
    bool _complete = false;
    bool _propertiesInvalid = false;
    bool _sizeInvalid = false;
    bool _displayListInvalid = false;
    bool _pending = false; // in the layout manager's list

    QString _styleName;
    mutable QStringList _selectors; // of this component; empty until somebody asks for a style
    QHash<QString, Value> _styles;
    QString _toolTip;
    QString _currentState;
    Weak<DisplayObject> _owner;
};

} // namespace rillex

/*
 * Keeps a component's size, state and styles, and tells the layout manager what has to be brought
 * up to date. Being added to a parent runs initialize() once, which creates the children and
 * invalidates everything. After that, setters store a value, invalidate the passes it touches and,
 * where the outer layout depends on it, the nearest outer component too. Styles are looked up on
 * demand through own values, selectors, outer components and the global declaration, while changes
 * of inherited ones travel down to the children.
 */
#include "runtime/component/component.h"

#include "runtime/component/layout_manager.h"
#include "runtime/component/style_manager.h"
#include "runtime/object/properties.h"

namespace rillex {

Component::Component()
{
    addEventListener(Event::Added, { this, &Component::added });
}

Component::~Component() = default;

// --- Life

void Component::added(Event& event)
{
    // An Added event with another target, such as a child, must not start this component.
    if (event.target() == this)
        initialize();
}

void Component::initialize()
{
    // The flag is set first, because styleChanged() below does nothing without it, and a second
    // call, even from within createChildren(), must return here. Moving to another parent creates
    // no children again.
    if (std::exchange(_initialized, true))
        return;
    createChildren();
    styleChanged({});
    invalidateProperties();
    invalidateSize();
    invalidateDisplayList();
}

void Component::invalidateProperties()
{
    _propertiesInvalid = true;
    LayoutManager::instance().add(this);
}

void Component::invalidateSize()
{
    _sizeInvalid = true;
    LayoutManager::instance().add(this);
}

void Component::invalidateDisplayList()
{
    _displayListInvalid = true;
    LayoutManager::instance().add(this);
}

void Component::validateNow()
{
    LayoutManager::instance().validate(this);
}

void Component::updateDisplayList(double, double) {}

int Component::depth() const
{
    int depth = 0;
    for (const Sprite* ancestor = parent(); ancestor; ancestor = ancestor->parent())
        ++depth;
    return depth;
}

// --- Size

double Component::preferredWidth() const
{
    // A width that was set is taken as it is, without the limits. Otherwise the maximum has the
    // last word: measured 50, minimum 80 and maximum 60 give 60.
    if (!std::isnan(_explicitWidth))
        return _explicitWidth;
    return std::min(std::max({ _measuredWidth, _measuredMinWidth, _minWidth }), _maxWidth);
}

double Component::preferredHeight() const
{
    return std::isnan(_explicitHeight) ? std::max({ _measuredHeight, _measuredMinHeight, _minHeight }) : _explicitHeight;
}

void Component::setWidth(double width)
{
    // NaN means that no width is set. As it equals nothing, not even itself, setting it always
    // gets past this test, and preferredWidth() goes back to the measured size.
    if (width == _explicitWidth)
        return;
    _explicitWidth = width;
    // The new size holds at once, so width() is right before the next layout pass.
    resizeTo(preferredWidth(), _height);
    invalidateSize();
    invalidateParent();
}

void Component::setHeight(double height)
{
    if (height == _explicitHeight)
        return;
    _explicitHeight = height;
    resizeTo(_width, preferredHeight());
    invalidateSize();
    invalidateParent();
}

// Leaves the explicit size and the parent alone. A layout calls this for its children, and
// invalidating the parent here would ask for that same layout again.
void Component::setActualSize(double width, double height)
{
    _sizedByParent = true;
    resizeTo(width, height);
}

void Component::resizeTo(double width, double height)
{
    // Ends the matter when nothing changes, so Event::Resize comes only with a new size, after
    // both fields are stored.
    if (width == _width && height == _height)
        return;
    _width = width;
    _height = height;
    invalidateDisplayList();
    dispatch(Event::Resize);
}

void Component::setMinWidth(double width)
{
    if (width == _minWidth)
        return;
    _minWidth = width;
    invalidateSize();
}

void Component::setMinHeight(double height)
{
    if (height == _minHeight)
        return;
    _minHeight = height;
    invalidateSize();
}

void Component::setMaxWidth(double width)
{
    if (width == _maxWidth)
        return;
    _maxWidth = width;
    invalidateSize();
}

// Only stores, as measure() calls it in the middle of a pass.
void Component::setMeasuredSize(double width, double height)
{
    _measuredWidth = width;
    _measuredHeight = height;
}

void Component::setMeasuredMinimum(double width, double height)
{
    _measuredMinWidth = width;
    _measuredMinHeight = height;
}

void Component::invalidateParent()
{
    // Plain sprites in between are passed over; the nearest component is the one whose layout has
    // to answer.
    if (Component* outer = ancestor<Component>()) {
        outer->invalidateSize();
        outer->invalidateDisplayList();
    }
}

// --- Looks

void Component::setVisible(bool visible)
{
    if (visible == isVisible())
        return;
    Sprite::setVisible(visible);
    invalidateParent();
}

void Component::setEnabled(bool enabled)
{
    if (enabled == _enabled)
        return;
    _enabled = enabled;
    // A disabled component takes no pointer input; enabling it gives that back.
    setAcceptsPointer(enabled);
    invalidateDisplayList();
}

void Component::setCurrentState(const QString& state)
{
    if (state == _currentState)
        return;
    _currentState = state;
    invalidateDisplayList();
    dispatch(StateChanged);
}

DisplayObject* Component::owner() const
{
    return _owner ? _owner.get() : parent();
}

void Component::setStyleName(const QString& name)
{
    if (name == _styleName)
        return;
    _styleName = name;
    // The cached selectors contain the old name and have to go before styleChanged() makes anybody
    // ask for styles.
    _selectors.clear();
    styleChanged({});
}

QString Component::styleSelector() const
{
    // Drops the package: "controls::Button" becomes "Button".
    return className().section(u"::"_s, -1);
}

const QStringList& Component::selectors() const
{
    if (_selectors.isEmpty())
        _selectors = { u'.' + _styleName, styleSelector() };
    return _selectors;
}

// The first value found wins. Only inherited keys go on to the nearest outer component, whose own
// lookup runs through the same steps and ends at "global"; other keys go there straight from the
// selectors.
Value Component::style(const QString& key) const
{
    if (const auto own = _styles.constFind(key); own != _styles.cend())
        return *own;
    const StyleManager& manager = StyleManager::instance();
    for (const QString& selector : selectors()) {
        const StyleDeclaration* declaration = manager.declaration(selector);
        if (const Value value = declaration ? declaration->get(key) : Value(); !value.isNone())
            return value;
    }
    if (StyleManager::isInherited(key)) {
        if (const Component* outer = ancestor<Component>())
            return outer->style(key);
    }
    const StyleDeclaration* global = manager.declaration(u"global"_s);
    return global ? global->get(key) : Value();
}

void Component::setStyle(const QString& key, const Value& value)
{
    // A missing key reads as none, so clearing a style that was never set changes nothing.
    if (_styles.value(key) == value)
        return;
    if (value.isNone())
        _styles.remove(key);
    else
        _styles.insert(key, value);
    styleChanged(key);
}

// Whoever takes a style from this component hears of its change as well.
void Component::styleChanged(const QString& key)
{
    // Nothing is lost by returning early: initialize() calls this with an empty key, which stands
    // for all styles.
    if (!_initialized)
        return;
    invalidateSize();
    invalidateDisplayList();
    if (key.isEmpty() || StyleManager::isInherited(key))
        tellStyleChange(*this, key);
}

void Component::tellStyleChange(const Sprite& container, const QString& key)
{
    // A copy that holds references, so the loop stays valid if a child's styleChanged() adds or
    // removes children here.
    const QList<Ref<DisplayObject>> inside = container.children();
    for (const Ref<DisplayObject>& child : inside) {
        if (auto* component = as<Component>(child.get()))
            component->styleChanged(key);
        else if (const auto* sprite = as<Sprite>(child.get()))
            tellStyleChange(*sprite, key);
    }
}

const PropertyTable& Component::properties() const
{
    static const PropertyTable table(Sprite::properties(),
        {
            accessor<&Component::isEnabled, &Component::setEnabled>(u"enabled"_s),
            accessor<&Component::styleName, &Component::setStyleName>(u"styleName"_s),
            accessor<&Component::toolTip, &Component::setToolTip>(u"toolTip"_s),
            accessor<&Component::minWidth, &Component::setMinWidth>(u"minWidth"_s),
            accessor<&Component::minHeight, &Component::setMinHeight>(u"minHeight"_s),
            accessor<&Component::maxWidth, &Component::setMaxWidth>(u"maxWidth"_s),
        });
    return table;
}

} // namespace rillex

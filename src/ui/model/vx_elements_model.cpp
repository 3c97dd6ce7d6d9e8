/*
 * Holds what the controls share, in one object that is built on the first call of instance(). It
 * starts with a plain StyleModel, which init() replaces, so code that took the earlier Ref keeps
 * the old one.
 */
#include "ui/model/vx_elements_model.h"

#include "runtime/display/display_object.h"
#include "ui/model/orvane_style.h"

namespace rillex::ui {

// Defined only here: other files can name a pointer to it but can't make a lock, and the
// constructor throws on null.
class VXElementsModel::SingletonLock {};

VXElementsModel& VXElementsModel::instance()
{
    static const SingletonLock lock;
    static VXElementsModel model(&lock);
    return model;
}

VXElementsModel::VXElementsModel(const SingletonLock* lock) : styleModel(make<StyleModel>())
{
    if (!lock)
        throw Error(u"Invalid Singleton access.Use VXElementsModel.instance"_s);
}

void VXElementsModel::init(StyleManager& styleManager, const Xml& sheet)
{
    styleModel = make<OrvaneStyle>(styleManager, sheet);
}

void VXElementsModel::setXmlFonts(const Xml& fonts)
{
    _xmlFonts = fonts.copy();
    for (const Xml& font : fonts.elements()) {
        const FontVO record(font);
        // Of two fonts with one name the later wins. Fonts from an earlier call stay unless a new
        // one has their name.
        _fonts.insert(record.name, record);
    }
}

void VXElementsModel::addHighlightable(const QString& name, DisplayObject* object)
{
    if (!object)
        return;
    _highlightables.insert(name, object);
    object->addEventListener(Event::RemovedFromStage, { this, &VXElementsModel::forgetHighlightable });
}

void VXElementsModel::forgetHighlightable(Event& event)
{
    const QString name = event.targetAs<DisplayObject>()->name();
    if (name != u"titletext"_s)
        _highlightables.remove(name);
}

VXLanguage::VXLanguage(const Record* source)
{
    if (!source)
        return;
    for (const auto& [key, value] : *source)
        set(key, value);
}

} // namespace rillex::ui

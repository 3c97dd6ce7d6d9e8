#pragma once

#include "runtime/event/event_dispatcher.h"
#include "runtime/xml/xml.h"
#include "ui/model/style_model.h"
#include "ui/model/vo/font_vo.h"
#include "ui/model/vx_button_style.h"
#include "ui/model/vx_style_cache.h"

namespace rillex {
class DisplayObject;
class StyleManager;
} // namespace rillex

namespace rillex::ui {

// An editor's words for its controls: language[component][node] has a "title", a "subtitle", and "ttitle" and "tbody" for
// the tooltip.
class VXLanguage : public Record {
public:
    explicit VXLanguage(const Record* source = nullptr);
};

// What all controls of the UI share.
class VXElementsModel : public EventDispatcher {
public:
    static VXElementsModel& instance();

    void init(StyleManager& styleManager, const Xml& sheet = {}); // with a new OrvaneStyle

    Ref<StyleModel> styleModel;
    Ref<VXButtonStyle> buttonStyles;
    Ref<VXStyleCache> styleCache;

    // By how much skins enlarge their icons. It is a whole number, 0 for a factor below 1; icons keep at least their size.
    int applicationScaleRatio() const { return _scaleRatio; }
    void setApplicationScaleRatio(double factor) { _scaleRatio = toInteger(factor); }
    int iconScale() const { return std::max(1, _scaleRatio); }

    // What an editor supplies. Each reader of a document gets a copy of its own.
    Ref<VXLanguage> language;
    Xml xmlLanguage() const { return _xmlLanguage.copy(); }
    void setXmlLanguage(const Xml& texts) { _xmlLanguage = texts.copy(); }
    Xml populatedLangXML() const { return xmlLanguage(); }
    Xml xmlFonts() const { return _xmlFonts.copy(); }
    void setXmlFonts(const Xml& fonts); // adds to arrFonts
    const QHash<QString, FontVO>& arrFonts() const { return _fonts; }
    Xml xmlCurrentTheme() const { return _xmlCurrentTheme.copy(); }
    void setXmlCurrentTheme(const Xml& theme) { _xmlCurrentTheme = theme.copy(); }

    bool showGuides = false;          // controls show their bounds and their style names
    bool onBoardingIsRunning = false; // a guided tour; new tooltips stay hidden

    // What the tour can point at. An object is forgotten when it leaves the stage, but for one named "titletext".
    const QHash<QString, Weak<DisplayObject>>& arrHighlightables() const { return _highlightables; }
    void setArrHighlightables(const QHash<QString, Weak<DisplayObject>>& objects) { _highlightables = objects; }
    void addHighlightable(const QString& name, DisplayObject* object);

    static void stopEventPropagation(Event& event) { event.stopImmediatePropagation(); }

    // Only the model itself has a lock to construct with; without one an Error is thrown.
    class SingletonLock;
    explicit VXElementsModel(const SingletonLock* lock);

private:
    void forgetHighlightable(Event& event);

    int _scaleRatio = 1;
    Xml _xmlLanguage;
    Xml _xmlFonts;
    Xml _xmlCurrentTheme;
    QHash<QString, FontVO> _fonts;
    QHash<QString, Weak<DisplayObject>> _highlightables;
};

} // namespace rillex::ui

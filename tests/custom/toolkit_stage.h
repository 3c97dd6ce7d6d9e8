#pragma once

#include "custom/events/editor_event.h"
#include "custom/model/editor_model.h"
#include "custom/model/editor_style_model.h"
#include "printers.h"
#include "runtime/display/renderer.h"
#include "runtime/host/headless_stage.h"

#include <gtest/gtest.h>

namespace rillex::custom {

// A stage on which controls look as in the application, and what they announce.
struct ToolkitStage : testing::Test, HeadlessStage {
    ToolkitStage() : HeadlessStage({ .size = { 800, 600 } })
    {
        EditorModel::instance().fnGetColor = sheetColor;
        EditorStyleModel::instance().applyOrvaneStyles();
    }
    ~ToolkitStage() override { EditorModel::instance().setAppScaleFactor(1); }

    // Each name has a colour of its own.
    static quint32 sheetColor(const QString& name) { return name == u"white" ? 0xffffff : quint32(qHash(name, 1)) & 0xffffff; }

    template <typename View> View* show(const Ref<View>& view, double x, double y, double width, double height)
    {
        view->move(x, y);
        view->setSize(width, height);
        return stage().addChild(view);
    }

    // Writes down each event of these types, with its data's "selected" or "value".
    void listen(EventDispatcher& view, const QStringList& types)
    {
        for (const QString& type : types) {
            view.addEventListener(type, { &stage(), [this](Event& event) {
                                             const Value& data = static_cast<EditorEvent&>(event).data;
                                             const Value state = data[u"selected"_s].isNone() ? data[u"value"_s] : data[u"selected"_s];
                                             told += event.type() + (state.isNone() ? QString() : u' ' + state.toText());
                                         } });
        }
    }
    QStringList heard() { return std::exchange(told, {}); }

    // Whether the last changes made anything dirty.
    bool repaints() { return !stage().renderer().update().isEmpty(); }

    QStringList told;
};

} // namespace rillex::custom

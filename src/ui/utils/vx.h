#pragma once

#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

// The same helpers, and short names for those that are called most.
class VX : public VXStyleUtils {
public:
    static quint32 gtClr(const QString& name) { return getColor(name); }
    static int gtNum(double length) { return gScaledV(length); }
    static QString gtLbl(const QString& node, const QString& component, const QString& field = u"title"_s)
    {
        return getLabelText(node, component, field);
    }
    static QString gtTlp(const QString& node, const QString& component) { return getToolTipText(node, component); }
    static void alcv(DisplayObject* object, const DisplayObject* container) { alignCenterV(object, container); }
    static void alch(DisplayObject* object, const DisplayObject* container) { alignCenterH(object, container); }
    static const std::type_info& classOf(const QString& key); // "st" or "bs"; an Error for any other
    static Ref<VXButton> newButton(const QString& label, const Value& icon = {}, const QString& styleName = u""_s, double width = 100);
};

} // namespace rillex::ui

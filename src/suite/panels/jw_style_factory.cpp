/*
 * Finds the panels' colours in a table by application type, and declares fallback text styles.
 * Each getter goes through looks(), which reads strAppType anew, so a change of type counts from
 * the next call, while things already painted keep their colours until they are drawn again. Text
 * styles don't depend on the type and live in the shared StyleManager.
 */
#include "suite/panels/jw_style_factory.h"

#include "runtime/component/style_manager.h"
#include "suite/constants/manage_constants.h"
#include "suite/model/manage_model.h"

namespace rillex::suite {

namespace {

// The table fills these mostly by position, so their order matters and a new field belongs at the
// end. An empty optional means that the application has no such looks, and the caller must be
// ready for that.
struct Looks {
    quint32 theme = 0xffffff;
    std::optional<quint32> glow {};
    std::optional<JWStyleFactory::ButtonStyles> buttons {};
    std::optional<JWStyleFactory::ListStyles> lists {};
};

Looks looks()
{
    using namespace ManageConstants;
    using Buttons = JWStyleFactory::ButtonStyles;
    using Lists = JWStyleFactory::ListStyles;
    // Built once, at the first call. Rows may stop early: presentation and writer have no list
    // styles, and mockup sets only its glow, so its theme stays white.
    static const QHash<QString, Looks> byApplication {
        { APP_TYPE_DASHBOARD,
            { 0x3ba0ff, 0x50b3ff, Buttons { { 0x4fbcff, 0x004eb9 }, { 0xeeeeee, 0xacacac }, 0x1e73c2, 0xd2d2d2 },
                Lists { { 0x272727, 0x3d3d3d }, 0x74bcff } } },
        { APP_TYPE_PRESENTATION, { 0xff7e00, 0xffa100, Buttons { { 0xffbf37, 0xff6c00 }, { 0x414141, 0x000000 }, 0xc95d00, 0x7e7e7e } } },
        { APP_TYPE_EXCEL,
            { 0x6caf08, 0xa3f81c, Buttons { { 0x83d400, 0x317d00 }, { 0x555555, 0x101010 }, 0x519e24, 0x747474 },
                Lists { { 0x555555, 0x101010 }, 0x519e24 } } },
        { APP_TYPE_WRITER, { 0x56c1ff, 0x50b3ff, Buttons { { 0x00a6f6, 0x006fbc }, { 0x555555, 0x101010 }, 0x09b1ff, 0x747474 } } },
        { APP_TYPE_MOCKUP, { .glow = 0x5879b9 } },
    };
    // An unknown type gets a default Looks: a white theme and nothing else.
    return byApplication.value(ManageModel::instance().strAppType);
}

} // namespace

void JWStyleFactory::declareTextStyles()
{
    const struct {
        QString name;
        QString family;
        int size;
        quint32 color;
    } styles[] {
        { STYLE_WHITE_CONTENT, u"Roberto_Regular"_s, 13, 0xffffff },
        { STYLE_BLACK_CONTENT, u"Roberto_Regular"_s, 13, 0x252626 },
        { STYLE_GREY_CONTENT, u"Roberto_Regular"_s, 13, 0xc6c6c6 },
        { STYLE_NORMAL_TITLE, u"Roberto_Medium"_s, 13, 0xffffff },
        { STYLE_COMPONENT_LABEL, u"Roberto_Medium"_s, 12, 0xdfe1e1 },
    };
    for (const auto& [name, family, size, color] : styles) {
        // Every new Label comes through here, so what is already declared must be left alone. The
        // dot makes the name a class selector, so "normalTitle" is looked up as ".normalTitle".
        if (StyleManager::instance().declaration(u'.' + name))
            continue;
        const auto declaration = make<StyleDeclaration>();
        declaration->set(u"fontFamily"_s, family);
        declaration->set(u"fontSize"_s, size);
        declaration->set(u"color"_s, color);
        StyleManager::instance().setDeclaration(u'.' + name, declaration);
    }
}

quint32 JWStyleFactory::getThemeColor()
{
    return looks().theme;
}

QList<Filter> JWStyleFactory::getIconGlow()
{
    const auto color = looks().glow;
    // Without a glow the list is empty, so CustomIcon looks the same under the pointer as away
    // from it.
    return color ? QList<Filter> { GlowFilter { .color = *color, .alpha = 0.8, .blurX = 5, .blurY = 5, .strength = 2 } } : QList<Filter>();
}

std::optional<JWStyleFactory::ButtonStyles> JWStyleFactory::getButtonStyles()
{
    return looks().buttons;
}

std::optional<JWStyleFactory::ListStyles> JWStyleFactory::getListStyles()
{
    return looks().lists;
}

} // namespace rillex::suite

#pragma once

#include "runtime/paint/filter.h"

namespace rillex::suite {

// The looks of the suite's panels. Colours follow the kind of application that ManageModel names.
class JWStyleFactory {
public:
    inline static const QString STYLE_WHITE_CONTENT = u"whiteContent"_s;
    inline static const QString STYLE_BLACK_CONTENT = u"blackContent"_s;
    inline static const QString STYLE_GREY_CONTENT = u"greyContent"_s;
    inline static const QString STYLE_NORMAL_TITLE = u"normalTitle"_s;
    inline static const QString STYLE_COMPONENT_LABEL = u"componentLabel"_s;
    static void declareTextStyles(); // those that no style sheet has declared

    using Gradient = std::pair<quint32, quint32>;
    struct ButtonStyles {
        Gradient primary;
        Gradient secondary;
        quint32 primaryBorder;
        quint32 secondaryBorder;
    };
    struct ListStyles {
        Gradient rows;
        quint32 selection;
    };

    static quint32 getThemeColor();
    static QList<Filter> getIconGlow();
    static std::optional<ButtonStyles> getButtonStyles();
    static std::optional<ListStyles> getListStyles();
};

} // namespace rillex::suite

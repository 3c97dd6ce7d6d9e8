#pragma once

#include <QString>

namespace rillex::presentation {

class VXVideoModel {
public:
    inline static QString STR_APP_URL; // where the open document's films lie; it ends with a slash
};

} // namespace rillex::presentation

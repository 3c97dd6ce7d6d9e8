#pragma once

#include "runtime/object/log.h"

#include <exception>

namespace rillex {

// Calls somebody else's code. An error that it throws is logged and goes no further; false when there was one.
template <typename Call>
bool attempt(const QString& place, Call&& call)
{
    try {
        call();
        return true;
    } catch (const std::exception& error) {
        log(u"Error in %1: %2"_s.arg(place, QString::fromUtf8(error.what())));
        return false;
    }
}

} // namespace rillex

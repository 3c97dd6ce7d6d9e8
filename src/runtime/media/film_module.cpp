/*
 * Looks up the film library's entry point on the first call and keeps the answer, null included,
 * so a failed load is not repeated.
 */
#include "runtime/media/film_module.h"

#include <QCoreApplication>
#include <QLibrary>

namespace rillex {

const FilmModule* filmModule()
{
    static const FilmModule* const module = [] {
        const QFunctionPointer entry = QLibrary::resolve(QCoreApplication::applicationDirPath() + u"/../lib/rillex-film.so"_s, "rillexFilmModule");
        return entry ? reinterpret_cast<const FilmModule* (*)()>(entry)() : nullptr;
    }();
    return module;
}

} // namespace rillex

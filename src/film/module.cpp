#include "film/ffmpeg_decoder.h"
#include "film/pulse_output.h"

// All that the program sees of this module.
extern "C" Q_DECL_EXPORT const rillex::FilmModule* rillexFilmModule()
{
    static const rillex::FilmModule module { rillex::film::openFilm, rillex::film::openSound };
    return &module;
}

#pragma once

#include "runtime/media/film_module.h"

namespace rillex::film {

// Reads the bytes as FLV or as MP4, and as nothing else; null when they are neither. No file or address that they name is opened.
std::unique_ptr<FilmDecoder> openFilm(FilmBytes& bytes, PixelMemory memory);

} // namespace rillex::film

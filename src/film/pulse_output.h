/*
 * Declares the film's sound output, which plays through PulseAudio.
 */
#pragma once

#include "runtime/media/film_module.h"

namespace rillex::film {

std::unique_ptr<SoundOutput> openSound();

} // namespace rillex::film

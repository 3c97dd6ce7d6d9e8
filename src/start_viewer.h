#pragma once

#include "viewer/viewer.h"

namespace rillex {

struct Options;

// Fills a stage with what the options ask for: a document, and then it answers its viewer, or a page of the gallery.
// Throws an Error when there is no such thing.
viewer::Viewer* startViewer(Stage& stage, const Options& options, viewer::Viewer::Audience audience);

} // namespace rillex

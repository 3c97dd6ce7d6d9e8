#pragma once

namespace rillex {

class Stage;
struct Options;

// Fills a stage with what the options ask for: the application, or a page of the gallery.
// Throws an Error when there is no such page.
void start(Stage& stage, const Options& options);

} // namespace rillex

#pragma once

namespace rillex {

class Stage;
struct Options;

// Puts the household's application on a stage.
void start(Stage& stage, const Options& options);

} // namespace rillex

#pragma once

namespace rillex {
class Stage;
}

namespace rillex::gallery {

// What fills each page. Their sources lie beside this one; gallery.cpp lists them.
void fillDrawingPage(Stage& stage);
void fillTextPage(Stage& stage);
void fillInputPage(Stage& stage);

} // namespace rillex::gallery

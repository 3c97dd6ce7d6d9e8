#pragma once

namespace rillex::ui {

// Makes the skins and popups that style sheets and factories name by text known to the class registry.
void declareClasses();

} // namespace rillex::ui

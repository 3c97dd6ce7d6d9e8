#include "ui/ui_classes.h"

#include "runtime/asset/class_registry.h"

namespace rillex::ui {

void declareClasses()
{
}

} // namespace rillex::ui

#pragma once

#include "presentation/model/jq_model.h"

namespace rillex::app {

// While it exists, the application says that it is busy, and takes no input below its pop-ups but to go back.
class BusyBar {
public:
    BusyBar() { presentation::JQModel::instance().main().showProgressBar(); }
    ~BusyBar() { presentation::JQModel::instance().main().hideProgressBar(); }
    BusyBar(const BusyBar&) = delete;
    BusyBar& operator=(const BusyBar&) = delete;
};

} // namespace rillex::app

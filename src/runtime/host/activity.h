#pragma once

#include "runtime/object/activity.h"

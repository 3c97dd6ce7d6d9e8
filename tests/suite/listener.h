/*
 * Collects the type and the payload of events; equal positions in the two lists belong together.
 */
#pragma once

#include "runtime/host/headless_stage.h"
#include "suite/requests/ui_event.h"

// Keeps what it hears.
struct Listener : rillex::Object {
    void heard(rillex::suite::UIEvent& event)
    {
        types += event.type();
        data += event.data;
    }
    QStringList types;
    QList<rillex::Value> data;
};

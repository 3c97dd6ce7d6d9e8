#pragma once

#include <QtGlobal>

// Stands between this process and the system wherever it changes a file or sends to a server. Each such call is a moment.
namespace rillex::strain::faultyDisk {

enum class Fault {
    None,
    Kill, // the process ends there; of a write, the first half arrives
    Full, // from there on, whatever needs room on the disk is refused
};

void arm(Fault fault, int moment); // counted from here, and from 1
int moments();                     // since then

} // namespace rillex::strain::faultyDisk

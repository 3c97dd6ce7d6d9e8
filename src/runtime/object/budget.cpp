/*
 * Limits how much of each kind may be used, and counts what is held in the whole program. most()
 * works out a limit from the table and the file size set last; a Budget starts from that limit,
 * while a Held adds its amount to a shared total and takes it off again when it is destroyed.
 */
#include "runtime/object/budget.h"

#include <algorithm>
#include <array>
#include <atomic>

namespace rillex {

namespace {

struct Allowance {
    Charge charge;
    qint64 always;
    double perByte; // of the document's file
    qint64 most = Budget::tooMuch;
};

// Whatever can be refused as a whole doesn't depend on the file: a save may make that smaller, and it must open again.
constexpr std::array allowances {
    Allowance { Charge::HeldBytes, 512 << 20, 16, 1536 << 20 }, // not even a large album may take all memory
    Allowance { Charge::DecodedPixels, 300'000'000, 16 },
    Allowance { Charge::HeldArtwork, 200'000, 0.1 },
    Allowance { Charge::FramePixels, 40'000'000, 1 },
    Allowance { Charge::SlideLetters, 8'000'000, 4 },
    Allowance { Charge::FormulaCells, 1'000'000, 1 },
    Allowance { Charge::FormulaLetters, 4'000'000, 0 },
    Allowance { Charge::DocumentParts, 2'000'000, 0 },
    Allowance { Charge::DocumentSlides, 10'000, 0 },
    Allowance { Charge::DocumentFonts, 1000, 0 },
    Allowance { Charge::ElementsSearched, 10'000'000, 0 },
    Allowance { Charge::FaultsTold, 1000, 0 },
    Allowance { Charge::PackageFiles, 10'000, 0 },
    Allowance { Charge::PackageFolders, 1000, 0 }, // a disk may take a millisecond for each
    Allowance { Charge::PackageBytes, qint64(2) << 30, 0 },
    Allowance { Charge::XmlBytes, 64 << 20, 0 },
};

// The charge serves as index into the table and the totals, so an entry out of order would give a
// charge the limit of another.
static_assert(
    [] {
        for (size_t i = 0; i < allowances.size(); ++i) {
            if (allowances[i].charge != Charge(i))
                return false;
        }
        return true;
    }(),
    "in the order of their names");

std::array<std::atomic<qint64>, allowances.size()> held;
std::atomic<qint64> fileSize = 0;

} // namespace

void Budget::setFileSize(qint64 bytes)
{
    fileSize = bytes;
}

qint64 Budget::most(Charge charge)
{
    const Allowance& allowance = allowances.at(size_t(charge));
    // HeldBytes for a file of 10 MiB: 512 + 16 * 10 = 672 MiB. From 64 MiB on, the cap of 1536 MiB
    // holds.
    return std::min(allowance.always + qint64(allowance.perByte * double(fileSize)), allowance.most);
}

Budget::Budget(Charge charge, qint64 more) : _left(most(charge) + more) {}

Held::Held(Charge charge, qint64 amount) : _charge(charge)
{
    std::atomic<qint64>& total = held.at(size_t(charge));
    // When another thread changes the total first, the exchange fails, loads the new total into
    // "before", and the limit is checked again. Subtracting keeps a huge amount from overflowing
    // the sum.
    for (qint64 before = total; amount <= Budget::most(charge) - before;) {
        if (total.compare_exchange_weak(before, before + amount)) {
            _amount = amount;
            return;
        }
    }
}

qint64 Held::total(Charge charge)
{
    return held.at(size_t(charge));
}

Held& Held::operator=(Held other) noexcept
{
    // After the swap "other" has the former amount, and its destructor gives that back.
    std::swap(_charge, other._charge);
    std::swap(_amount, other._amount);
    return *this;
}

Held::~Held()
{
    if (_amount > 0)
        held.at(size_t(_charge)) -= _amount;
}

} // namespace rillex

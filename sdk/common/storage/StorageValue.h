#pragma once

#include <cmath>
#include <cstdint>

#include "support/text/Numbers.h"

namespace Talvera {

enum class DecimalStorageUnits { B, KB, MB, GB, TB };
enum class BinaryStorageUnits { B, KiB, MiB, GiB, TiB };

/// A number of bytes, with the unit in which people are to see it.
template <class Unit, int Step>
struct StorageValue {
    static std::int64_t From(Unit unit, double value) {
        return SaturatingCast<std::int64_t>(value * Factor(unit));
    }
    double As(Unit unit) const { return static_cast<double>(Bytes) / Factor(unit); }

    double Value() const { return As(Units); }
    void SetValue(double value) { Bytes = From(Units, value); }

    std::int64_t Bytes = 0;
    Unit Units{};

private:
    static double Factor(Unit unit) { return std::pow(Step, static_cast<int>(unit)); }
};

using DecimalStorageValue = StorageValue<DecimalStorageUnits, 1000>;
using BinaryStorageValue = StorageValue<BinaryStorageUnits, 1024>;

}  // namespace Talvera

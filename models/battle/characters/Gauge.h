#pragma once

#include <cstdint>
#include <limits>
#include <type_traits>

#include "core/Namespaces.h"

namespace Havrel {

/// A value between 0 and a maximum. Whatever it is given beyond that is lost.
template <class Number>
class Gauge {
public:
    Number Max() const noexcept { return _max; }
    Number Current() const noexcept { return _current; }

    bool HasMax() const noexcept { return _max > LargestWithoutMax; }
    bool IsFull() const noexcept { return HasMax() && _current >= _max; }
    bool IsEmpty() const noexcept { return _current <= 0; }
    float FilledRatio() const noexcept {
        return HasMax() ? static_cast<float>(_current) / static_cast<float>(_max) : 0;
    }

    void SetMax(Number max);
    /// Returns the change: above 0 when this gained, below 0 when it removed.
    Number Set(Number value);

    // These return how much really came or went, which is never below 0.
    Number Fill();
    Number Empty();
    /// Refuses less than 0, and says so in the log.
    Number Gain(Number amount);
    Number Remove(Number amount);

protected:
    Gauge(Number max, Number current) noexcept : _max(max), _current(current) {}

    Number _max;
    Number _current;

private:
    /// A formula may give a maximum below 0. The value stays at 0 then.
    Number Capacity() const noexcept { return _max > 0 ? _max : Number{}; }

    static constexpr Number LargestWithoutMax =
        std::is_integral_v<Number> ? Number{} : std::numeric_limits<float>::denorm_min();
};

extern template class Gauge<std::int32_t>;
extern template class Gauge<double>;

}  // namespace Havrel

#include "models/battle/characters/Gauge.h"

#include <algorithm>
#include <utility>

#include "core/errors/Errors.h"
#include "data/logging/HvLogger.h"

namespace Havrel {

namespace {

/// As much of the amount as there is. A formula may give an amount that is no number, which counts as 0.
template <class Number>
Number Portion(Number amount, Number available) {
    return amount > 0 ? std::clamp(available, Number{}, amount) : Number{};
}

}  // namespace

template <class Number>
void Gauge<Number>::SetMax(Number max) {
    _max = max;
    // A charge that loses its maximum waits for the next one.
    if (std::is_integral_v<Number> || HasMax()) _current = std::min(_current, Capacity());
}

template <class Number>
Number Gauge<Number>::Set(Number value) {
    return value > _current ? Gain(value - _current) : -Remove(_current - std::max(value, Number{}));
}

template <class Number>
Number Gauge<Number>::Fill() {
    return IsFull() ? Number{} : Capacity() - std::exchange(_current, Capacity());
}

template <class Number>
Number Gauge<Number>::Empty() {
    return IsEmpty() ? Number{} : std::exchange(_current, Number{});
}

template <class Number>
Number Gauge<Number>::Gain(Number amount) {
    if (amount < 0) {
        HvLogger::LogException(InvalidOperationException("To remove value, call the Remove() method"));
        return 0;
    }
    const Number gained = Portion(amount, _max - _current);
    _current += gained;
    return gained;
}

template <class Number>
Number Gauge<Number>::Remove(Number amount) {
    if (amount < 0) {
        HvLogger::LogException(InvalidOperationException("To gain value, call the Gain() method"));
        return 0;
    }
    const Number removed = Portion(amount, _current);
    _current -= removed;
    return removed;
}

template class Gauge<std::int32_t>;
template class Gauge<double>;

}  // namespace Havrel

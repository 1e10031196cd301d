#include "models/battle/characters/Gauge.h"

#include <algorithm>
#include <utility>

#include "core/errors/Errors.h"
#include "data/logging/HvLogger.h"

namespace Havrel {

template <class Number>
void Gauge<Number>::SetMax(Number max) {
    _max = max;
    // A charge that loses its maximum waits for the next one.
    if (std::is_integral_v<Number> || HasMax()) _current = std::min(_current, _max);
}

template <class Number>
Number Gauge<Number>::Set(Number value) {
    return value > _current ? Gain(value - _current) : -Remove(_current - value);
}

template <class Number>
Number Gauge<Number>::Fill() {
    return IsFull() ? Number{} : _max - std::exchange(_current, _max);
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
    const Number gained = std::clamp(_max - _current, Number{}, amount);
    _current += gained;
    return gained;
}

template <class Number>
Number Gauge<Number>::Remove(Number amount) {
    if (amount < 0) {
        HvLogger::LogException(InvalidOperationException("To gain value, call the Gain() method"));
        return 0;
    }
    const Number removed = std::clamp(_current, Number{}, amount);
    _current -= removed;
    return removed;
}

template class Gauge<std::int32_t>;
template class Gauge<double>;

}  // namespace Havrel

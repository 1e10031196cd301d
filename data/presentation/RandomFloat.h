#pragma once

#include <string>

#include "core/Namespaces.h"

namespace Havrel {

/// A range in the settings of a view. Each time it is read as a number it gives another one, evenly spread
/// over the range, both ends included; always the lower end when the ends are about equal.
class RandomFloat {
public:
    RandomFloat(float value = 0) noexcept : RandomFloat(value, value) {}
    RandomFloat(float min, float max) noexcept;

    operator float() const;

    /// As in "1-3".
    std::string ToString() const;

private:
    float _min;
    float _max;
    bool _approximativelySame;
};

}  // namespace Havrel

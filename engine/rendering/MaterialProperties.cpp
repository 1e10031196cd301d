/*
 * Stores a value by name, replacing an earlier one even if that had another type.
 */
#include "engine/rendering/MaterialProperties.h"

namespace Ostrel {

void MaterialProperties::Set(std::string_view name, Value value) {
    if (const auto found = _values.find(name); found != _values.end()) {
        found->second = std::move(value);
    } else {
        _values.emplace(name, std::move(value));
    }
}

}  // namespace Ostrel

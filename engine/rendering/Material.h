#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/objects/DataObject.h"

namespace Ostrel {

/// How a surface is drawn.
class Material final : public DataObject {
public:
    /// A number that its shader reads; 0 unless it has been set.
    float GetFloat(std::string_view property) const {
        const auto found = _floats.find(property);
        return found == _floats.end() ? 0 : found->second;
    }
    void SetFloat(std::string_view property, float value) {
        const auto found = _floats.find(property);
        if (found == _floats.end()) {
            _floats.emplace(property, value);
        } else {
            found->second = value;
        }
    }

private:
    std::map<std::string, float, std::less<>> _floats;
};

}  // namespace Ostrel

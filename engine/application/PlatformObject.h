#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "core/Namespaces.h"

namespace Ostrel {

/// An object of the phone's own system, whose members are reached by their names.
class PlatformObject {
public:
    using Value = std::variant<std::monostate, std::int64_t, std::string, std::shared_ptr<PlatformObject>>;

    virtual ~PlatformObject() = default;

    virtual Value Call(std::string_view method, const std::vector<Value>& arguments) = 0;
};

}  // namespace Ostrel

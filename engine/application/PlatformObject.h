#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "core/Namespaces.h"

namespace Ostrel {

/// An object of the phone's own system, whose members are reached by their names. To be called back by the
/// system, the game derives one itself and passes it as an argument.
class PlatformObject {
public:
    using Value =
        std::variant<std::monostate, bool, std::int64_t, std::string, std::shared_ptr<PlatformObject>>;

    virtual ~PlatformObject() = default;
    virtual Value Call(std::string_view method, const std::vector<Value>& arguments) = 0;

    /// The result, or an empty one when it is none or of another type.
    template <class Result>
    Result CallFor(std::string_view method, const std::vector<Value>& arguments = {}) {
        return As<Result>(Call(method, arguments));
    }

    template <class Result>
    static Result As(Value value) {
        Result* const result = std::get_if<Result>(&value);
        return result ? std::move(*result) : Result();
    }
};

/// The classes of the phone's own system, by their full names. What doesn't exist throws.
class PlatformClasses {
public:
    using Value = PlatformObject::Value;

    virtual ~PlatformClasses() = default;
    virtual std::shared_ptr<PlatformObject> New(std::string_view type,
                                                const std::vector<Value>& arguments) = 0;
    virtual Value CallStatic(std::string_view type, std::string_view method,
                             const std::vector<Value>& arguments) = 0;
    virtual Value GetStatic(std::string_view type, std::string_view field) = 0;
};

}  // namespace Ostrel

#pragma once

#include <exception>
#include <string_view>
#include <typeinfo>

#include "core/errors/Errors.h"

namespace Brannoc {

/// Services that can't be put together.
class InjectionException : public Exception {
public:
    /// In the format, {0} stands for the interface's name and {1} for the implementation's.
    InjectionException(std::string_view format, const std::type_info* interface,
                       const std::type_info* implementation, std::exception_ptr inner = nullptr);

    const std::type_info* Interface() const noexcept { return _interface; }
    const std::type_info* Implementation() const noexcept { return _implementation; }

private:
    const std::type_info* _interface;
    const std::type_info* _implementation;
};

}  // namespace Brannoc

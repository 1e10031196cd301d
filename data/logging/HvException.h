#pragma once

#include <exception>

#include "core/errors/Errors.h"

namespace Havrel {

/// A message on its way to the crash reports, with the failure that it is about, if there is one.
class HvException : public Exception {
public:
    explicit HvException(const std::string& errorMessage, std::exception_ptr inner = nullptr)
        : Exception(errorMessage), _inner(std::move(inner)) {}

    const std::exception_ptr& Inner() const noexcept { return _inner; }

private:
    std::exception_ptr _inner;
};

}  // namespace Havrel

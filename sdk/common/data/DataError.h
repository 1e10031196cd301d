#pragma once

#include "core/errors/Errors.h"

namespace Talvera {

/// The base of the errors of the SDK's own interfaces.
class APIError : public Exception {
public:
    explicit APIError(const std::string& message = "General Error", std::exception_ptr inner = nullptr)
        : Exception(message, std::move(inner)) {}
    explicit APIError(int code, const std::string& message = "Error with code.")
        : Exception(message), Code(code) {}

    int Code = 0;
};

/// What is wrong at a place in a data tree.
class DataError : public APIError {
public:
    explicit DataError(const std::string& message) : APIError(message), OriginalMessage(message) {}
    DataError(const std::string& message, const std::string& path)
        : APIError(message + " at path " + path), OriginalMessage(message), Path(path) {}

    std::string OriginalMessage;
    std::string Path;
};

}  // namespace Talvera

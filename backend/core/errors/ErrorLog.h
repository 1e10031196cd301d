#pragma once

#include "backend/core/errors/Error.h"

namespace OvrinNet {

/// A message with the error behind it, for any level: `logger->LogWarning(ErrorLog(error, "No guild"))`.
class ErrorLog final : public ILogMessage {
public:
    ErrorLog(std::shared_ptr<const IError> error, std::string message)
        : Error(std::move(error)), Message(std::move(message)) {}

    std::string ToString(LogLevel verbosity, const std::type_info&) const override {
        return Error ? Message + '\n' + Error->ToString(verbosity) : Message;
    }

    std::shared_ptr<const IError> Error;
    std::string Message;
};

}  // namespace OvrinNet

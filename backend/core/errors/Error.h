#pragma once

#include <cstdint>
#include <exception>
#include <memory>
#include <string>
#include <string_view>

#include "core/errors/EnumName.h"
#include "core/errors/Errors.h"
#include "runtime-kit/logging/ILogger.h"

namespace OvrinNet {

/// Whose error it is: the letter begins its code, the name its identifier.
struct ErrorPrefixCode {
    char Letter;
    std::string_view Name;
};
inline constexpr ErrorPrefixCode BackendErrorPrefix{'O', "OvrinNet"};
inline constexpr ErrorPrefixCode GameErrorPrefix{'G', "Game"};

/// An outcome that is handed back as a value instead of thrown. It has a code for the player to quote, such
/// as O1-5-4, and an identifier for analytics, such as OvrinNet_RequestError_Http_Forbidden.
class IError : public ILogMessage {
public:
    virtual ErrorPrefixCode Prefix() const = 0;
    virtual std::uint16_t ModuleErrorCode() const = 0;
    virtual int ReasonNumber() const = 0;
    virtual std::string ReasonName() const = 0;
    virtual const IError* InnerError() const { return nullptr; }

    /// `hierarchical` adds the reasons of the errors within.
    std::string GetErrorCode(bool hierarchical) const;
    std::string GetIdentifier(bool hierarchical) const;

    /// The innermost.
    const IError& GetBaseError() const;

    /// This one or the first within it that is a T; else null.
    template <class T>
    const T* TryGetError() const {
        for (const IError* error = this; error; error = error->InnerError())
            if (const auto* found = dynamic_cast<const T*>(error)) return found;
        return nullptr;
    }

    /// Messages and the errors within show from `Debug` on.
    std::string ToString(LogLevel verbosity = LogLevel::Trace) const;
    std::string ToString(LogLevel verbosity, const std::type_info&) const final {
        return ToString(verbosity);
    }

    std::string Message;
    std::exception_ptr Exception;

protected:
    IError(std::string message, std::exception_ptr exception)
        : Message(std::move(message)), Exception(std::move(exception)) {}

    /// Appends the lines of this error alone.
    virtual void Write(std::string& text, LogLevel verbosity) const;
};

/// The errors of one module, told apart by an enumeration.
template <class ReasonType>
class Error : public IError {
public:
    int ReasonNumber() const final { return static_cast<int>(Reason); }
    std::string ReasonName() const final { return EnumName(Reason); }

    ReasonType Reason;

protected:
    Error(ReasonType reason, std::string message, std::exception_ptr exception = nullptr)
        : IError(std::move(message), std::move(exception)), Reason(reason) {}
};

class UnwrapFailedException : public Exception {
public:
    explicit UnwrapFailedException(std::shared_ptr<const IError> error)
        : Exception("Result cannot be unwrapped due to error.\n" + error->ToString()),
          Error(std::move(error)) {}

    std::shared_ptr<const IError> Error;
};

}  // namespace OvrinNet

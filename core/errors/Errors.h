#pragma once

#include <exception>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "core/Namespaces.h"

// The kinds of failure that the client tells apart. Whoever throws picks the kind that fits and, where an
// argument is at fault, names the parameter.

namespace Ovrin {

class Exception : public std::runtime_error {
public:
    explicit Exception(const std::string& message, std::exception_ptr inner = nullptr);

    /// The failure behind this one, if there is any.
    const std::exception_ptr& Inner() const noexcept { return _inner; }

private:
    std::exception_ptr _inner;
};

class ArgumentException : public Exception {
public:
    explicit ArgumentException(const std::string& message = "Value does not fall within the expected range.",
                               std::string parameterName = {});

    const std::string& ParameterName() const noexcept { return _parameterName; }

private:
    std::string _parameterName;
};

class ArgumentNullException : public ArgumentException {
public:
    explicit ArgumentNullException(std::string parameterName);
};

class ArgumentOutOfRangeException : public ArgumentException {
public:
    explicit ArgumentOutOfRangeException(std::string parameterName);
    ArgumentOutOfRangeException(std::string parameterName, const std::string& message);
};

class InvalidOperationException : public Exception {
public:
    explicit InvalidOperationException(
        const std::string& message = "Operation is not valid due to the current state of the object.",
        std::exception_ptr inner = nullptr);
};

class ObjectDisposedException : public InvalidOperationException {
public:
    explicit ObjectDisposedException(std::string objectName);

    const std::string& ObjectName() const noexcept { return _objectName; }

private:
    std::string _objectName;
};

class NotSupportedException : public Exception {
public:
    explicit NotSupportedException(const std::string& message = "Specified method is not supported.");
};

class KeyNotFoundException : public Exception {
public:
    explicit KeyNotFoundException(
        const std::string& message = "The given key was not present in the dictionary.");
};

class IndexOutOfRangeException : public Exception {
public:
    explicit IndexOutOfRangeException(
        const std::string& message = "Index is outside the bounds of the list.");
};

class InvalidCastException : public Exception {
public:
    using Exception::Exception;
};

class NullReferenceException : public Exception {
public:
    explicit NullReferenceException(const std::string& message = "An object that is needed is missing.");
};

class FormatException : public Exception {
public:
    using Exception::Exception;
};

class OverflowException : public Exception {
public:
    using Exception::Exception;
};

class InvalidDataException : public Exception {
public:
    using Exception::Exception;
};

class IOException : public Exception {
public:
    using Exception::Exception;
};

class TimeoutException : public Exception {
public:
    explicit TimeoutException(const std::string& message = "The operation has timed out.");
};

class OperationCanceledException : public Exception {
public:
    explicit OperationCanceledException(const std::string& message = "The operation was canceled.");
};

class TaskCanceledException : public OperationCanceledException {
public:
    explicit TaskCanceledException(const std::string& message = "A task was canceled.");
};

/// Several failures of one piece of work.
class AggregateException : public Exception {
public:
    explicit AggregateException(std::vector<std::exception_ptr> failures);

    const std::vector<std::exception_ptr>& Failures() const noexcept { return _failures; }

private:
    std::vector<std::exception_ptr> _failures;
};

/// Refuses an absent pointer, handle or optional value.
template <class T>
void ThrowIfNull(const T& value, const char* parameterName) {
    if (!value) throw ArgumentNullException(parameterName);
}

/// The message of any failure, of foreign ones too.
std::string MessageOf(const std::exception_ptr& failure);

/// Its full type name, a colon and its message, as logs show it. What is behind it follows, each on its own
/// line.
std::string Describe(const std::exception_ptr& failure);

}  // namespace Ovrin

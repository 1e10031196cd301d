/*
 * Builds the messages of the exception types and turns caught failures back into text. An
 * exception may carry the failure behind it as an exception_ptr, and an AggregateException carries
 * a whole list. Describe follows these links by calling itself, while MessageOf reads the
 * outermost failure alone.
 */
#include "core/errors/Errors.h"

#include <fmt/core.h>
#include <span>

#include "core/errors/TypeName.h"

namespace Ovrin {

Exception::Exception(const std::string& message, std::exception_ptr inner)
    : std::runtime_error(message), _inner(std::move(inner)) {}

ArgumentException::ArgumentException(const std::string& message, std::string parameterName)
    : Exception(message), _parameterName(std::move(parameterName)) {}

// The name is copied, not moved, into the second argument: arguments are evaluated in no fixed
// order, so a move could empty it before the message is formatted.
ArgumentNullException::ArgumentNullException(std::string parameterName)
    : ArgumentException(fmt::format("No value was given for '{}'.", parameterName), parameterName) {}

ArgumentOutOfRangeException::ArgumentOutOfRangeException(std::string parameterName)
    : ArgumentException(fmt::format("The value given for '{}' is out of range.", parameterName),
                        parameterName) {}

// The parameters stand the other way round than in ArgumentException, which takes the message
// first.
ArgumentOutOfRangeException::ArgumentOutOfRangeException(std::string parameterName,
                                                         const std::string& message)
    : ArgumentException(message, std::move(parameterName)) {}

InvalidOperationException::InvalidOperationException(const std::string& message, std::exception_ptr inner)
    : Exception(message, std::move(inner)) {}

// The base is built before the member, so the message has been formatted by the time the name is
// moved.
ObjectDisposedException::ObjectDisposedException(std::string objectName)
    : InvalidOperationException(fmt::format("'{}' has been disposed.", objectName)),
      _objectName(std::move(objectName)) {}

NotSupportedException::NotSupportedException(const std::string& message) : Exception(message) {}

KeyNotFoundException::KeyNotFoundException(const std::string& message) : Exception(message) {}

IndexOutOfRangeException::IndexOutOfRangeException(const std::string& message) : Exception(message) {}

NullReferenceException::NullReferenceException(const std::string& message) : Exception(message) {}

TimeoutException::TimeoutException(const std::string& message) : Exception(message) {}

OperationCanceledException::OperationCanceledException(const std::string& message) : Exception(message) {}

TaskCanceledException::TaskCanceledException(const std::string& message)
    : OperationCanceledException(message) {}

// The first failure also serves as the inner one, for those who only know Exception. It is copied
// into the base before the list is moved away.
AggregateException::AggregateException(std::vector<std::exception_ptr> failures)
    : Exception("One or more errors occurred.", failures.empty() ? nullptr : failures.front()),
      _failures(std::move(failures)) {}

// An exception_ptr can't be looked into, so the failure is thrown again and caught by type. No
// failure gives an empty text.
std::string MessageOf(const std::exception_ptr& failure) {
    if (!failure) return {};
    try {
        std::rethrow_exception(failure);
    } catch (const std::exception& exception) {
        return exception.what();
    } catch (...) {
        return "Unknown error";
    }
}

std::string Describe(const std::exception_ptr& failure) {
    if (!failure) return {};
    const auto describe = [](const std::exception& exception, std::span<const std::exception_ptr> behind) {
        // typeid sees the type that was really thrown, not std::exception, since that class is
        // polymorphic. An IOException behind an InvalidOperationException adds a line such as
        // "---> Ovrin.IOException: Disk full".
        std::string text = fmt::format("{}: {}", TypeName(typeid(exception)), exception.what());
        for (const auto& inner : behind)
            text += "\n---> " + Describe(inner);
        return text;
    };
    try {
        // The handlers have to go from the derived type to the base. As a plain Exception, an
        // aggregate would show its first failure and lose the others.
        std::rethrow_exception(failure);
    } catch (const AggregateException& aggregate) {
        return describe(aggregate, aggregate.Failures());
    } catch (const Exception& exception) {
        // The one inner failure is passed as a span of length one, or of length zero if it is
        // null, so that no empty line is added for it.
        return describe(exception, {&exception.Inner(), exception.Inner() ? 1u : 0u});
    } catch (const std::exception& exception) {
        return describe(exception, {});
    } catch (...) {
        return "Unknown error";
    }
}

}  // namespace Ovrin

/*
 * Looks inside a held exception by rethrowing it and catching it by type.
 */
#include "support/diagnostics/ExceptionExtensions.h"

#include "core/errors/Errors.h"
#include "core/errors/TypeName.h"

namespace Ovrin {

std::exception_ptr Unwrap(const std::exception_ptr& failure) {
    if (!failure) return failure;
    try {
        std::rethrow_exception(failure);
    } catch (const AggregateException& aggregate) {
        // Takes off one layer only: an aggregate within the aggregate comes back still wrapped.
        return aggregate.Failures().size() == 1 ? aggregate.Failures().front() : failure;
    } catch (...) {
        return failure;
    }
}

std::string TypeNameOf(const std::exception_ptr& failure) {
    const auto* const exception = FailureAs<std::exception>(failure);
    // Dereferencing makes typeid name the class thrown, not std::exception; null or other kinds
    // give an empty name.
    return exception ? ShortTypeName(typeid(*exception)) : "";
}

}  // namespace Ovrin

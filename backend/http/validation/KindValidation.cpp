/*
 * Checks that a kind is an account and its id a number, and throws at the first thing wrong.
 */
#include "backend/http/validation/KindValidation.h"

#include <fmt/format.h>

#include "core/errors/Errors.h"
#include "serialization/types/TirroKind.h"
#include "support/text/Numbers.h"

namespace OvrinNet {

void IsKindValid(const TirroKind* kind) {
    if (!kind) throw InvalidDataException("Kind was null.");
    if (kind->Value != AccountKind)
        throw InvalidDataException(
            fmt::format("Kind value \"{}\" is not in the list of known kinds", kind->Value));
    // The digit check alone would let a number of 30 digits through, and the parse alone might
    // take "-5".
    if (kind->Id.find_first_not_of("0123456789") != std::string::npos || !TryParse<std::int64_t>(kind->Id))
        throw InvalidDataException("Kind Id needs to be an accountId.");
}

}  // namespace OvrinNet

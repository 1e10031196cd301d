/*
 * Decides whether an alias may be requested and maps the server's gamer id state to the local one.
 * Both refuse by throwing. The alias tests run from length to characters to remaining tries, and
 * the first that fails sets the reason.
 */
#include "backend/services/gamer-ids/GamerIdValidators.h"

#include <algorithm>
#include <fmt/format.h>

#include "support/text/IsLetterOrDigit.h"
#include "support/text/Text.h"

namespace OvrinNet::WebServices {

void GamerIdValidators::IsAliasValid(std::string_view alias, int remainingTries) {
    using enum GamerIdValidatorException::ValidatorReason;
    // The message is on the outer exception, while the reason sits in the inner one, where a
    // caller has to look for it.
    const auto refuse = [](auto reason, const std::string& message) {
        throw InvalidDataException(message, std::make_exception_ptr(GamerIdValidatorException(reason)));
    };
    // Length and characters are judged by UTF-16 unit, so a character made of two units counts
    // twice and each half is tested alone.
    const std::u16string units = ToUtf16(alias);
    if (units.size() < MinAliasLength)
        refuse(TooSmall,
               fmt::format("Alias length {} must be greater or equal than {}", units.size(), MinAliasLength));
    if (units.size() > MaxAliasLength)
        refuse(TooLong,
               fmt::format("Alias length {} must be lower or equal than {}", units.size(), MaxAliasLength));
    if (!std::ranges::all_of(units, IsLetterOrDigit))
        refuse(InvalidCharacters, fmt::format("Alias \"{}\" contains invalid characters.", alias));
    // Last, so a malformed alias is reported as such even with no tries left.
    if (remainingTries <= 0) refuse(TooManyChanges, "Too many changes to Gamer Id.");
}

GamerIdState ToGamerIdState(GetGamerIdResponse::State state) {
    if (state < GetGamerIdResponse::State::NotFound || state > GetGamerIdResponse::State::Reset)
        throw ArgumentOutOfRangeException("state");
    // Converts by number, so both enums must keep the same order; the range test above stops
    // values that have no counterpart.
    return static_cast<GamerIdState>(state);
}

}  // namespace OvrinNet::WebServices

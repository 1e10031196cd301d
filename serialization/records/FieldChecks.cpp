/*
 * Tests texts for the checks of record fields, answering false rather than throwing.
 */
#include "serialization/records/FieldChecks.h"

#include <algorithm>

#include "serialization/records/ValidationHelper.h"

namespace Ovrin {

bool NotBlank(const std::string& text) { return !ValidationHelper::IsWhitespace(text); }

// An absent text passes, but one that is there may not be blank.
bool NotBlankIfPresent(const std::optional<std::string>& text) { return !text || NotBlank(*text); }

bool Identifier(const std::string& text) {
    // "gem2" passes; "2gem", "Gem" and the empty text don't.
    return !text.empty() && text[0] >= 'a' && text[0] <= 'z' && std::ranges::all_of(text, [](char character) {
        return (character >= 'a' && character <= 'z') || (character >= '0' && character <= '9');
    });
}

}  // namespace Ovrin

/*
 * Tests a code point against the letter and digit properties of ICU.
 */
#include "support/text/IsLetterOrDigit.h"

#include <unicode/uchar.h>

namespace Ovrin {

bool IsLetterOrDigit(char32_t character) noexcept { return u_isalnum(static_cast<UChar32>(character)); }

}  // namespace Ovrin

/*
 * Compares two UTF-8 texts by the root collation of ICU, with one collator that is opened on the
 * first call and then shared.
 */
#include "support/text/CompareNames.h"

#include <unicode/ucol.h>

namespace Ovrin {

std::weak_ordering CompareNames(std::string_view left, std::string_view right) noexcept {
    static UErrorCode failure = U_ZERO_ERROR;
    static const UCollator* const collator = ucol_open("", &failure);
    // Fresh for each call, since ICU does nothing when handed an earlier failure.
    UErrorCode invalidText = U_ZERO_ERROR;
    return ucol_strcollUTF8(collator, left.data(), static_cast<int32_t>(left.size()), right.data(),
                            static_cast<int32_t>(right.size()), &invalidText) <=> 0;
}

}  // namespace Ovrin

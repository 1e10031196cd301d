#include "sdk/common/text/Culture.h"

#include <fmt/format.h>
#include <unicode/locid.h>

#include "core/errors/Errors.h"
#include "support/text/Text.h"

namespace Talvera {

Culture::Culture(std::string_view name) {
    const std::optional<Culture> known = TryParse(name);
    if (!known) throw FormatException(fmt::format("'{}' is no culture.", name));
    _name = known->_name;
}

std::optional<Culture> Culture::TryParse(std::string_view name) {
    UErrorCode status = U_ZERO_ERROR;
    const icu::Locale locale = icu::Locale::forLanguageTag(ReplaceAll(name, "_", "-"), status);
    if (U_FAILURE(status) || !*locale.getISO3Language()) return std::nullopt;
    Culture culture;
    culture._name = locale.toLanguageTag<std::string>(status);
    return culture;
}

}  // namespace Talvera

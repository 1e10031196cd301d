/*
 * Holds the one throw that all instantiations of GetNeededData share, so the header itself needs
 * no formatting.
 */
#include "data/database/DataExtensionMethods.h"

#include <fmt/format.h>

#include "core/errors/TypeName.h"

namespace Havrel {

void ThrowMissingData(const std::type_info& type, const std::string& uid) {
    throw KeyNotFoundException(fmt::format("There is no {} with the uid '{}'.", ShortTypeName(type), uid));
}

}  // namespace Havrel

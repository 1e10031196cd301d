#include "serialization/records/TypeDescriptor.h"

#include <fmt/format.h>

namespace Ovrin {

std::string TypeDescriptor::Tag() const {
    return fmt::format("{}{}{}", PrefixKey, PrefixKey.empty() ? "" : ".", Key);
}

}  // namespace Ovrin

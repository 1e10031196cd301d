#include "sdk/common/json/JsonConverter.h"

#include <fmt/format.h>

#include "serialization/loose/LooseJson.h"

namespace Talvera {

void ThrowUnexpectedJson(const LooseValue& json, std::string_view expected) {
    throw InvalidCastException(fmt::format("{} is no {}.", ToJson(json), expected));
}

}  // namespace Talvera

#pragma once

#include <map>
#include <string>

#include "serialization/loose/LooseValue.h"
#include "support/text/CompareNames.h"

// The free-form pairs of an asset, and their text: "key=value;key=value", or "*" for none.

namespace Ovrin::Assets::MetadataHelper {

struct KeyOrder {
    bool operator()(const std::string& left, const std::string& right) const {
        const auto order = CompareNames(left, right);
        return order == 0 ? left < right : order < 0;
    }
};
using Metadata = std::map<std::string, std::string, KeyOrder>;

/// Of scalar values, as their texts. Null is an empty one.
Metadata ConvertTypedToUntyped(const LooseMap& metadata);

std::string ConvertUntypedToString(const Metadata& metadata);

/// A pair without a key is dropped; of two with one key the later counts.
Metadata ConvertStringToUntyped(std::string_view text);

}  // namespace Ovrin::Assets::MetadataHelper

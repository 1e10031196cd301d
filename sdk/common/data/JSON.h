#pragma once

#include "serialization/loose/LooseValue.h"

/// Data trees as JSON text.
namespace Talvera::JSON {

/// Numbers that JSON doesn't know become the texts "NaN", "Infinity" and "-Infinity".
std::string Stringify(const LooseValue& value, bool indent = false);
/// With the keys of every map sorted as names are.
std::string StringifyWithOrder(const LooseValue& value, bool indent = false);
LooseValue WithSortedKeys(const LooseValue& value);

/// Reads the first value. What is no JSON is an `ArgumentException`.
LooseValue Parse(std::string_view json);

/// Of a dialect for writing by hand: keys need no quotes, single quotes do for double ones, and "::" is a
/// colon that ends no key. It makes no exception for what stands within texts.
std::string ToStrict(std::string_view json);
inline LooseValue LaxParse(std::string_view json) { return Parse(ToStrict(json)); }

}  // namespace Talvera::JSON

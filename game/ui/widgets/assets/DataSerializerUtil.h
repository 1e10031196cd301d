/*
 * Turns values into JSON texts and back through TirroSerializerInterop, singly or as lists. The
 * list functions make one entry for each input, in the same order, and an empty input gives an
 * empty list.
 */
#pragma once

#include <ranges>
#include <span>
#include <string>
#include <vector>

#include "serialization/interop/TirroSerializerInterop.h"

namespace Havrel {

/// For views that keep data as texts.
namespace DataSerializerUtil {

template <class T>
std::string Serialize(const T& value) {
    return TirroSerializerInterop::WriteJson(value);
}

template <class T>
T Deserialize(std::string_view text) {
    return TirroSerializerInterop::ReadJson<T>(text);
}

std::vector<std::string> SerializeList(const std::ranges::input_range auto& values) {
    std::vector<std::string> texts;
    for (const auto& value : values)
        texts.push_back(Serialize(value));
    return texts;
}

// T appears only in the result, so the caller has to name it, as in DeserializeList<int>(texts).
template <class T>
std::vector<T> DeserializeList(std::span<const std::string> texts) {
    std::vector<T> values;
    for (const std::string& text : texts)
        values.push_back(Deserialize<T>(text));
    return values;
}

}  // namespace DataSerializerUtil

}  // namespace Havrel

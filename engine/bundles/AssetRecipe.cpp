/*
 * Splits a recipe's text into fields and answers questions about them. Words and Option each read
 * the whole text anew, and Number builds on Option, so nothing is stored between calls. The views
 * they return point into the text given to the constructor, which has to outlive them.
 */
#include "engine/bundles/AssetRecipe.h"

#include <cmath>
#include <fmt/core.h>

#include "engine/bundles/AssetBundle.h"
#include "support/text/Numbers.h"

namespace Ostrel {

namespace {

struct Field {
    std::string_view Key;  // empty for a word
    std::string_view Value;
};

std::vector<Field> ReadFields(std::string_view text) {
    std::vector<Field> fields;
    for (std::size_t at = 0; (at = text.find_first_not_of(" \t", at)) != text.npos;) {
        Field& field = fields.emplace_back();
        // Only an equals sign ahead of any blank or quote makes a key: `size=2` has the key
        // `size`, while `"a=b"` is one word.
        if (const std::size_t sign = text.find_first_of(" \t\"=", at);
            sign != text.npos && text[sign] == '=') {
            field.Key = text.substr(at, sign - at);
            at = sign + 1;
        }
        const bool isQuoted = text.substr(at).starts_with('"');
        const std::size_t end = isQuoted ? text.find('"', ++at) : text.find_first_of(" \t", at);
        if (isQuoted && end == text.npos) throw FormatException("A quote is never closed.");
        field.Value = text.substr(at, end - at);
        // An unquoted value at the very end leaves npos here, from which the next search finds
        // nothing and the loop stops.
        at = isQuoted ? end + 1 : end;
    }
    return fields;
}

}  // namespace

std::vector<std::string_view> AssetRecipe::Words() const {
    std::vector<std::string_view> words;
    for (const Field& field : ReadFields(_text)) {
        if (field.Key.empty()) words.push_back(field.Value);
    }
    return words;
}

// Of several options with the same key, the first counts.
std::optional<std::string_view> AssetRecipe::Option(std::string_view key) const {
    for (const Field& field : ReadFields(_text)) {
        if (field.Key == key) return field.Value;
    }
    return std::nullopt;
}

double AssetRecipe::Number(std::string_view key, double otherwise) const {
    const auto text = Option(key);
    if (!text) return otherwise;
    // An option of `inf` or `nan` is refused just as letters are.
    if (const auto number = TryParse<double>(*text); number && std::isfinite(*number)) return *number;
    throw FormatException(fmt::format("The {} '{}' is no number.", key, *text));
}

Asset AssetRecipe::LoadSibling(std::string_view name) const { return _bundle.LoadAsset(name); }

void AssetRecipe::ThrowNoSibling(std::string_view name) {
    throw FormatException(fmt::format("The bundle has no fitting asset '{}'.", name));
}

}  // namespace Ostrel

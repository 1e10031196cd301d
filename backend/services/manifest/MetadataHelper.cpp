/*
 * Turns asset metadata from loose values into plain texts, and those into one line of text and
 * back. The writer escapes the characters that the reader treats as syntax, so keys and values may
 * contain them.
 */
#include "backend/services/manifest/MetadataHelper.h"

#include <utility>

#include "backend/values/Scalars.h"

namespace Ovrin::Assets::MetadataHelper {
namespace {

constexpr char MetadataSeparator = ';';
constexpr char KeyValueSeparator = '=';
constexpr char EscapeCharacter = '\\';
constexpr std::string_view EmptyMetadataString = "*";

// Puts a backslash before each special character, the backslash included: "a=b" becomes "a\=b".
void AppendEscaped(std::string& text, std::string_view part) {
    for (const char character : part) {
        if (character == MetadataSeparator || character == KeyValueSeparator || character == EscapeCharacter)
            text += EscapeCharacter;
        text += character;
    }
}

}  // namespace

Metadata ConvertTypedToUntyped(const LooseMap& metadata) {
    Metadata untyped;
    for (const auto& [key, value] : metadata)
        untyped.emplace(key, OvrinNet::ToScalarText(value));
    return untyped;
}

std::string ConvertUntypedToString(const Metadata& metadata) {
    if (metadata.empty()) return std::string(EmptyMetadataString);
    std::string text;
    for (const auto& [key, value] : metadata) {
        // Each pair adds at least its "=", so the text is empty only before the first pair, even
        // if that pair's key is empty.
        if (!text.empty()) text += MetadataSeparator;
        AppendEscaped(text, key);
        text += KeyValueSeparator;
        AppendEscaped(text, value);
    }
    return text;
}

// Reads character by character into key or value: "a=1;b=x=y" gives a as "1" and b as "x=y",
// because only the first "=" of a pair switches to the value.
Metadata ConvertStringToUntyped(std::string_view text) {
    Metadata metadata;
    if (text == EmptyMetadataString) return metadata;

    std::string key;
    std::string value;
    std::string* current = &key;
    const auto endPair = [&] {
        if (!key.empty()) metadata[key] = value;
        key.clear();
        value.clear();
        current = &key;
    };
    bool isEscaped = false;
    for (const char character : text) {
        // Tests and clears the flag in one step, so an escape covers exactly one character. A
        // backslash at the very end adds nothing.
        if (std::exchange(isEscaped, false)) {
            *current += character;
        } else if (character == EscapeCharacter) {
            isEscaped = true;
        } else if (character == MetadataSeparator) {
            endPair();
        } else if (character == KeyValueSeparator && current == &key) {
            current = &value;
        } else {
            *current += character;
        }
    }
    // The last pair has no separator after it. For an empty text the key is empty too, and the
    // result has no pairs.
    endPair();
    return metadata;
}

}  // namespace Ovrin::Assets::MetadataHelper

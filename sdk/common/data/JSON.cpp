/*
 * Turns data trees into JSON text and back, and strict JSON out of a looser notation. Writing goes
 * through `Rewritten`, which applies one change to each value of its own copy, so the caller's
 * tree stays as it is. `StringifyWithOrder` sorts first and then writes as `Stringify` does.
 * `ToStrict` works on the text alone and doesn't check that the result is JSON.
 */
#include "sdk/common/data/JSON.h"

#include <cmath>
#include <fmt/format.h>

#include "core/errors/Errors.h"
#include "serialization/json/JsonReader.h"
#include "serialization/loose/LooseJson.h"
#include "support/text/CompareNames.h"
#include "support/text/Text.h"

namespace Talvera::JSON {
namespace {

/// Changes every value of the tree, children first.
LooseValue Rewritten(LooseValue value, void (*change)(LooseValue&)) {
    if (LooseList* list = value.If<LooseList>()) {
        for (LooseValue& item : *list)
            item = Rewritten(std::move(item), change);
    } else if (LooseMap* map = value.If<LooseMap>()) {
        for (auto& [key, entry] : *map)
            entry = Rewritten(std::move(entry), change);
    }
    change(value);
    return value;
}

void QuoteUnlessFinite(LooseValue& value) {
    if (const std::optional<double> number = value.ToNumber(); number && !std::isfinite(*number))
        value = ToText(*number);
}

void SortKeys(LooseValue& value) {
    LooseMap* map = value.If<LooseMap>();
    if (!map) return;
    std::vector<std::string> keys;
    for (const auto& [key, entry] : *map)
        keys.push_back(key);
    // Names that compare alike still need one order, whichever came first.
    std::ranges::sort(keys, [](const std::string& left, const std::string& right) {
        const std::weak_ordering order = CompareNames(left, right);
        return order == 0 ? left < right : order < 0;
    });
    // The values are moved out under copied keys, and adding them one after another sets the order
    // of the new map.
    LooseMap sorted;
    for (const std::string& key : keys)
        sorted.Add(key, std::move((*map)[key]));
    *map = std::move(sorted);
}

// The parameter is unsigned because `std::isalnum` mustn't get a negative value. In UTF-8, bytes
// from 0x80 up are parts of longer characters, so a key with umlauts stays one word.
bool IsWordPart(unsigned char character) {
    return std::isalnum(character) || character == '_' || character >= 0x80;
}

}  // namespace

std::string Stringify(const LooseValue& value, bool indent) {
    const LooseValue plain = Rewritten(value, QuoteUnlessFinite);
    return indent ? ToIndentedJson(plain) : ToJson(plain);
}

LooseValue WithSortedKeys(const LooseValue& value) { return Rewritten(value, SortKeys); }

std::string StringifyWithOrder(const LooseValue& value, bool indent) {
    return Stringify(WithSortedKeys(value), indent);
}

LooseValue Parse(std::string_view json) {
    try {
        if (Trim(json).empty()) throw FormatException("Unexpected EOS");
        JsonReader reader(json);
        return ReadLooseValue(reader);
    } catch (const std::exception& failure) {
        throw ArgumentException(fmt::format("Invalid JSON: {}, json: '{}'", failure.what(), json));
    }
}

std::string ToStrict(std::string_view json) {
    constexpr std::string_view Marker = "<colon>";
    std::string strict;
    for (const char character : ReplaceAll(json, "::", Marker)) {
        // Only a colon makes it look back for a word: in {a:1} that is a, which gets its quotes. A
        // quoted key ends in a quote and is left alone, and a bare one has to touch its colon to
        // be found. The marker holds no colon, so the text in {t:'b::c'} comes out as "b:c".
        const auto word =
            std::find_if_not(strict.rbegin(), character == ':' ? strict.rend() : strict.rbegin(), IsWordPart);
        if (word != strict.rbegin()) {
            strict.insert(word.base(), '"');
            strict += '"';
        }
        strict += character == '\'' ? '"' : character;
    }
    return ReplaceAll(strict, Marker, ":");
}

}  // namespace Talvera::JSON

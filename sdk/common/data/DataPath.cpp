/*
 * Turns path text or a list of keys into the subscripts that lead through a data tree.
 * `SplitObjPath` eats the text from the front: each helper takes its piece off `rest`, so the
 * calls have to follow the order of the text. "a[2].b" gives the key a, then the index 2, then the
 * key b. The constructors fill `_text` before they parse, since the error for an unreadable path
 * quotes it.
 */
#include "sdk/common/data/DataPath.h"

#include <fmt/format.h>

#include "sdk/common/data/DataError.h"
#include "support/text/Numbers.h"

namespace Talvera {
namespace {

// Needs at least one character: on an empty view `substr(1)` throws.
char TakeCharacter(std::string_view& rest) { return std::exchange(rest, rest.substr(1)).front(); }

std::string TakeKey(std::string_view& rest) {
    std::string key;
    while (!rest.empty() && rest.front() != '.' && rest.front() != '[') {
        char character = TakeCharacter(rest);
        if (character == '\\' && !rest.empty()) character = TakeCharacter(rest);
        if (character != '\\') key += character;
    }
    return key;
}

// The closing bracket may be missing, so "a[2" reads as "a[2]". Since nothing but digits passes,
// an index is never negative.
std::optional<int> TakeIndex(std::string_view& rest) {
    const std::string_view digits = rest.substr(0, rest.find_first_of("]."));
    if (digits.find_first_not_of("0123456789") != digits.npos) return std::nullopt;
    rest.remove_prefix(digits.size());
    if (rest.starts_with(']')) rest.remove_prefix(1);
    return TryParse<int>(digits);
}

std::string BuildDottedPath(std::initializer_list<DataPath::Subscript> keys) {
    std::string text;
    for (const DataPath::Subscript& key : keys) {
        const int* index = std::get_if<int>(&key);
        text += index ? fmt::format("[{}]", *index)
                      : (&key == keys.begin() ? "" : ".") + std::get<std::string>(key);
    }
    return text;
}

}  // namespace

std::optional<std::vector<DataPath::Subscript>> DataPath::SplitObjPath(std::string_view path) {
    // A key is taken even where the text starts with a bracket: "[2]" gives an empty key and then
    // 2. So the result is never empty and starts with a key.
    std::vector<Subscript> subscripts{TakeKey(path)};
    while (!path.empty()) {
        if (TakeCharacter(path) == '.') {
            subscripts.emplace_back(TakeKey(path));
        } else if (const std::optional<int> index = TakeIndex(path)) {
            subscripts.emplace_back(*index);
        } else {
            return std::nullopt;
        }
    }
    return subscripts;
}

DataPath::DataPath(const std::string& path) : _text(path) {
    // A lone key keeps its backslashes, while `a\.b` has a full stop, is split, and comes out as
    // the single key `a.b`.
    if (path.find_first_of(".[") == path.npos) {
        _subscripts.emplace_back(path);
    } else {
        Append(path);
    }
}

DataPath::DataPath(std::initializer_list<Subscript> keys) : _text(BuildDottedPath(keys)) {
    if (keys.size() == 0) throw DataError("At least one element must be used as key or path");
    if (std::holds_alternative<int>(*keys.begin()))
        throw DataError("The initial key or path must be a string");
    for (const Subscript& key : keys) {
        if (const std::string* path = std::get_if<std::string>(&key)) {
            Append(*path);
        } else if (std::get<int>(key) >= 0) {
            _subscripts.push_back(key);
        } else {
            throw DataError("Invalid path", _text);
        }
    }
}

void DataPath::Append(const std::string& path) {
    const auto subscripts = SplitObjPath(path);
    if (!subscripts) throw DataError("Invalid path", _text);
    _subscripts.insert(_subscripts.end(), subscripts->begin(), subscripts->end());
}

}  // namespace Talvera

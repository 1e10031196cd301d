/*
 * Splits a recipe into words and hands them out on request. Word takes plain words in their order,
 * Text and the readers built on it take settings of the form name=value, and each word taken
 * leaves _unread. What remains at the end was understood by nobody, and CheckAllWereRead turns it
 * into an error.
 */
#include "engine/art/SpriteRecipe.h"

#include <fmt/core.h>

#include "core/errors/Errors.h"
#include "support/text/Numbers.h"
#include "support/text/Text.h"

namespace Ostrel {

SpriteRecipe::SpriteRecipe(std::string_view text) : _text(text) {
    for (const std::string_view word : Split(text, ' ')) {
        if (!Trim(word).empty()) _unread.push_back(Trim(word));
    }
}

std::string_view SpriteRecipe::Word(std::string_view otherwise) {
    const auto found = std::ranges::find_if(_unread, [](auto word) { return word.find('=') == word.npos; });
    if (found == _unread.end()) return otherwise;
    const std::string_view word = *found;
    _unread.erase(found);
    return word;
}

std::string_view SpriteRecipe::Text(std::string_view setting, std::string_view otherwise) {
    // The equals sign is part of the search, so a name doesn't match a longer one that begins
    // alike.
    const std::string start = std::string(setting) + '=';
    const auto found = std::ranges::find_if(_unread, [&](auto word) { return word.starts_with(start); });
    if (found == _unread.end()) return otherwise;
    const std::string_view value = found->substr(start.size());
    // Only the first of two settings with the same name is taken here; the second stays unread.
    _unread.erase(found);
    return value;
}

float SpriteRecipe::Number(std::string_view setting, float otherwise, float min, float max) {
    // A setting without a value, as in units=, counts as absent. The default isn't checked against
    // the range.
    const std::string_view text = Text(setting);
    return text.empty() ? otherwise : ToNumber(text, min, max);
}

Vector2 SpriteRecipe::Pair(std::string_view setting, Vector2 otherwise, float min, float max) {
    const std::string_view text = Text(setting);
    if (text.empty()) return otherwise;
    // 64x32 gives 64 and 32, while 64 alone gives 64 for both.
    const std::size_t cross = text.find('x');
    return {ToNumber(text.substr(0, cross), min, max),
            ToNumber(cross == text.npos ? text : text.substr(cross + 1), min, max)};
}

std::vector<Color> SpriteRecipe::Colors(std::string_view setting, std::vector<Color> otherwise) {
    const std::string_view text = Text(setting);
    if (text.empty()) return otherwise;
    std::vector<Color> colors;
    for (const std::string_view part : Split(text, ',')) {
        // One wrong part fails the whole list, so no colour is silently dropped.
        const auto color = Color::TryParse(part);
        if (!color) Fail(fmt::format("'{}' is no colour", part));
        colors.push_back(*color);
    }
    return colors;
}

void SpriteRecipe::CheckAllWereRead() const {
    if (!_unread.empty()) Fail(fmt::format("'{}' means nothing here", _unread.front()));
}

void SpriteRecipe::Fail(std::string_view reason) const {
    throw FormatException(fmt::format("In the sprite \"{}\", {}.", _text, reason));
}

float SpriteRecipe::ToNumber(std::string_view text, float min, float max) const {
    // Both ends belong to the range, and a NaN fails the comparisons. Fail throws, so no value is
    // needed after it.
    const auto number = TryParse<float>(text);
    if (number && *number >= min && *number <= max) return *number;
    Fail(fmt::format("'{}' is no number from {} to {}", text, min, max));
}

}  // namespace Ostrel

#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Vector2.h"

namespace Ostrel {

/// The words that describe a sprite: some that stand alone, and settings such as `fill=#F80,#A20`. All that
/// is wrong with them fails with a `FormatException`.
class SpriteRecipe {
public:
    /// The text has to outlive it.
    explicit SpriteRecipe(std::string_view text);

    /// The next of those that stand alone.
    std::string_view Word(std::string_view otherwise = {});

    std::string_view Text(std::string_view setting, std::string_view otherwise = {});
    float Number(std::string_view setting, float otherwise, float min, float max);
    /// Two numbers as "720x1280", or one for both.
    Vector2 Pair(std::string_view setting, Vector2 otherwise, float min, float max);
    /// One or more, apart by commas.
    std::vector<Color> Colors(std::string_view setting, std::vector<Color> otherwise);
    Color OneColor(std::string_view setting, Color otherwise) { return Colors(setting, {otherwise}).front(); }

    /// The row of a table that has this `Name`.
    template <class Row, std::size_t Count>
    const Row& Choose(const Row (&rows)[Count], std::string_view name) const {
        const Row* const found = std::ranges::find(rows, name, &Row::Name);
        if (found != std::end(rows)) return *found;
        std::string known;
        for (const Row& row : rows)
            known.append(known.empty() ? "" : ", ").append(row.Name);
        Fail("'" + std::string(name) + "' is none of " + known);
    }

    /// So that a slip of the pen doesn't pass unseen.
    void CheckAllWereRead() const;

    [[noreturn]] void Fail(std::string_view reason) const;

private:
    float ToNumber(std::string_view text, float min, float max) const;

    std::string_view _text;
    std::vector<std::string_view> _unread;
};

}  // namespace Ostrel

#pragma once

#include <string>
#include <string_view>

#include "core/Namespaces.h"

namespace Ostrel {

/// The markup that `<style=name>` and `</style>` stand for.
struct TextStyle {
    std::string Opening;
    std::string Closing;
};

/// The styles and inline icons that texts may name.
class TextStyles {
public:
    static const TextStyle* Find(std::string_view name);

    static int IconCount();
    /// What `<sprite=N>` shows, for `PaintSprite`.
    static std::string_view IconRecipe(int icon);
    /// The icon that a style opens with, to show the same picture beside texts; empty if it has none.
    static std::string_view IconRecipe(std::string_view style);
};

}  // namespace Ostrel

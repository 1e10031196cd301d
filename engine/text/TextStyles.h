#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "core/Namespaces.h"

namespace Ostrel {

class Sprite;

/// The markup that `<style=name>` and `</style>` stand for.
struct TextStyle {
    std::string Opening;
    std::string Closing;
};

/// The styles and inline icons that texts may name. For the main thread.
class TextStyles {
public:
    static const TextStyle* Find(std::string_view name);
    /// Gives texts a picture of the game's own, under a name that no style has yet.
    static void AddIcon(std::string style, std::shared_ptr<const Sprite> picture);

    static int IconCount();
    /// What `<sprite=N>` shows.
    static const Sprite& Icon(int icon);
    /// For `PaintSprite`; empty for one that has been added.
    static std::string_view IconRecipe(int icon);
};

}  // namespace Ostrel

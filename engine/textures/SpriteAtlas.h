#pragma once

#include <algorithm>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/textures/Sprite.h"

namespace Ostrel {

/// Sprites that are loaded together and found by their names.
class SpriteAtlas final : public DataObject {
public:
    void Add(std::shared_ptr<const Sprite> sprite) { _sprites.push_back(std::move(sprite)); }

    /// None if it has no sprite of that name.
    std::shared_ptr<const Sprite> GetSprite(std::string_view name) const {
        const auto found = std::ranges::find(_sprites, name, &Sprite::Name);
        return found == _sprites.end() ? nullptr : *found;
    }

    const std::vector<std::shared_ptr<const Sprite>>& Sprites() const noexcept { return _sprites; }

private:
    std::vector<std::shared_ptr<const Sprite>> _sprites;
};

}  // namespace Ostrel

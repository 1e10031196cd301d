#pragma once

#include <array>
#include <cstdint>
#include <memory>

#include "data/ColorType.h"
#include "engine/math/Color.h"
#include "engine/objects/DataObject.h"

namespace Havrel {

struct SpriteDataRef;

/// How a battle's interface shows the colours of gems, where nothing else is said.
class BattleUiData final : public DataObject {
public:
    struct ColorLook {
        std::shared_ptr<const SpriteDataRef> Icon;
        std::shared_ptr<const SpriteDataRef> UIFrameIcon;
        std::array<std::uint8_t, 4> EnemyColor{};  // red, green, blue, alpha
    };

    // What is no gem's colour is reported. It has no icons and is shown in red.
    std::shared_ptr<const SpriteDataRef> GetDefaultColorIcon(ColorType color) const;
    std::shared_ptr<const SpriteDataRef> GetDefaultUIFrameColorIcon(ColorType color) const;
    Color GetEnemyColor(ColorType color) const;

    std::array<ColorLook, 5> Colors;  // by `ColorType`

private:
    const ColorLook* Find(ColorType color) const;
};

}  // namespace Havrel

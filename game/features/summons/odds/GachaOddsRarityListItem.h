#pragma once

#include "engine/objects/Component.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/progress/StarTierComponent.h"

namespace Havrel {

struct RarityOddsGroupInfo;

/// The chance of one rarity group, and below it that of its featured characters.
class GachaOddsRarityListItem final : public Component {
public:
    static void Build(Builder<GachaOddsRarityListItem>& ui);

    void Initialize(const RarityOddsGroupInfo& group) const;

private:
    Wired<StarTierComponent> _starTierComponent;
    Wired<TextComponent> _rarityText;
    Wired<TextComponent> _rarityOddsText;
    Wired<TextComponent> _featuredDescription;
};

}  // namespace Havrel

#pragma once

#include "engine/objects/Component.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/progress/StarTierComponent.h"

namespace Havrel {

struct CharacterData;

/// A featured character on a banner's card. Holding it tells what the character can become.
class GachaItemCharacter final : public Component {
public:
    static void Build(Builder<GachaItemCharacter>& ui);

    void Initialize(const CharacterData& character);

private:
    void OnLongPressed();

    Wired<ImageComponent> _figure;
    Wired<TextComponent> _characterName;
    Wired<StarTierComponent> _stars;
    std::string _characterUid;
};

}  // namespace Havrel

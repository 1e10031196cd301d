#pragma once

#include "game/ui/portraits/CharacterPortraitPrebattlePlayer.h"

namespace Havrel {

struct AbilityData;

/// A partner, and the synergy that comes of fighting beside them.
class CharacterGroupBonusEntry : public Component {
public:
    static void Build(Builder<CharacterGroupBonusEntry>& ui);

    /// The level is counted from 0.
    void Initialize(CharacterPortrait::Character model, const AbilityData& ability, int level) const;

private:
    Wired<CharacterPortraitPrebattlePlayer> _portraitInstance;
    Wired<TextComponent> _abilityNameText;
    Wired<TextComponent> _descriptionText;
};

}  // namespace Havrel

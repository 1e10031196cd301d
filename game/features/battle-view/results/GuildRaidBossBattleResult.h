#pragma once

#include "game/features/battle-view/hud/bars/HealthBar.h"
#include "game/ui/widgets/basic/TextComponent.h"

namespace Havrel {

/// The card of one tier of a raid boss: what the player has taken off its health.
class GuildRaidBossBattleResult final : public Component {
public:
    struct Tier {
        std::string BossName;  // a text's key
        int Number;
        int Damage;
        double StartingHealth;
        double MaxHealth;
    };

    static void Build(Builder<GuildRaidBossBattleResult>& ui);

    /// Ends when the next card may come.
    Routine Show(Tier tier, bool isLast);

private:
    Wired<TextComponent> _tierText;
    Wired<TextComponent> _damageDoneText;
    Wired<TextComponent> _bossName;
    Wired<HealthBar> _healthBar;
    Wired<Image> _damageDoneFill;
    Wired<ClipPlayer> _animator;
};

}  // namespace Havrel

/*
 * Declares the list row for one logged battle: the attacker's portrait, name and title, a tag for
 * either outcome, the credits, and two teams with a power figure each. Build wires the widgets,
 * and SetupBattleLogItem fills them from a log entry, an attacker's name and the database.
 */
#pragma once

#include "data/localization/PlayerText.h"
#include "game/features/pvp/defense/CharacterPortraitPvpBattleLog.h"
#include "game/features/pvp/matchmaking/OpponentPlayerPortraitView.h"

namespace Havrel {

/// One attack on the player's defence: who, when, how it went, and both teams at its end.
class BattleLogItemView final : public Component {
public:
    static void Build(Builder<BattleLogItemView>& ui);

    void SetupBattleLogItem(const PvpDefenseLogData& log, const PlayerText& attackerName,
                            const IDatabaseService& database) const;

private:
    // The widgets for one side. Attackers and defenders share this shape, so the static FillTeam
    // can fill either from its arguments alone.
    struct Team {
        std::vector<Wired<CharacterPortraitPvpBattleLog>> Portraits;
        Wired<TextComponent> Power;
    };

    void SetupHeader(const PvpDefenseLogData& log, const IDatabaseService& database) const;
    static void FillTeam(const Team& team, std::span<const PvpLogCharacter> characters, std::int64_t power);

    Wired<OpponentPlayerPortraitView> _attackerPortrait;
    Wired<GameObject> _victoryTagContainer;
    Wired<GameObject> _losingTagContainer;
    Wired<Label> _attackerName;
    Wired<TextComponent> _attackerTitle;
    Wired<TextComponent> _numberOfEnemiesDefeated;
    Wired<Label> _attackTime;
    Wired<GameObject> _credits;
    Wired<ImageComponent> _pvpCreditsImage;
    Wired<TextComponent> _pvpCreditsAmountLabel;
    Team _attackers;
    Team _defenders;
};

}  // namespace Havrel

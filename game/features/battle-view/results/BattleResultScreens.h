#pragma once

#include "game/features/battle-view/results/DefeatScreen.h"
#include "game/features/battle-view/results/GuildRaidBossBattleResultScreen.h"
#include "game/features/battle-view/results/PvpCasualResultScreen.h"
#include "game/features/battle-view/results/PvpDefeatScreen.h"
#include "game/features/battle-view/results/PvpVictoryScreen.h"
#include "game/features/battle-view/results/VictoryScreen.h"

namespace Havrel {

class PvpModel;

/// Shows the one screen that suits how a battle has ended, and speaks for all of them.
class BattleResultScreens final : public Component {
public:
    static void Build(Builder<BattleResultScreens>& ui);

    /// Also the way out of a guild raid.
    Event<> VictoryScreenContinueButtonPressed;
    /// Also another try after a defeat.
    Event<> VictoryScreenReplayButtonPressed;
    Event<> VictoryScreenEnabled;
    Event<> VictoryScreenAnimationDone;
    Event<> DefeatScreenExitButtonPressed;
    /// With the name of the feature to go to.
    Event<std::string> DefeatScreenContextualButtonPressed;

    /// Battles between players then end without league and rank.
    bool IsPvpCasual = false;
    /// Without it no reward is marked as multiplied.
    VictoryScreen::Multiplier GetMultiplierForReward;

    /// The model of PvP still has the profile from before the battle. All but the battle may be none.
    void ShowVictory(const BattleModel& battle, const BattleEndResponse* response,
                     Ref<TutorialModel> tutorial, const PvpModel* pvp);
    void ShowDefeat(const BattleModel& battle, const BattleEndResponse& response,
                    const CharacterList& proposals, bool canTryAgain) const;
    void ShowGuildRaid(std::shared_ptr<const BattleModel> battle) const;
    void HideDefeat() const;

    bool IsShowing() const;
    void OnBackOut();
    void DropListeners();

    void OnCreated() override;

private:
    Wired<VictoryScreen> _victoryScreen;
    Wired<DefeatScreen> _defeatScreen;
    Wired<PvpVictoryScreen> _pvpVictoryScreen;
    Wired<PvpDefeatScreen> _pvpDefeatScreen;
    Wired<PvpCasualResultScreen> _pvpCasualVictoryScreen;
    Wired<PvpCasualResultScreen> _pvpCasualDefeatScreen;
    Wired<GuildRaidBossBattleResultScreen> _guildRaidBossBattleResultScreen;
};

}  // namespace Havrel

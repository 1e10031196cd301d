/*
 * Builds seven result screens, shows the one that suits the battle's end and merges their events
 * into one common set. Build makes them, OnCreated ties their events to the public ones, and the
 * Show methods hand the battle's data to one screen's Init. The type of the response picks between
 * the plain screens and those for duels, and IsPvpCasual then picks the kind of duel screen, so
 * the flag must be set before the call. Listeners need not know which screen has spoken.
 */
#include "game/features/battle-view/results/BattleResultScreens.h"

#include "data/PvpBattleEndResponse.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/battle/BattleModel.h"

namespace Havrel {

void BattleResultScreens::Build(Builder<BattleResultScreens>& ui) {
    // All start hidden, as IsShowing and OnBackOut read the state of the battle's end from which
    // screen is active.
    ui->_victoryScreen = ui.Area("VictoryScreen").Cover().With<VictoryScreen>().Hidden();
    ui->_defeatScreen = ui.Area("DefeatScreen").Cover().With<DefeatScreen>().Hidden();
    ui->_pvpVictoryScreen = ui.Area("PvpVictoryScreen").Cover().With<PvpVictoryScreen>().Hidden();
    ui->_pvpDefeatScreen = ui.Area("PvpDefeatScreen").Cover().With<PvpDefeatScreen>().Hidden();
    ui->_pvpCasualVictoryScreen =
        ui.Area("PvpCasualVictoryScreen").Cover().With<PvpCasualResultScreen>().Hidden();
    ui->_pvpCasualDefeatScreen =
        ui.Area("PvpCasualDefeatScreen").Cover().With<PvpCasualResultScreen>().Hidden();
    ui->_guildRaidBossBattleResultScreen =
        ui.Area("RaidResultScreen").Cover().With<GuildRaidBossBattleResultScreen>().Hidden();
}

void BattleResultScreens::OnCreated() {
    // Passes an event on with its arguments unchanged. The target is captured by reference, which
    // holds because it is a member of this same object.
    const auto relay = [this]<class... Args>(Event<Args...>& from, Event<Args...>& to) {
        from += {this, [&to](const Args&... args) { to(args...); }};
    };
    relay(_victoryScreen->ContinueButtonPressed, VictoryScreenContinueButtonPressed);
    relay(_victoryScreen->ReplayButtonPressed, VictoryScreenReplayButtonPressed);
    relay(_victoryScreen->AnimationDoneAction, VictoryScreenAnimationDone);
    relay(_defeatScreen->ExitButtonPressed, DefeatScreenExitButtonPressed);
    // Shares its target with the victory screen's replay button, so a listener can't tell from the
    // event alone whether the battle was won.
    relay(_defeatScreen->ReplayButtonPressed, VictoryScreenReplayButtonPressed);
    relay(_defeatScreen->ContextualButtonPressed, DefeatScreenContextualButtonPressed);
    relay(_pvpVictoryScreen->ContinueButtonPressed, VictoryScreenContinueButtonPressed);
    relay(_pvpVictoryScreen->AnimationDoneAction, VictoryScreenAnimationDone);
    relay(_pvpDefeatScreen->ContinueButtonPressed, DefeatScreenExitButtonPressed);
    relay(_pvpDefeatScreen->ContextualButtonPressed, DefeatScreenContextualButtonPressed);
    relay(_pvpCasualVictoryScreen->ContinueButtonPressed, VictoryScreenContinueButtonPressed);
    relay(_pvpCasualVictoryScreen->AnimationDoneAction, VictoryScreenAnimationDone);
    relay(_pvpCasualDefeatScreen->ContinueButtonPressed, DefeatScreenExitButtonPressed);
    relay(_pvpCasualDefeatScreen->ContextualButtonPressed, DefeatScreenContextualButtonPressed);
    // A raid has no events of its own here: its exit counts as a victory's continue, while its
    // contextual button uses the defeat event, which carries the name of the feature.
    relay(_guildRaidBossBattleResultScreen->ExitButtonPressed, VictoryScreenContinueButtonPressed);
    relay(_guildRaidBossBattleResultScreen->ContextualButtonPressed, DefeatScreenContextualButtonPressed);
}

void BattleResultScreens::ShowVictory(const BattleModel& battle, const BattleEndResponse* response,
                                      Ref<TutorialModel> tutorial, const PvpModel* pvp) {
    // Fires before any screen is filled, so listeners run ahead of Init. The guild raid doesn't
    // raise it.
    VictoryScreenEnabled();
    if (const auto* const duel = RecordCast<PvpBattleEndResponse>(response)) {
        // One class serves both casual results. The last argument tells it which: true here, false
        // in ShowDefeat.
        if (IsPvpCasual) return _pvpCasualVictoryScreen->Init(*battle.DatabaseService, *duel, true);
        _pvpVictoryScreen->Init(*battle.DatabaseService, pvp, *duel);
    } else {
        _victoryScreen->Init(battle, response, std::move(tutorial), GetMultiplierForReward);
    }
}

void BattleResultScreens::ShowDefeat(const BattleModel& battle, const BattleEndResponse& response,
                                     const CharacterList& proposals, bool canTryAgain) const {
    if (const auto* const duel = RecordCast<PvpBattleEndResponse>(&response)) {
        if (IsPvpCasual) return _pvpCasualDefeatScreen->Init(*battle.DatabaseService, *duel, false);
        _pvpDefeatScreen->Init(*battle.DatabaseService, *duel);
    } else {
        _defeatScreen->Init(battle, response, proposals, canTryAgain);
    }
}

void BattleResultScreens::ShowGuildRaid(std::shared_ptr<const BattleModel> battle) const {
    _guildRaidBossBattleResultScreen->Init(std::move(battle));
}

// Reaches only the plain defeat screen. Those for duels keep their state.
void BattleResultScreens::HideDefeat() const { Activate(_defeatScreen, false); }

bool BattleResultScreens::IsShowing() const {
    // Looks at every child, so a further child that is active would count as a result too.
    return std::ranges::any_of(GetTransform()->Children(), &GameObject::IsActiveSelf);
}

// Acts as the exit button of the active screen. Whatever isn't one of the three defeat screens
// takes the victory path, and so does a guild raid.
void BattleResultScreens::OnBackOut() {
    const bool isLost =
        _defeatScreen->IsActive() || _pvpDefeatScreen->IsActive() || _pvpCasualDefeatScreen->IsActive();
    (isLost ? DefeatScreenExitButtonPressed : VictoryScreenContinueButtonPressed)();
}

// Clears the four button events only. VictoryScreenEnabled and VictoryScreenAnimationDone keep
// their listeners, and the relays from OnCreated stay, since they hang on the screens' own events.
void BattleResultScreens::DropListeners() {
    VictoryScreenContinueButtonPressed.Clear();
    VictoryScreenReplayButtonPressed.Clear();
    DefeatScreenExitButtonPressed.Clear();
    DefeatScreenContextualButtonPressed.Clear();
}

}  // namespace Havrel

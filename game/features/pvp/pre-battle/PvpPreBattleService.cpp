/*
 * Takes a chosen opponent towards the battle in one of two ways: through the casual screen, or at
 * once with the strongest team. Both the immediate way and callers from outside send their request
 * through StartPvpBattle, and the answer comes back separately, through the dispatcher. For the
 * immediate way the details and the team are therefore kept in fields, from which OnBattleStarted
 * builds the battle.
 */
#include "game/features/pvp/pre-battle/PvpPreBattleService.h"

#include "data/BattleSessionState.h"
#include "data/PvpBattleDetails.h"
#include "data/PvpBattleStartRequest.h"
#include "data/PvpBattleStartResponse.h"
#include "data/battles/BattleDetails.h"
#include "data/database/UidOf.h"
#include "game/features/pvp/pre-battle/PvpBattleData.h"
#include "game/features/pvp/pre-battle/PvpPreBattleContexts.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/pvp/PvpPreferences.h"
#include "game/services/tracking/facades/ItemActionDi2Analytics.h"
#include "game/ui/navigation/NavigationTrackingService.h"
#include "game/ui/navigation/OpenOver.h"
#include "game/ui/navigation/switches/IContextSwitches.h"
#include "models/pvp/PvpModel.h"
#include "models/roster/CharacterUtil.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterCharacterUtil.h"
#include "models/roster/RosterModel.h"
#include "models/state/PlayerStateService.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

PvpPreBattleService::PvpPreBattleService(Context& context) : _context(&context) {
    // Listens to the base type, so the answers for other kinds of battle arrive here too and have
    // to be sorted out.
    context.GetBinding<ServerDispatcher>()->OnResponse<BattleStartResponse>() +=
        Bind<&PvpPreBattleService::OnBattleStarted>(this);
}

void PvpPreBattleService::GoToPvPPreBattle(const MatchedOpponentModel& opponent) {
    RuntimeHook::StartCoroutine(OpenOver<PvpCasualPreBattleContext>(
        _context, MakeBattleDetails(opponent, *_context->GetBinding<IDatabaseService>())));
}

void PvpPreBattleService::StartPvpBattle(const PvpBattleDetails& details, std::vector<DataReference> team,
                                         Handler<HvNetworkError> onError) const {
    // All but the team is taken from the details, so the server is sent the same cost, enemies and
    // battle uid that the caller holds.
    PvpBattleStartRequest request;
    request.BattleResourceUid = UidOf(details.BattleCostResourceUid);
    request.BattleCost = details.BattleCost;
    request.Characters = details.OpponentCharacters;
    request.PlayerTeamUids = std::move(team);
    request.BattleUid = UidOf(details.BattleUid);
    request.OpponentProfile = details.OpponentProfile;
    // Set before the request leaves, so that an answer can't come ahead of it; OnBattleStarted
    // clears it on a PvP reply.
    PvpPreferences::SetAwaitsDuel(true);
    // The receipt is empty because whoever handles the response applies the reply. For the
    // immediate way that is the ApplyReply in OnBattleStarted.
    std::ignore = _context->GetBinding<Spending>()->Send(
        request, [](const BattleStartResponse&) { return Receipt(); }, {.OnError = std::move(onError)});
    _context->GetBinding<NavigationTrackingService>()->UpdateOrAddTrigger(BaseNavigationTrigger::ForGameMode(
        GetGameModeNavigationTrigger(details), GameModeOutcomeSubTrigger::BattleStarted));
    // Emptied as soon as the request is sent, without waiting for the answer, so that standings
    // from before this battle aren't reused.
    _context->GetBinding<PvpModel>()->LeaderboardCache.clear();
}

void PvpPreBattleService::StartBattleImmediate(const MatchedOpponentModel& opponent) {
    // A second tap would pay twice.
    if (_currentFtueBattleDetails) return;
    _currentFtueBattleDetails = MakeBattleDetails(opponent, *_context->GetBinding<IDatabaseService>());
    // Kept as well as sent: the battle is later built from these same characters, even if the
    // roster's strongest have changed by the time of the answer.
    _currentFtueTeam = RosterCharacterUtil::GetStrongestCharacterTeam(*_context->GetBinding<RosterModel>());
    std::vector<DataReference> team;
    for (const auto& member : _currentFtueTeam)
        team.emplace_back(member->Uid());
    // A failed request clears the details, which opens the guard above for another try.
    StartPvpBattle(*_currentFtueBattleDetails, std::move(team),
                   {this, [this](const HvNetworkError&) { _currentFtueBattleDetails = nullptr; }});
}

void PvpPreBattleService::OnBattleStarted(const BattleStartResponse& response) {
    // Null for a battle that isn't PvP, which is then left alone.
    const auto* const reply = RecordCast<PvpBattleStartResponse>(&response);
    if (!reply) return;
    // Comes before the check of the details, so it also covers battles started from a screen.
    PvpPreferences::SetAwaitsDuel(false);
    // With no details kept, the start came from elsewhere, and there is no battle to build here.
    if (!_currentFtueBattleDetails) return;
    const Receipt receipt = _context->GetBinding<Spending>()->ApplyReply(*reply, ClientContext::PvPCasual);
    _context->GetBinding<ItemActionDi2Analytics>()->SendSpendEnergyPlayLevelEvent("PvPCasual", "",
                                                                                  receipt.Deltas);
    _context->GetBinding<PlayerStateService>()->Set(reply->BattleSession);

    const auto battle =
        WrapPvpBattle(*_currentFtueBattleDetails, *_context->GetBinding<IDatabaseService>(), true);
    // Has to come before the switch below, which takes the wrapper into the battle.
    SetBattleInformation(*battle, *reply);
    _context->GetBinding<IContextSwitches>()->GoToBattleContext(
        {_currentFtueBattleDetails, battle, GetPlayerBattleCharacterBuilds(_currentFtueTeam)});
}

}  // namespace Havrel

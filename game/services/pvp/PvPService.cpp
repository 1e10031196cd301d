/*
 * Keeps the player's duels in step with the server. Requests take one of two ways: through the
 * dispatcher, whose replies reach the handlers bound in the constructor, or through Spending,
 * whose callback applies the reply and gives the caller a Receipt. Either way, the results land in
 * the PvpModel, the player's states or the preferences. An unfinished battle has a chain of its
 * own: check, clean-up, a fresh profile, then BattleForfeited.
 */
#include "game/services/pvp/PvPService.h"

#include "data/CharacterTeamState.h"
#include "data/CheckCasualPvpUnclaimedRewardsRequest.h"
#include "data/CheckCasualPvpUnclaimedRewardsResponse.h"
#include "data/CheckIfPlayerGotAttackedRequest.h"
#include "data/CheckIfPlayerGotAttackedResponse.h"
#include "data/CheckLastPvpBattleFinishedStateRequest.h"
#include "data/CheckLastPvpBattleFinishedStateResponse.h"
#include "data/ClaimPvpCasualRewardRequest.h"
#include "data/ClaimPvpCasualRewardResponse.h"
#include "data/ClaimPvpDefenseResourcesWonRequest.h"
#include "data/ClaimPvpDefenseResourcesWonResponse.h"
#include "data/CleanUnfinishedPvpBattleStateRequest.h"
#include "data/CleanUnfinishedPvpBattleStateResponse.h"
#include "data/FactionTeamsState.h"
#include "data/GetPvpPlayerProfileRequest.h"
#include "data/GetPvpPlayerProfileResponse.h"
#include "data/MatchmakingState.h"
#include "data/PvpBattleEndResponse.h"
#include "data/PvpCasualState.h"
#include "data/PvpDefenseState.h"
#include "data/PvpPlayerProfile.h"
#include "data/RefreshCasualPVPMatchmakingRequest.h"
#include "data/RefreshCasualPVPMatchmakingResponse.h"
#include "data/SavePvpDefenseTeamRequest.h"
#include "data/SavePvpDefenseTeamResponse.h"
#include "data/SetDefenseLogsSeenRequest.h"
#include "data/SetDefenseLogsSeenResponse.h"
#include "data/SpriteDataRef.h"
#include "data/TeamState.h"
#include "data/TeamsState.h"
#include "data/constants/StaticDataUids.h"
#include "data/database/DataExtensionMethods.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/pvp/PvpPreferences.h"
#include "game/services/pvp/matchmaking/Opponents.h"
#include "game/services/pvp/matchmaking/PvpGamerIdUtil.h"
#include "game/services/pvp/matchmaking/PvpSimpleCacheMatchmaker.h"
#include "game/services/social/SocialManager.h"
#include "game/services/tracking/facades/GameInteractionDi2Analytics.h"
#include "game/services/tracking/facades/ItemActionDi2Analytics.h"
#include "models/pvp/PvpModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterCharacterUtil.h"
#include "models/roster/RosterModel.h"
#include "models/state/PlayerStateService.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

PvPService::PvPService(Ref<Context> root, Ref<ServerDispatcher> dispatcher, Ref<Spending> spending,
                       Ref<PvpModel> model)
    : _root(std::move(root)),
      _dispatcher(std::move(dispatcher)),
      _spending(std::move(spending)),
      _model(std::move(model)) {
    // Bound to the type of the reply, not to one request, so the profile is stored alike whether
    // CacheMatchmaking, EnsureProfile or OnCleanedUp has asked for it.
    _dispatcher->OnResponse<GetPvpPlayerProfileResponse>() +=
        {this,
         [this](const GetPvpPlayerProfileResponse& reply) { _model->SetPlayerProfile(reply.PlayerProfile); }};
    _dispatcher->OnResponse<CheckCasualPvpUnclaimedRewardsResponse>() +=
        {this, [this](const CheckCasualPvpUnclaimedRewardsResponse& reply) {
             _model->UpdateCasualPvpUnclaimedRewards(reply.IsThereUnclaimedRewards);
         }};
    _dispatcher->OnResponse<CheckIfPlayerGotAttackedResponse>() +=
        {this, [this](const CheckIfPlayerGotAttackedResponse& reply) {
             _model->UpdatePlayerWasAttacked(reply.IsPlayerGotAttacked);
         }};
    // The mark goes once the server has confirmed that the logs were seen, not when the request is
    // sent.
    _dispatcher->OnResponse<SetDefenseLogsSeenResponse>() +=
        {this, [this](const SetDefenseLogsSeenResponse&) { _model->UpdatePlayerWasAttacked(false); }};
    _dispatcher->OnResponse<ClaimPvpDefenseResourcesWonResponse>() +=
        Bind<&PvPService::OnDefenseResourcesWon>(this);
    _dispatcher->OnResponse<BattleEndResponse>() += Bind<&PvPService::OnBattleEnded>(this);
    _dispatcher->OnResponse<CheckLastPvpBattleFinishedStateResponse>() +=
        {this, [this](const CheckLastPvpBattleFinishedStateResponse& reply) {
             // Cleaning up costs the player a defeat, so it is held back while the preferences say
             // that a duel is still awaited.
             if (!reply.FinishedCleanly && !PvpPreferences::AwaitsDuel()) CleanUnfinishedPvpBattleState();
         }};
    _dispatcher->OnResponse<CleanUnfinishedPvpBattleStateResponse>() += Bind<&PvPService::OnCleanedUp>(this);
}

bool PvPService::IsPvpFeatureEnabled() const { return IsActive(*_root, PseudoEnums::Feature::Pvp); }

bool PvPService::IsAvailable() const { return CheckFeature(*_root, PseudoEnums::Feature::Pvp); }

// Waits for neither step: the profile arrives through the constructor's handler, perhaps after the
// cache check has run.
void PvPService::CacheMatchmaking() {
    if (!IsAvailable()) return;
    _dispatcher->Post(GetPvpPlayerProfileRequest());
    _root->GetBinding<PvpSimpleCacheMatchmaker>()->CheckToGenerateMatchmakingCache();
}

// Asks the server just when the model has no profile yet. The handler in the constructor stores
// the reply, so nothing is returned here. A failure ends quietly, and the caller still has to
// check whether there is a profile.
Task<> PvPService::EnsureProfile() {
    if (_model->PvpPlayerProfile()) co_return;
    try {
        co_await _dispatcher->Send(GetPvpPlayerProfileRequest());
    } catch (const Exception&) {
        // The dispatcher has reported it.
    }
}

void PvPService::RefreshBadges() const {
    if (!IsAvailable()) return;
    // The two answers come separately, each to its own handler, and set one mark each in the
    // model.
    _dispatcher->Post(CheckCasualPvpUnclaimedRewardsRequest(), {.RetryCount = RequestRetryCount});
    _dispatcher->Post(CheckIfPlayerGotAttackedRequest(), {.RetryCount = RequestRetryCount});
}

void PvPService::SetDefenseLogsSeen() const {
    _dispatcher->Post(SetDefenseLogsSeenRequest(), {.RetryCount = RequestRetryCount});
}

Task<Receipt> PvPService::ClaimTierReward(int tierIndex) {
    // Where all begin there is nothing to claim.
    if (tierIndex <= 0) co_return Receipt{Receipt::Outcome::Refused};
    ClaimPvpCasualRewardRequest request;
    request.ClaimedTierIndex = tierIndex;
    // ApplyClaim runs when the reply is there, and its receipt becomes the result of this task.
    co_return co_await _spending->Send(request, std::bind_front(&PvPService::ApplyClaim, this));
}

Receipt PvPService::ApplyClaim(const ClaimPvpCasualRewardResponse& reply) {
    const Receipt receipt = _spending->ApplyReply(reply, ClientContext::PvPCasual);
    const auto states = _root->GetBinding<PlayerStateService>();
    // The existing state is changed and set again, not replaced by a new one, so its other fields
    // keep their values.
    const auto claims = states->Get<PvpCasualState>();
    claims->ClaimedNormalTierUids = reply.AllClaimedNormalTierUids;
    claims->ClaimedTierIndex = reply.NewlyClaimedTierIndex;
    states->Set(claims);
    // Tiers count from 0 here but from 1 in the analytics: the tier with index 2 is sent as 3.
    _root->GetBinding<ItemActionDi2Analytics>()->SendCollectCasualPvpRankUpRewards(
        receipt.Deltas, reply.NewlyClaimedTierIndex + 1);
    // The reply brings both marks along, which spares a call of RefreshBadges after a claim.
    _model->UpdatePlayerWasAttacked(reply.IsPlayerWasAttacked);
    _model->UpdateCasualPvpUnclaimedRewards(reply.IsThereUnclaimedRewards);
    return receipt;
}

void PvPService::TryClaimPvpDefenseResourcesWon() const {
    _dispatcher->Post(ClaimPvpDefenseResourcesWonRequest());
}

void PvPService::OnDefenseResourcesWon(const ClaimPvpDefenseResourcesWonResponse& reply) const {
    // The claim is posted without knowing whether anything was won, so a reply with missing or
    // empty resources is normal and changes nothing.
    if (!OrEmpty(reply.DeltaResources).empty()) _spending->ApplyReply(reply, ClientContext::PvPCasual);
}

Task<Receipt> PvPService::SaveDefenseTeam(
    OrderedDictionary<std::string, std::shared_ptr<CharacterState>> team) {
    SavePvpDefenseTeamRequest request;
    // Copied before the team is moved into the callback below. The callback needs its own, since
    // the reply doesn't bring the team back.
    request.DefenseTeam = team;
    return _spending->Send(request, [this, team = std::move(team)](const SavePvpDefenseTeamResponse&) {
        // The local state is written once the server has accepted the team, so a refused save
        // leaves the former team in place. The empty receipt says that nothing was won or spent.
        const auto state = std::make_shared<PvpDefenseState>();
        state->DefenseTeam = team;
        _root->GetBinding<PlayerStateService>()->Set(state);
        return Receipt();
    });
}

Task<Receipt> PvPService::RefreshOpponents() {
    RefreshCasualPVPMatchmakingRequest request;
    // The names for possible bots are made on the device and sent along for the server to use.
    request.PotentialBotNames = _root->GetBinding<PvpSimpleCacheMatchmaker>()->MakeBotNames();
    return _spending->Send(request, std::bind_front(&PvPService::ApplyRefresh, this));
}

Receipt PvPService::ApplyRefresh(const RefreshCasualPVPMatchmakingResponse& reply) {
    _root->GetBinding<PlayerStateService>()->Set(reply.MatchmakingState);
    const Receipt receipt = _spending->ApplyReply(reply, ClientContext::PreBattle);
    // The purchase is reported first because the event about the new opponents refers to its id.
    const EventId purchase =
        _root->GetBinding<ItemActionDi2Analytics>()->SendBuyMatchmakingRefreshEvent(receipt.Deltas);
    // The opponents on offer depend on the player's trophies, so without a profile this event is
    // left out; the purchase has been reported by then.
    if (const auto& player = _model->PvpPlayerProfile()) {
        _root->GetBinding<GameInteractionDi2Analytics>()->SendRefreshCasualPvpOpponents(
            OfferedOpponents(*reply.MatchmakingState, player->TrophyNumber,
                             _root->GetBinding<IDatabaseService>()),
            *player, purchase);
    }
    _root->GetBinding<PvpSimpleCacheMatchmaker>()->CheckToGenerateMatchmakingCache();
    return receipt;
}

void PvPService::OnBattleEnded(const BattleEndResponse& reply) const {
    // Replies for other kinds of battle arrive here too; the cast gives null for them, and they
    // are left alone.
    const auto* const duel = RecordCast<PvpBattleEndResponse>(&reply);
    if (!duel) return;
    // Just a flag: the leaderboard isn't rebuilt here.
    _model->ForceRebuildLeaderboard = true;
    if (duel->IsPromotedToNewLeague) PvpPreferences::SetPvpNewLeaguePromotion(duel->PlayerLeague.Uid);
    // The reply may come without new opponents. If it has some, their gamer ids are fetched in the
    // background, and the battle's end doesn't wait for them.
    if (duel->MatchmakingState)
        Forget(PvpGamerIdUtil::GetGamerIds(*_root->GetBinding<SocialManager>(), *duel->MatchmakingState));
    if (IsAvailable()) _root->GetBinding<PvpSimpleCacheMatchmaker>()->CheckToGenerateMatchmakingCache();
}

void PvPService::CheckLastPvpBattleFinishedState() const {
    _dispatcher->Post(CheckLastPvpBattleFinishedStateRequest());
}

void PvPService::CleanUnfinishedPvpBattleState() const {
    _dispatcher->Post(CleanUnfinishedPvpBattleStateRequest());
}

void PvPService::OnCleanedUp(const CleanUnfinishedPvpBattleStateResponse& reply) {
    _spending->ApplyReply(reply, ClientContext::PvPCasual);
    // The defeat has cost trophies.
    _dispatcher->Post(GetPvpPlayerProfileRequest());
    // The flags are set before BattleForfeited is raised, so its listeners find them in place. The
    // new profile may still be on its way at that moment.
    _model->ForceRebuildLeaderboard = true;
    PvpPreferences::SetForceLosePvpBattleToBeViewed(true);
    BattleForfeited();
}

// Adds up the power of the team the player is likely to attack with. That is the saved neutral
// team, or the strongest characters of the roster when no team is saved or the duel tutorial is
// running.
int PvPService::GetPlayerTeamPowerScore() const {
    const auto roster = _root->GetBinding<RosterModel>();
    const auto state = _root->GetBinding<PlayerStateService>()->Get<TeamsState>();
    const auto* const neutral =
        state->FactionsTeams.FindObject(PseudoEnumConverter::GetUid(PseudoEnums::Faction::Neutral));
    const std::size_t count = neutral ? neutral->Teams.size() : 0;

    int power = 0;
    // A missing neutral faction counts as 0 teams and ends here too, so below there is a faction
    // with at least one team, and slot 0 can serve when none is saved.
    if (count == 0 || _root->GetBinding<TutorialModel>()->IsInTutorial(StaticDataUids::Tutorial::FtuePvp)) {
        for (const auto& character : RosterCharacterUtil::GetStrongestCharacterTeam(*roster))
            power += character->GetPowerRating();
        return power;
    }
    // That with which the line-up opens.
    const int saved = PvpPreferences::GetSavedAttackTeamSavedSlot(count).value_or(0);
    for (const auto& slot : neutral->Teams[saved]->CharacterTeamStates) {
        // An empty slot, or a character that the roster doesn't have, adds nothing: 120, an empty
        // slot and 80 make 200.
        const auto character =
            IsReferenceNull(slot->Character) ? nullptr : roster->GetCharacter(slot->Character->Uid);
        if (character) power += character->GetPowerRating();
    }
    return power;
}

// The same picture for each league, described by hand in a new object on each call. The asset's
// name serves as its Guid as well.
std::shared_ptr<const SpriteDataRef> PvPService::GetLeagueBackground() {
    const auto background = std::make_shared<SpriteDataRef>();
    background->Guid = background->AssetName = "tex_env_battle_the_coliseum_ex";
    background->Extension = ".png";
    background->BundleName = "env/battle/pelagorne/coliseum";
    return background;
}

}  // namespace Havrel

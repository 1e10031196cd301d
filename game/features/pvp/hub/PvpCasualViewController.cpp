/*
 * Connects the hub's view with the PvP services and the player's state. The model may hold two
 * profiles: the one from before a battle, which the track shows, and the one from after it, which
 * the header prefers. Init fetches a missing profile, draws both parts and checks for a promotion;
 * PlayAnimations then makes the new profile the current one and lets the track play the change.
 * The view's events lead to the button handlers, and the end of the animation tells the tutorial
 * and gives the input back.
 */
#include "game/features/pvp/hub/PvpCasualViewController.h"

#include "client-kit/sound/HvSoundController.h"
#include "data/PvpCasualState.h"
#include "data/PvpConfig.h"
#include "data/PvpLeagueData.h"
#include "data/PvpPlayerProfile.h"
#include "data/RosterState.h"
#include "data/constants/StaticDataUids.h"
#include "data/database/DataExtensionMethods.h"
#include "game/features/pvp/defense/PvpCasualBattleLogPopup.h"
#include "game/features/pvp/defense/PvpDefenseTeamContext.h"
#include "game/features/pvp/hub/PvpCasualMainView.h"
#include "game/features/pvp/leaderboard/PvPLeaderboardController.h"
#include "game/features/pvp/matchmaking/PvpCasualMatchmakingController.h"
#include "game/services/economy/shop/ShopService.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/pvp/PvPService.h"
#include "game/services/pvp/PvpPreferences.h"
#include "game/services/pvp/matchmaking/PvpSimpleCacheMatchmaker.h"
#include "game/services/social/SocialManager.h"
#include "game/services/social/gamer-id/GamerIdManager.h"
#include "game/services/tracking/facades/GameProgressDi2Analytics.h"
#include "game/ui/navigation/OpenOver.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/rewards/RewardPopup.h"
#include "game/ui/widgets/transition/TransitionView.h"
#include "models/notifications/IBadges.h"
#include "models/state/PlayerStateService.h"
#include "models/tutorial/ITutorial.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

using Self = PvpCasualViewController;

PvpCasualViewController::PvpCasualViewController(Context& context, PvpCasualMainView& view)
    : _context(&context),
      _view(&view),
      _database(context.GetBinding<IDatabaseService>()),
      _service(context.GetBinding<PvPService>()),
      _model(context.GetBinding<PvpModel>()),
      _ladder(*_database) {
    view.BattleLogButtonPressed += Bind<&Self::ShowBattleLog>(this);
    view.DefenseTeamButtonPressed += Bind<&Self::Open<PvpDefenseTeamContext>>(this);
    view.LeaderboardButtonPressed += Bind<&Self::Open<PvPLeaderboardContext>>(this);
    view.ShopButtonPressed +=
        {this, [this] {
             _context->GetBinding<ShopService>()->OpenItemShop("pvp_casual", PseudoEnums::ShopTab::PvP);
         }};
    view.FindOpponentButtonPressed += {this, [this] { KeepPressed(FindOpponent()); }};
    // Coming back from another screen draws the standing again, since it may have changed
    // meanwhile.
    view.OnViewGainFocus += Bind<&Self::ShowStanding>(this);
    view.Backout += {this, [this] { _context->GetBinding<IBottomBar>()->OnBackTapped(); }};
    view.RewardTrack().ClaimButtonPressed +=
        {this, [this](int tierIndex) { Forget(ClaimTierReward(tierIndex)); }};
    view.RewardTrack().AnimationDone += Bind<&Self::OnTutorialAnimationDone>(this);
    const auto badges = context.GetBinding<IBadges>();
    badges->Follow(
        {this, [=, this] { _view->UpdatePvpBattleLogsNotification(badges->Count(Badge::BattleLog)); }});
    context.GetBinding<PlayerStateService>()->RegisterUpdateListener<RosterState>(
        {this, [this](const auto&) {
             // The player state can still change after the view has gone, hence the check.
             if (_view) _view->SetDefenseTeamPowerScore(_service->GetPlayerTeamPowerScore());
         }});
}

Routine PvpCasualViewController::Init() {
    using namespace StaticDataUids::Tutorial;
    const auto tutorial = _context->GetBinding<TutorialModel>();
    // The input stays blocked at this step until OnTutorialAnimationDone releases it, so each way
    // through PlayAnimations has to end there.
    _view->EnableBlockInput(tutorial->IsAtStep(FtuePvp, FtuePvpClaimTier));
    // Stays hidden until the tiers are filled in and scrolled into place; otherwise the player
    // would see the list jump.
    _view->RewardTrack().SetVisible(false);
    _service->TryClaimPvpDefenseResourcesWon();

    // Outside the tutorial, Init goes on without a profile: the calls below that need one return
    // at once, and FetchStanding draws the standing when it comes.
    if (!_model->PvpPlayerProfile()) {
        const Task<bool> standing = FetchStanding();
        _view->Waiting().Await(standing, Bind<&Self::AskAgain>(this));
        // The tutorial points at it. Anybody else may leave before it has come.
        while (tutorial->IsInTutorial(FtuePvp) && !standing.IsCompleted())
            co_yield NextFrame;
    }
    co_yield InitializeRewardTrack();
    UpdateLeagueInfo();
    CheckToShowLeaguePromotion();
    if (tutorial->IsInTutorial(FtuePvp))
        Forget(_context->GetBinding<PvpSimpleCacheMatchmaker>()->ConnectAndFindOpponent());
    // No loading view will tell when it has gone.
    if (!_context->GetBinding<NavigationManager>()->GetTransitionView().IsActive()) PlayAnimations();
}

// ---- The standing

Task<bool> PvpCasualViewController::FetchStanding() {
    // Success is judged by whether the model now has a profile, not by the call itself.
    co_await _service->EnsureProfile();
    if (!_model->PvpPlayerProfile()) co_return false;
    ShowStanding();
    co_return true;
}

// Starts a new fetch and passes itself on again, so the number of tries has no limit.
void PvpCasualViewController::AskAgain() {
    _view->Waiting().Await(FetchStanding(), Bind<&Self::AskAgain>(this));
}

// May return an empty profile when neither has been fetched, so callers check it before use.
const PvpModel::Profile& PvpCasualViewController::GetUpdatedPlayerProfile() const {
    return _model->PostBattlePvpPlayerProfile() ? _model->PostBattlePvpPlayerProfile()
                                                : _model->PvpPlayerProfile();
}

// The trophies are a parameter by way of the profile, so the same code gives the track before a
// battle and after it.
std::vector<PvpCasualTierInfo> PvpCasualViewController::TiersAround(const PvpPlayerProfile& profile) const {
    return GetSurroundingTierInfos(profile.TrophyNumber, _ladder, *_database->GetConfig<PvpConfig>(),
                                   *_context->GetBinding<PlayerStateService>()->Get<PvpCasualState>());
}

Routine PvpCasualViewController::InitializeRewardTrack() {
    // Gaining focus can lead here before the profile has come. The track then stays as it is, and
    // FetchStanding calls again later.
    if (!_model->PvpPlayerProfile()) co_return;
    _view->RewardTrack().UpdateTiers(TiersAround(*_model->PvpPlayerProfile()));
    // The list needs a frame to be laid out, and another to fill the rows that have come into view.
    co_yield NextFrame;
    _view->RewardTrack().ScrollToCurrentTier(true);
    co_yield NextFrame;
    _view->RewardTrack().SetVisible(true);
}

// The header changes at once, but the track takes some frames, so it runs as a coroutine that
// nobody waits for.
void PvpCasualViewController::ShowStanding() {
    RuntimeHook::StartCoroutine(InitializeRewardTrack());
    UpdateLeagueInfo();
}

void PvpCasualViewController::UpdateLeagueInfo() const {
    const auto& profile = GetUpdatedPlayerProfile();
    if (!profile) return;
    _view->SetLeagueIconAndTier(GetData<PvpLeagueData>(profile->League, *_database).get(),
                                _ladder.GetPvpLeagueTierAbsolute(profile->TrophyNumber));
    _view->SetDefenseTeamPowerScore(_service->GetPlayerTeamPowerScore());
}

// Shows the promotion that was noted in the preferences, if there is one.
void PvpCasualViewController::CheckToShowLeaguePromotion() const {
    const std::string uid = PvpPreferences::GetPvpNewLeaguePromotion();
    const auto& profile = GetUpdatedPlayerProfile();
    // Without a profile the note is kept, so the promotion can still be shown on a later visit.
    if (uid.empty() || !profile) return;
    // Cleared before the league is looked up, so a promotion is shown once, and an id that the
    // database doesn't know isn't tried again each time.
    PvpPreferences::SetPvpNewLeaguePromotion({});
    const auto league = _database->Get<PvpLeagueData>(uid);
    if (!league) return;
    _context->GetBinding<GameProgressDi2Analytics>()->SendNewCasualPvpLeagueReached(
        OrEmpty(league->FriendlyName), _ladder.GetPvpLeagueRank(*league));
    _view->LeaguePromotion().Show(*league, _ladder.GetPvpLeagueTierAbsolute(profile->TrophyNumber));
}

void PvpCasualViewController::PlayAnimations() {
    // Held by value, so the tiers below don't depend on what UpdatePlayerProfile does with the
    // model's own.
    const PvpModel::Profile after = _model->PostBattlePvpPlayerProfile();
    // With no battle to show there is no animation to wait for, so the tutorial and the input are
    // served right away.
    if (!after) return OnTutorialAnimationDone();
    _model->UpdatePlayerProfile();
    // The track still shows the old standing here and moves from it to these tiers. Its
    // AnimationDone event then leads to OnTutorialAnimationDone.
    _view->RewardTrack().AnimateEntries(TiersAround(*after));
    _view->RewardTrack().SetVisible(true);
}

void PvpCasualViewController::OnTutorialAnimationDone() const {
    TellTutorial();
    _view->EnableBlockInput(false);
}

void PvpCasualViewController::TellTutorial() const {
    // The tutorial may not be bound, and then there is nobody to tell.
    if (const auto tutorial = _context->TryGetBinding<ITutorial>()) tutorial->OnAnimationDone();
}

// ---- The buttons

Task<> PvpCasualViewController::ClaimTierReward(int tierIndex) {
    const Receipt receipt = co_await _service->ClaimTierReward(tierIndex);
    // A claim that didn't go through changes nothing on the screen.
    if (!receipt.IsDone()) co_return;
    _context->GetBinding<HvSoundController>()->Play(Sound::RewardClaim);
    ShowRewardPopup(*_context->GetBinding<NavigationManager>(),
                    {.Title = "IDS_MISSION_REWARDS_TITLE",
                     .Confirm = "IDS_FTUE_CONTINUE_TAP_DESC",
                     .Rewards = _context->GetBinding<Spending>()->ToRewards(receipt.Deltas),
                     .CloseCallBack = Bind<&Self::TellTutorial>(this)});
    // Read only after the claim has been answered, so that the list holds the new tier. The track
    // takes its marks from this list and not from tierIndex.
    _view->RewardTrack().UpdateClaimedRewardEntries(
        _context->GetBinding<PlayerStateService>()->Get<PvpCasualState>()->ClaimedTierIndex);
}

// Ends when the gate is refused or the matchmaking has been started; it doesn't wait for the
// matchmaking view to open.
Task<> PvpCasualViewController::FindOpponent() {
    if (!co_await _context->GetBinding<SocialManager>()->GetManager<GamerIdManager>().ShowGamerIdGate())
        co_return;
    RuntimeHook::StartCoroutine(
        _context->GetBinding<PvpCasualMatchmakingController>()->OpenMatchmakingView());
}

// The popup is held weakly: while its handler lives a second tap does nothing, and once it is gone
// the next tap opens a new one.
void PvpCasualViewController::ShowBattleLog() {
    // It may be slow to come, and he taps again.
    if (!_battleLog.lock())
        _battleLog = _context->GetBinding<NavigationManager>()
                         ->ShowPopup<PvpCasualBattleLogPopupHandler>(_context, _context)
                         .Handler;
}

// The definition can stay out of the header because only the constructor above uses it, for the
// defense team and the leaderboard.
template <class TContext>
void PvpCasualViewController::Open() const {
    RuntimeHook::StartCoroutine(OpenOver<TContext>(_context));
}

}  // namespace Havrel

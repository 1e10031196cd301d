/*
 * Runs the list of casual opponents from opening the screen to handing over the chosen one. The
 * list itself lives in MatchmakingState; _opponentModels is what UpdateOpponents last made of it,
 * and the index of a row points into that vector. Three paths lead to an update: FillList when the
 * list is awaited, OnMatched when the server replies, and BuyList after a refresh. Each draws at
 * once and again when the names have come. _purchase links them, so that a reopened screen waits
 * for a refresh that is still under way.
 */
#include "game/features/pvp/matchmaking/PvpCasualMatchmakingController.h"

#include "data/MatchmakingResponse.h"
#include "data/MatchmakingState.h"
#include "data/PvpConfig.h"
#include "data/PvpPlayerProfile.h"
#include "data/ResourceData.h"
#include "data/constants/StaticDataUids.h"
#include "data/database/UidOf.h"
#include "data/pvp/Matchmaking.h"
#include "data/time/TimeUtil.h"
#include "game/features/pvp/PvpEnergy.h"
#include "game/features/pvp/hub/PvpCasualMainView.h"
#include "game/features/pvp/matchmaking/PvpCasualMatchmakingView.h"
#include "game/features/pvp/pre-battle/PvpPreBattleService.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/economy/upsell/UpsellService.h"
#include "game/services/pvp/PvPService.h"
#include "game/services/pvp/matchmaking/Opponents.h"
#include "game/services/pvp/matchmaking/PvpGamerIdUtil.h"
#include "game/services/pvp/matchmaking/PvpSimpleCacheMatchmaker.h"
#include "game/services/social/SocialManager.h"
#include "game/services/tracking/facades/GameInteractionDi2Analytics.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "models/pvp/PvpModel.h"
#include "models/resources/ResourceModel.h"
#include "models/state/PlayerStateService.h"
#include "models/tutorial/ITutorial.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

namespace {

using Matchmaking = PvpCasualMatchmakingController;

// Without a profile the player counts as having 0 trophies.
int TrophiesOf(const PvpModel& model) {
    return model.PvpPlayerProfile() ? model.PvpPlayerProfile()->TrophyNumber : 0;
}

}  // namespace

// Subscribes here and not when the view opens, so replies are heard without a view too. _pvpConfig
// is read through _database, so _database must stay declared before it in the class.
PvpCasualMatchmakingController::PvpCasualMatchmakingController(Context& context)
    : _context(&context),
      _database(context.GetBinding<IDatabaseService>()),
      _pvpConfig(_database->GetConfig<PvpConfig>()) {
    context.GetBinding<ServerDispatcher>()->OnResponse<MatchmakingResponse>() +=
        Bind<&Matchmaking::OnMatched>(this);
}

// Asked for anew on each call, so that code after a co_await sees the present list and not the one
// from before the wait.
std::shared_ptr<const MatchmakingState> PvpCasualMatchmakingController::State() const {
    return _context->GetBinding<PlayerStateService>()->Get<MatchmakingState>();
}

bool PvpCasualMatchmakingController::IsInTutorial() const {
    return _context->GetBinding<TutorialModel>()->IsInTutorial(StaticDataUids::Tutorial::FtuePvp);
}

Routine PvpCasualMatchmakingController::OpenMatchmakingView() {
    const auto navigation = _context->GetBinding<NavigationManager>();
    while (navigation->Opener)
        co_yield NextFrame;
    // He may have gone elsewhere while he was asked for his name, or just before.
    if (navigation->Model().CurrentView() != _context->GetBinding<PvpCasualMainView>()) co_return;
    // Never read, but it has to be a named local: it then lives until the coroutine ends, while a
    // temporary would be gone after this line.
    const AfterLoad turn = navigation->TakeTurn(*this);
    _context->GetBinding<ITopBar>()->TogglePortrait(false);
    const auto opening = navigation->GoToView<PvpCasualMatchmakingView>(_context);
    while (!opening->IsDone())
        co_yield opening->Progress();
    if (!opening.View()) throw ContextException("Null matchmaking view");
    // The same view as last time has its handlers already; adding them again would make one tap
    // act twice.
    if (std::exchange(_view, opening.View()) == opening.View()) co_return;

    // Models of an earlier visit would make FillList skip its update, and the new view would show
    // the old list.
    _opponentModels.clear();
    const auto bar = _context->GetBinding<IBottomBar>();
    bar->SetBottomBarState({.Layout = ButtonLayout::CloseButton,
                            .BackAction = {this, [navigation] {
                                               navigation->RemoveViewIfLoaded(
                                                   ViewType::Of<PvpCasualMatchmakingView>());
                                           }}});
    // The close cross raises Backout too, so it goes through the bar like the bar's own button,
    // and the view is removed in one place.
    _view->Backout += {this, [bar] { bar->OnBackTapped(); }};
    _view->GainFocus += Bind<&Matchmaking::OnGainFocus>(this);
    _view->RefreshButtonClicked += Bind<&Matchmaking::Refresh>(this);
    _view->GoToPvPPreBattle += Bind<&Matchmaking::GoToPvPPreBattle>(this);
    _view->TimerEnded += Bind<&Matchmaking::UpdateRefreshInfo>(this);
    if (IsInTutorial()) _view->ExpandFirstOpponentItem();
    // Fills in power, price and timer now instead of at the next GainFocus. No opponents are drawn
    // yet, as the models have just been cleared.
    OnGainFocus();
    if (const auto tutorial = _context->TryGetBinding<ITutorial>())
        tutorial->OnEnterView(TutorialViewEnum::MatchmakingView);
    AwaitOpponents();
}

// Calls DrawOpponents and not UpdateOpponents: the energy in the rows is renewed, but the list is
// not rebuilt and no analytics event is sent.
void PvpCasualMatchmakingController::OnGainFocus() const {
    _view->SetPlayerPowerScore(_context->GetBinding<PvPService>()->GetPlayerTeamPowerScore());
    // The player may have bought energy or currency meanwhile.
    UpdateRefreshInfo();
    if (!_opponentModels.empty()) DrawOpponents();
}

// ---- The list

void PvpCasualMatchmakingController::AwaitOpponents() {
    // Hands itself over as the handler, so that running it starts FillList afresh.
    _view->Waiting().Await(FillList(), Bind<&Matchmaking::AwaitOpponents>(this));
}

Task<bool> PvpCasualMatchmakingController::FillList() {
    // He may have closed the screen meanwhile, and opened it again.
    co_await _purchase;
    // If the config asks for 5 opponents and 3 profiles are left, the matchmaker is called; with 5
    // or more the present list is used as it is.
    const bool isFull = std::ssize(State()->OpponentProfiles) >= _pvpConfig->OpponentMatchmakingAmount;
    if (!isFull) co_await _context->GetBinding<PvpSimpleCacheMatchmaker>()->ConnectAndFindOpponent();
    // When no more have come, those who are left can still be fought.
    if (_opponentModels.empty()) Forget(UpdateOpponentsAndGetGamerIds());
    // False if nobody could be offered, even after asking the matchmaker.
    co_return !_opponentModels.empty();
}

void PvpCasualMatchmakingController::OnMatched(const MatchmakingResponse&) {
    Forget(UpdateOpponentsAndGetGamerIds());
    // Analytics has always counted a full list twice.
    if (std::ssize(State()->OpponentProfiles) == _pvpConfig->OpponentMatchmakingAmount)
        Forget(UpdateOpponentsAndGetGamerIds());
    _context->GetBinding<PvpSimpleCacheMatchmaker>()->CheckToGenerateMatchmakingCache();
}

Task<> PvpCasualMatchmakingController::UpdateOpponentsAndGetGamerIds() {
    // Started before the first drawing but awaited after it, so the list doesn't wait for the
    // names.
    const Task<> names = PvpGamerIdUtil::GetGamerIds(*_context->GetBinding<SocialManager>(), *State());
    // Must stay ahead of the first co_await: FillList and BuyList look at _opponentModels right
    // after starting this, and could otherwise report an empty list.
    UpdateOpponents();
    co_await names;
    // Draws again with the names, and rebuilds the models from the state, which may have changed
    // during the wait.
    UpdateOpponents();
}

void PvpCasualMatchmakingController::UpdateOpponents() {
    // A reply may come when the screen is closed. The models then stay as they are, and FillList
    // catches up at the next opening.
    if (!_view) return;
    const auto model = _context->GetBinding<PvpModel>();
    // Models and rows change together here, since a row reports its opponent by index alone.
    _opponentModels = OfferedOpponents(*State(), TrophiesOf(*model), _database);
    DrawOpponents();
    // Sent with each update while there is a profile, so the two passes of
    // UpdateOpponentsAndGetGamerIds send two events.
    if (const auto& player = model->PvpPlayerProfile())
        _context->GetBinding<GameInteractionDi2Analytics>()->SendOpenFindCasualPvpOpponents(
            _opponentModels, *player, State()->NbRefreshes);
}

void PvpCasualMatchmakingController::DrawOpponents() const {
    const PvpChallenger player{TrophiesOf(*_context->GetBinding<PvpModel>()),
                               _context->GetBinding<ResourceModel>()->GetResourceAmount(PvpEnergyUid)};
    _view->UpdateOpponents(_opponentModels, player, *_context->GetBinding<SocialManager>(), *_database);
}

void PvpCasualMatchmakingController::GoToPvPPreBattle(int index) const {
    // Throws if the index lies outside the list.
    const MatchedOpponentModel& opponent = _opponentModels.at(index);
    const auto preBattle = _context->GetBinding<PvpPreBattleService>();
    // The tutorial skips both the energy check and the pre-battle screen.
    if (IsInTutorial()) return preBattle->StartBattleImmediate(opponent);
    if (_context->GetBinding<UpsellService>()->CheckHasEnough(PvpEnergyUid, _pvpConfig->CasualPvpEntryCost,
                                                              ClientContext::PvPCasual))
        preBattle->GoToPvPPreBattle(opponent);
}

// ---- A new one

int PvpCasualMatchmakingController::RefreshCost() const {
    return GetRefreshCasualMatchmakingCosts(*_pvpConfig, State()->NbRefreshes,
                                            State()->FirstRefreshTimestamp);
}

// Also answers TimerEnded. By then the end has passed, so UpdateRefreshTimer hides the timer and
// stops the ticker, which would otherwise raise the event again at its next tick.
void PvpCasualMatchmakingController::UpdateRefreshInfo() const {
    if (!_view) return;
    // Hours to milliseconds, the unit of the timestamps: 4 hours give 14,400,000.
    const std::int64_t period = _pvpConfig->RefreshTimerInHours * TimeUtil::HoursToMsLong;
    // The period runs from the first refresh, so later ones don't push the end back. A timestamp
    // of 0 gives an end long past, and no timer is shown.
    _view->UpdateRefreshTimer(State()->FirstRefreshTimestamp + period, period);
    const auto [currency, owned] = _context->GetBinding<ResourceModel>()->GetResourceAmount<ResourceData>(
        UidOf(_pvpConfig->MatchmakingRefreshCostResourceUid));
    _view->UpdateRefreshCost(RefreshCost(), owned, currency.get());
}

// The handler that goes along with BuyList is AwaitOpponents and not Refresh, so running it looks
// for a list without buying a second time.
void PvpCasualMatchmakingController::Refresh() {
    // Those of the former list can't be fought once the server has made another.
    if (_context->GetBinding<UpsellService>()->CheckHasEnough(
            UidOf(_pvpConfig->MatchmakingRefreshCostResourceUid), RefreshCost(), ClientContext::Battle))
        _view->Waiting().Await(BuyList(), Bind<&Matchmaking::AwaitOpponents>(this));
}

Task<bool> PvpCasualMatchmakingController::BuyList() {
    const Task<Receipt> purchase = _context->GetBinding<PvPService>()->RefreshOpponents();
    // Stored before the wait, so that a FillList begun meanwhile waits for this purchase instead
    // of judging the list that it is about to replace.
    _purchase = purchase;
    if ((co_await purchase).IsDone()) {
        UpdateRefreshInfo();
        Forget(UpdateOpponentsAndGetGamerIds());
    }
    // Else the former list still holds.
    co_return !_opponentModels.empty();
}

}  // namespace Havrel

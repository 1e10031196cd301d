/*
 * Runs the leaderboard screen: picks the league, fills in its header and season, and lists its
 * rewards and rows. RebuildUIForLeagueChange is the common path for opening, browsing and trying
 * again; it calls SetupLeagueData and then SetupItems. Only the player's own league asks the
 * server for rows, while the others show just their reward headers. The boards, the fetch time and
 * the player's index are kept in the model, so a screen that is opened again soon can use them
 * without a new request.
 */
#include "game/features/pvp/leaderboard/PvPLeaderboardController.h"

#include <algorithm>

#include "data/LeaderboardData.h"
#include "data/LeaderboardGetRequest.h"
#include "data/LeaderboardGetResponse.h"
#include "data/PlayerProfilePortraitData.h"
#include "data/PlayerProfileTitleData.h"
#include "data/PvpLeagueData.h"
#include "data/PvpPlayerProfile.h"
#include "data/constants/GameConstants.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "game/features/pvp/leaderboard/PvPLeaderboardView.h"
#include "game/features/pvp/leaderboard/PvPRewardsPopup.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/pvp/seasons/PvpSeasonalService.h"
#include "game/services/social/common/RecentAnswers.h"
#include "game/services/social/gamer-id/GamerIdUtil.h"
#include "game/ui/navigation/GoToAndRegisterView.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "models/shop/TimerModel.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

using Leaderboard = PvPLeaderboardController;

PvPLeaderboardController::PvPLeaderboardController(Context& context, PvPLeaderboardView& view)
    : _context(&context),
      _pvpLeaderboardView(&view),
      _pvpModel(context.GetBinding<PvpModel>()),
      _dbService(context.GetBinding<IDatabaseService>()),
      _ladder(*_dbService) {
    const auto bar = context.GetBinding<IBottomBar>();
    bar->SetBottomBarState({.Layout = ButtonLayout::SimpleCloseLayout,
                            .BackAction = Bind<&Context::UnloadSelf>(&context),
                            .HomeAction = Bind<&IBottomBar::GoToLivingWorld>(bar.Get())});
    view.OnRewardsPressed +=
        {this,
         [this] { _context->GetBinding<NavigationManager>()->ShowPopup<PvPRewardsPopupHandler>(_context); }};
    view.LeagueArrowPressed += Bind<&Leaderboard::Browse>(this);
    view.OnRebuildUiForLeagueChange += Bind<&Leaderboard::RebuildUIForLeagueChange>(this);
    view.PvpSeasonTimerEnded += {this, [bar] { bar->OnBackTapped(); }};
    view.Backout += {this, [bar] { bar->OnBackTapped(); }};

    const auto seasons = context.GetBinding<PvpSeasonalService>();
    // Follows the event before the season is asked for, so an early answer isn't missed. It may
    // come before a league is chosen, hence the check; the rebuild at the end draws the season
    // again anyway.
    seasons->PvpSeasonDataRetrieved += {this, [this](const auto&) {
                                            if (LeagueAt(_leagueIndex)) SetupLeagueData();
                                        }};
    seasons->RetrieveSeason(GameConstants::CurrentSeasonId);

    const auto& profile = _pvpModel->PvpPlayerProfile();
    // Opens on the player's own league and remembers it apart, since browsing changes only
    // _leagueIndex.
    for (int index = 0; profile && LeagueAt(index); ++index) {
        if (UidOf(*LeagueAt(index)) == profile->League.Uid) _leagueIndex = _ownLeagueIndex = index;
    }
    // The others play on.
    const std::int64_t age = TimeUtil::GetUtcUnixTimestampSeconds() - _pvpModel->LeaderboardFetchedAt;
    // A negative age means that the clock has been set back, so the board's real age can't be
    // known and it is fetched again.
    if (age < 0 || age >= RecentAnswers::MaxAgeSeconds) _pvpModel->ForceRebuildLeaderboard = true;
    RebuildUIForLeagueChange();
}

// Gives null past either end, which the callers use as the test for whether a neighbouring league
// exists.
const PvpLeagueData* PvPLeaderboardController::LeagueAt(int index) const {
    const auto& leagues = _ladder.GetOrderedPvpLeagueData();
    return index >= 0 && index < std::ssize(leagues) ? leagues[index].get() : nullptr;
}

LeaderboardLeagueCache& PvPLeaderboardController::BoardAt(int index) const {
    // Makes one board for each league after the cache has been cleared, and changes nothing when
    // the size already fits. The reference returned is good until the next clear.
    _pvpModel->LeaderboardCache.resize(_ladder.GetOrderedPvpLeagueData().size());
    return _pvpModel->LeaderboardCache.at(index);
}

void PvPLeaderboardController::Browse(int step) {
    _leagueIndex += step;
    RebuildUIForLeagueChange();
}

void PvPLeaderboardController::RebuildUIForLeagueChange() {
    // A step past either end of the ladder draws nothing.
    if (!LeagueAt(_leagueIndex)) return;
    SetupLeagueData();
    _pvpLeaderboardView->Waiting().Await(SetupItems(), Bind<&Leaderboard::RebuildUIForLeagueChange>(this));
}

void PvPLeaderboardController::SetupLeagueData() const {
    // The second argument is null in the highest league, which has no next one.
    _pvpLeaderboardView->SetLeagueInfo(*LeagueAt(_leagueIndex), LeagueAt(_leagueIndex + 1));
    // The highest league is only the bound of the one below, but for those who are in it.
    _pvpLeaderboardView->ShowArrows(_leagueIndex > 0,
                                    LeagueAt(_leagueIndex + 2) || _leagueIndex < _ownLeagueIndex);

    const auto seasons = _context->GetBinding<PvpSeasonalService>();
    // The timer takes the duration in minutes, but the service gives it in milliseconds.
    const TimerData season(
        static_cast<int>(seasons->GetCurrentSeasonDurationInMilliseconds() / TimeUtil::MinutesToMsLong),
        seasons->GetCurrentSeasonStartTimeTimestamp());
    // The one that is known may have ended, and the next be on its way.
    const bool isRunning = seasons->IsPvpSeasonFeatureEnabled() && seasons->IsCurrentSeasonValid() &&
                           seasons->GetCurrentSeasonTimeRemainingInMilliseconds() > 0;
    _pvpLeaderboardView->SetSeason(isRunning ? &season : nullptr);
}

Task<bool> PvPLeaderboardController::SetupItems() {
    // Takes the flag down as it reads it, so the cache is dropped once and not on each rebuild.
    if (std::exchange(_pvpModel->ForceRebuildLeaderboard, false)) _pvpModel->LeaderboardCache.clear();
    // Kept from before the wait, as browsing may change _leagueIndex in the meantime.
    const int index = _leagueIndex;
    const bool hasPlayer = index == _ownLeagueIndex;
    if (hasPlayer) {
        // A request under way is shared: browsing away and back waits for the same one. A new one
        // starts only when the board is empty and the last has ended.
        if (BoardAt(index).RealCache.empty() && (!_fetching || _fetching->IsCompleted()))
            _fetching = FetchBoard();
        if (_fetching) co_await *_fetching;
        // Still empty after the wait means that the fetch failed, and false reports it.
        if (BoardAt(index).RealCache.empty()) co_return false;
    }
    // The player may have browsed on, or left.
    if (index != _leagueIndex || !_pvpLeaderboardView) co_return true;
    _pvpLeaderboardView->List().SetEntries(
        ListEntries(BoardAt(index), hasPlayer ? _pvpModel->PlayerIndex : -1,
                    GenerateHeaders(*LeagueAt(index), *LeagueAt(0), *_dbService)),
        *_context);
    co_return true;
}

Task<> PvPLeaderboardController::FetchBoard() {
    std::shared_ptr<const LeaderboardGetResponse> reply;
    try {
        reply = (co_await _context->GetBinding<ServerDispatcher>()->Send(LeaderboardGetRequest())).Data;
    } catch (const Exception&) {
        // The dispatcher has reported it.
    }
    // After a failure the board and the fetch time stay as they were, which lets SetupItems see
    // the empty board.
    if (!reply) co_return;
    _pvpModel->LeaderboardFetchedAt = TimeUtil::GetUtcUnixTimestampSeconds();

    LeaderboardLeagueCache& board = BoardAt(_ownLeagueIndex) = {};
    // The rows are copied because GenerateFakeLeaderboardData writes ranks and trophies into them,
    // while the reply is constant.
    for (const auto& row : reply->LeaderboardData)
        board.RealCache.push_back(std::make_shared<LeaderboardData>(*row));
    // One empty entry for each real row keeps the two lists side by side.
    board.FakeCache.resize(board.RealCache.size());

    const PvpPlayerProfile& profile = *_pvpModel->PvpPlayerProfile();
    LeaderboardData player;
    player.AccountId = profile.AccountId;
    player.Trophies = profile.TrophyNumber;
    player.Rank = profile.Rank;
    const auto own = std::ranges::find(board.RealCache, player.AccountId, &LeaderboardData::AccountId);
    // If the server has listed the player, its rows are shown as they came. Otherwise the board is
    // filled up and the player's row put in, and that row's position is returned.
    _pvpModel->PlayerIndex =
        own != board.RealCache.end()
            ? static_cast<int>(own - board.RealCache.begin())
            : GenerateFakeLeaderboardData(board, *LeagueAt(_ownLeagueIndex), LeagueAt(_ownLeagueIndex + 1),
                                          player, [this] { return MakeUpAccount(); });
}

FakeAccountData PvPLeaderboardController::MakeUpAccount() {
    const auto any = [this](const auto& records) {
        // With no records there is nothing to draw from, so the portrait may be null and the title
        // below becomes an empty text.
        return records.empty() ? nullptr : records[_random.Next(static_cast<int>(records.size()))];
    };
    const auto title = any(_dbService->GetAll<PlayerProfileTitleData>());
    return {.Level = _random.Next(15, 60),
            .Name = GamerIdUtil::GenerateRandomGamerId(_random),
            .Portrait = any(_dbService->GetAll<PlayerProfilePortraitData>()),
            .Title = title ? OrEmpty(title->LocalizationKey) : ""};
}

Routine PvPLeaderboardContext::LoadContext() {
    // The view has to be registered first, because the controller's constructor takes it from the
    // bindings and fills it at once.
    co_yield GoToAndRegisterView<PvPLeaderboardView>(this);
    CreateAndBind<PvPLeaderboardController>(*this, *GetBinding<PvPLeaderboardView>());
    co_yield Context::LoadContext();
}

}  // namespace Havrel

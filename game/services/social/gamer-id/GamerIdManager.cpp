/*
 * Fetches the gamer ids of this player and of others, finds and reports players by name, and runs
 * the change of the player's own name. Fetched names go into the model's cache and the shared
 * player records, while _recentNames decides who is asked for again. A change passes from
 * RunChangeFlow through a popup; ChangeGamerId submits the name and polls for the verdict. The
 * model holds the state in between, and its GamerIdUpdated event triggers a payment that has
 * fallen due, once StartPaying has been called.
 */
#include "game/services/social/gamer-id/GamerIdManager.h"

#include <fmt/format.h>
#include <fmt/ranges.h>
#include <functional>
#include <ranges>

#include "backend/services/gamer-ids/ChangeGamerIdIconId.h"
#include "backend/services/gamer-ids/GamerIdValidators.h"
#include "backend/services/gamer-ids/GetGamerId.h"
#include "backend/services/gamer-ids/GetGamerIdChangeState.h"
#include "backend/services/gamer-ids/GetGamerIds.h"
#include "data/logging/HvLogger.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/login/CoppaGdprUtil.h"
#include "game/services/social/SocialManager.h"
#include "game/services/social/gamer-id/GamerIdModel.h"
#include "game/services/social/guild/GuildModel.h"
#include "game/services/tracking/facades/GuildAnalytics.h"
#include "runtime-kit/tasks/Delay.h"
#include "runtime-kit/tasks/Forget.h"
#include "support/collections/OrderedSet.h"

namespace Havrel {
namespace {

// With the delay before each poll, three polls without a verdict take at least six seconds.
constexpr int AllowedAttempts = 3;
constexpr double SecondsBetweenPolls = 2;
constexpr std::string_view NoAdditionalData = "[No Additional Data]";

/// What a popup tells its handler, as a task. That is cancelled when the popup goes without a word.
Task<bool> AnswerOf(const std::function<void(Handler<bool>)>& show) {
    const TaskCompletionSource<bool> answer;
    // The handler holds its own copy of the source, so it may answer long after this function has
    // returned. A second answer is ignored.
    show([answer](bool value) { answer.TrySetResult(value); });
    return answer.Task();
}

}  // namespace

GamerIdManager::GamerIdManager(SocialManager& social)
    : Purchase(&social.Services.Root()),
      _social(social),
      _model(social.GetModel<GamerIdModel>()),
      _profiles(social) {
    _model.GamerIdUpdated += {this, [this](bool) { PayWhatIsDue(); }};
}

Task<> GamerIdManager::ExecuteGetGamerId() {
    _model.InitCache();
    WebServices::GetGamerId request;
    // A rate limit isn't waited out: the model takes its fallback and the request ends. The
    // handler may refer to the local request, which lives in the coroutine until the wait is over.
    request.OnRateLimitedEvent += {this, [this, &request](TimeSpan) {
                                       _model.SetFallback();
                                       request.Cancel();
                                   }};
    co_await request.SendAsync();
    if (request.Continue()) _model.SetInfo(*request.Payload->data);
    // Raised after a failure too, so whoever waits for it isn't left hanging.
    RetrieveCompleted();
}

Task<> GamerIdManager::GetGamerIds(std::vector<std::int64_t> accountIds, bool forceGet) {
    // Drops duplicates, so that an account takes only one place in a batch.
    OrderedSet<std::int64_t> distinct;
    distinct.AddRange(accountIds);
    accountIds.assign(distinct.begin(), distinct.end());

    std::vector<std::int64_t> batch;
    for (const std::int64_t accountId : accountIds) {
        // The service refuses a list with the player himself, whose record has his name already.
        if (accountId == _social.Services.GetAccountId()) continue;
        // Only accounts that came with a name are noted there. Nameless ones are therefore asked
        // for each time, and names again after 300 seconds.
        if (!forceGet && _recentNames.Contains(accountId)) continue;
        batch.push_back(accountId);
        // A full batch is sent and awaited before the next one fills. If the limit were 100, 250
        // accounts would go as 100, 100 and 50.
        if (batch.size() == WebServices::GamerIdValidators::MaxAccountIds)
            co_await FetchGamerIds(std::exchange(batch, {}));
    }
    if (!batch.empty()) co_await FetchGamerIds(std::move(batch));
    // Gets the whole list, with the player himself and those whose names were skipped as recent.
    co_await _profiles.GetSharedProfiles(std::move(accountIds), forceGet);
}

Task<> GamerIdManager::FetchGamerIds(std::vector<std::int64_t> accountIds) {
    HvLogger::LogHvDebug(fmt::format("Requesting GamerIds for accounts: {}", fmt::join(accountIds, ", ")));
    WebServices::GetGamerIds request({accountIds});
    co_await request.SendAsync();
    // Without an answer nobody may be marked as nameless below, so the records stay as they are.
    if (!request.Continue()) co_return;

    const auto& entries = request.Payload->data->list;
    HvLogger::LogHvDebug(
        fmt::format("Received following GamerIds: {}",
                    fmt::join(entries | std::views::transform(&WebServices::GamerIdEntry::accountId), ", ")));
    for (const auto& [gamerId, accountId, iconId] : entries) {
        HvLogger::LogHvTrace(fmt::format("Received account: {}, gamerId: {}", accountId, gamerId));
        // The erase does two jobs: it skips accounts that weren't asked for or came twice, and it
        // leaves in the list just those without a name. An entry with an empty name stays in the
        // list as well.
        if (gamerId.empty() || std::erase(accountIds, accountId) == 0) continue;
        const Ref<PlayerInfo> player = _social.Players.GetPlayer(accountId);
        player->SetGamerInfo(_model.Cache.Update(accountId, gamerId, iconId));
        _recentNames.Add(accountId);
        // From now on they are shown with their tags.
        for (const auto& namesake : _social.Players.NamesakesOf(*player))
            namesake->OnChanged();
    }
    // They may have chosen a name by the next time.
    for (const std::int64_t nameless : accountIds)
        _social.Players.GetPlayer(nameless)->SetGamerInfo(
            std::make_shared<PublicGamerInfo>(PublicGamerInfo::DefaultGamerId().AsWritten(), 0));
}

Task<Ref<PlayerInfo>> GamerIdManager::GetGamerId(std::int64_t accountId) {
    co_await GetGamerIds({accountId});
    co_return _social.Players.GetPlayer(accountId);
}

// Asks the service only when the cache doesn't know the name or the account's answer is older than
// five minutes. The result is an empty search when no data came, a null player with the reason
// after a refusal, and otherwise the player.
Task<GamerIdManager::Search> GamerIdManager::FindByGamerId(std::string gamerId) {
    // Knowing his name isn't having his profile. And by now it may be another's.
    if (const auto cached = _model.Cache.TryGetAccountId(gamerId); cached && _recentNames.Contains(*cached))
        co_return Search{co_await GetGamerId(*cached)};

    // The only command that tells whose a gamer id is.
    WebServices::SendFriendRequestByGamerId request({gamerId});
    co_await request.SendAsync();
    if (!request.HasPayloadData()) co_return Search();
    const auto [accountId, failure] = *request.Payload->data;
    if (!request.Continue() || accountId == 0) co_return Search{nullptr, failure};
    // The name comes anew, too: he may spell it otherwise.
    co_return Search{co_await GetGamerId(accountId)};
}

Task<ReportOutcome> GamerIdManager::ReportGamerId(WebServices::ReportGamerIdBody report) {
    // A dropped report ends here, before the name is noted as reported.
    if (!_model.Cache.Reports.Admit(_social.Services.GetCurrentNetworkDateTime()))
        co_return ReportOutcome::Dropped;
    // Noted before the answer, so the name is missing from GetRecentGamerIds even when the report
    // doesn't get through.
    _model.Cache.AddRecentlyReportedGamerId(report.offenderGamerId);
    // Also guarantees a value for the dereference in the analytics call below.
    if (report.additionalInfo.value_or("").empty()) report.additionalInfo = NoAdditionalData;

    WebServices::ReportGamerId request(report);
    co_await request.SendAsync();
    if (request.Continue())
        _social.Services.Root().GetBinding<GuildAnalytics>()->SendGuildAction(
            report.category, *report.additionalInfo, report.offenderGamerId);
    co_return ReportOutcomeOf(request);
}

bool GamerIdManager::PlayerHasGamerId() const {
    // A first name that was refused leaves him without any.
    const GamerInfo& own = _model.Own();
    return own.State() != GamerIdState::NotFound &&
           !(own.State() == GamerIdState::Refused && own.GamerId().IsEmpty());
}

// A rename always needs the popup and automation never does; for the other contexts the state
// decides. Without a name, the gate asks everybody, the rest only members of a guild.
bool GamerIdManager::ChangeGamerIdPopupNeeded(ChangeGamerIdContext context) const {
    if (context == ChangeGamerIdContext::Rename) return true;
    if (context == ChangeGamerIdContext::Automation) return false;
    switch (_model.Own().State()) {
        case GamerIdState::NotFound:
            return context == ChangeGamerIdContext::Gate || _social.GetModel<GuildModel>().IsGuilded();
        case GamerIdState::Refused:
            return _model.Own().GamerId().IsEmpty();
        case GamerIdState::Reset:
            return true;
        default:
            return false;
    }
}

Task<bool> GamerIdManager::ChangeGamerIdAsync(ChangeGamerIdContext context) {
    const bool hasChanged = co_await RunChangeFlow(context);
    ChangeCompleted(hasChanged);
    co_return hasChanged;
}

Task<bool> GamerIdManager::ShowGamerIdGate() {
    if (PlayerHasGamerId()) co_return true;
    const bool hasChanged = co_await ChangeGamerIdAsync(ChangeGamerIdContext::Gate);
    // The flow's word isn't enough: the model must also hold a name by now, which a refused first
    // name doesn't give.
    co_return hasChanged&& PlayerHasGamerId();
}

Task<bool> GamerIdManager::RunChangeFlow(ChangeGamerIdContext context) {
    const GamerIdState state = _model.Own().State();
    const int remainingTries = _model.Own().RemainingAttempts;
    // Submits a fixed name without any popup. Any answer of the server counts as success here, a
    // refusal included.
    if (context == ChangeGamerIdContext::Automation && state == GamerIdState::NotFound)
        co_return (co_await ChangeGamerId("Automation", false)).Answer.has_value();
    if (!ChangeGamerIdPopupNeeded(context)) co_return false;

    // Only a rename gets here in this state, since the check above turns the other contexts away.
    if (state == GamerIdState::PendingValidation) {
        PendingValidation();
        co_return true;
    }
    // Checked before the purchase, so nobody is asked to pay for a change that he can't make.
    if (remainingTries < 1) {
        Navigation().ShowError(GamerIdErrorType::TooManyAttempts);
        co_return false;
    }
    // Only a rename whose remaining attempts differ from the default goes on to the price;
    // everything else is free.
    if (context != ChangeGamerIdContext::Rename || remainingTries == GamerInfo::DefaultRemainingAttempts)
        co_return co_await ShowChangeGamerIdPopup(context, false);

    const bool agrees =
        co_await AnswerOf([this](auto answer) { Navigation().ShowRenamePurchaseConfirmation(answer); });
    if (!agrees || !Purchase.CheckHasEnough()) co_return false;
    // Nothing is charged yet. The flag travels with the submitted name, and PayWhatIsDue charges
    // once the model says that payment is due.
    co_return co_await ShowChangeGamerIdPopup(context, Purchase.GetRenameGamerIdCost() > 0);
}

Task<bool> GamerIdManager::ShowChangeGamerIdPopup(ChangeGamerIdContext context, bool isPaid) {
    // Capturing by reference is fine, as AnswerOf calls this before it returns; only onDone is
    // kept by the popup.
    return AnswerOf([&](auto onDone) {
        if (CoppaGdprUtil::GetCoppaAndGdprDisabled())
            return Navigation().ShowChangeGamerIdView({context, isPaid, onDone});
        Navigation().ShowChangeGamerIdCoppaView({context, isPaid, onDone});
    });
}

Task<GamerIdManager::Change> GamerIdManager::ChangeGamerId(std::string alias, bool isPaid) {
    using enum WebServices::ChangeGamerIdResponse::State;
    // Tells the model about the name and its payment before the request; each path below then
    // cancels, refuses or confirms that.
    _model.SetSubmitted(alias, isPaid);
    WebServices::ChangeGamerId request({.alias = alias});
    co_await request.SendAsync();
    if (!request.Continue()) {
        _model.CancelPending();
        co_return Change();
    }

    const auto [gamerId, answer] = *request.Payload->data;
    // A change that was pending already is followed up like a new one.
    if (answer != Created && answer != Updated && answer != OtherChangePending) {
        _model.SetGamerIdRefused();
        co_return Change{answer};
    }
    // Takes the name from the answer, which needn't equal the alias that was sent.
    _model.SetPendingGamerId(gamerId);
    co_return Change{answer, co_await PollChangeState()};
}

// Gives the last state received, or NotFound when no poll was answered. Pending, pending,
// validated ends with the third poll; a failed poll uses up an attempt too.
Task<GamerIdState> GamerIdManager::PollChangeState() {
    GamerIdState state = GamerIdState::NotFound;
    for (int poll = 0;
         poll < AllowedAttempts && state != GamerIdState::Validated && state != GamerIdState::Refused;
         ++poll) {
        co_await Delay(SecondsBetweenPolls);
        WebServices::GetGamerIdChangeState request;
        co_await request.SendAsync();
        if (!request.Continue()) continue;

        // While either flag is set, the server's verdict is replaced by pending, so the loop goes
        // on to its last attempt.
        const bool isHeldBack =
            _model.Own().ForcePendingValidation || _model.Own().NextResponseIsPendingValidation;
        // The two enumerations are numbered alike.
        state = isHeldBack
                    ? GamerIdState::PendingValidation
                    : static_cast<GamerIdState>(request.Payload->data->currentAccountGamerIdChangeState);
        _model.SetChangeState(state);
    }
    co_return state;
}

Task<bool> GamerIdManager::ChangeGamerIcon(int iconId) {
    // Set and announced before the server has answered; the result tells the caller whether it
    // agreed.
    _model.SetIcon(iconId);
    ChangeIconCompleted();
    WebServices::ChangeGamerIdIconId request({iconId});
    co_await request.SendAsync();
    co_return request.Continue();
}

void GamerIdManager::StartPaying() {
    _isPaying = true;
    // Catches up on a payment that fell due before paying was allowed.
    PayWhatIsDue();
}

void GamerIdManager::PayWhatIsDue() {
    // The order matters: before StartPaying the due payment isn't taken from the model, so it is
    // still there later.
    if (_isPaying && _model.TakeDuePayment()) Forget(Purchase.OnPaidRenameGamerId());
}

IGamerIdNavigation& GamerIdManager::Navigation() const {
    // Looked up at each use, so the constructor doesn't depend on the binding.
    return *_social.Services.Root().GetBinding<IGamerIdNavigation>();
}

}  // namespace Havrel

/*
 * Carries the player's guild actions to the server and brings the guild model in line with the
 * answers. `GetCurrentGuild` is the main path: it asks for his guild, its profile and the roles,
 * and hands them to the model together; refreshes lead there and are spaced by `_lastRun` unless
 * forced. Edits show at once and are taken back when they fail, while founding, quitting and
 * deleting wait for the answer. Since he can leave during any request, several methods keep the
 * guild they began with and ask `IsStillIn` before they change it.
 */
#include "game/services/social/guild/GuildManager.h"

#include "backend/services/guilds/members/GetGuildRolesRequest.h"
#include "backend/services/guilds/profile/DeleteGuildRequest.h"
#include "backend/services/guilds/profile/GetAccountGuildInfoRequest.h"
#include "backend/services/guilds/profile/GetGuildLoopToken.h"
#include "backend/storage/Preferences.h"
#include "data/logging/HvLogger.h"
#include "data/time/TimeUtil.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/login/CoppaGdprUtil.h"
#include "game/services/social/ISocialNavigation.h"
#include "game/services/social/SocialManager.h"
#include "runtime-kit/tasks/Delay.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {
namespace {

constexpr std::int64_t SecondsBetweenFetches = 10;
constexpr int AllowedPolls = 3;
constexpr double PollSeconds = 2;

// Any other state means that the moderation may still decide, and keeps the polling going.
bool IsSettled(GuildTextState state) {
    return state == GuildTextState::Validated || state == GuildTextState::Refused;
}

}  // namespace

GuildManager::GuildManager(SocialManager& social)
    : Purchase(&social.Services.Root()), _social(social), _model(social.GetModel<GuildModel>()) {
    // The handler can't wait for a task, so the fetch runs on its own.
    _model.OnRefreshRequired += {this, [this] { Forget(FetchNewStanding()); }};
}

std::int64_t GuildManager::SecondsUntilNextFetch() const {
    // If the last fetch was 4 seconds ago, 6 are left. A negative time, after the clock was set
    // back, counts as free to fetch; otherwise the wait could grow without bound.
    const std::int64_t passed = TimeUtil::GetUtcUnixTimestampSeconds() - _lastRun;
    return 0 <= passed && passed < SecondsBetweenFetches ? SecondsBetweenFetches - passed : 0;
}

Task<> GuildManager::FetchNewStanding() {
    // While one call waits, further ones return at once, so a burst of events ends in a single
    // fetch.
    if (std::exchange(_awaitsNewStanding, true)) co_return;
    // Asked again after each wait, because another fetch may have moved `_lastRun` meanwhile.
    while (const std::int64_t wait = SecondsUntilNextFetch())
        co_await Delay(static_cast<double>(wait));
    // Cleared before the fetch, so that an event arriving during it starts a new wait and isn't
    // lost.
    _awaitsNewStanding = false;
    co_await RefreshCurrentGuild();
}

Task<bool> GuildManager::GetCurrentGuild(Fetch fetch) {
    // Too early counts as success: what is known is recent enough, and nothing is sent.
    if (!fetch.IsForced && SecondsUntilNextFetch() > 0) co_return true;
    // Set before sending, so calls that come while the answer is under way are held back too, and
    // so are those after a failure.
    _lastRun = TimeUtil::GetUtcUnixTimestampSeconds();

    // Guild and time are noted before the first request, to judge the answer by what was known
    // when it was asked for.
    const auto before = _model.Guild();
    const DateTime askedAt = _social.Services.GetCurrentNetworkDateTime();
    WebServices::GetAccountGuildInfoRequest own;
    co_await own.SendAsync();
    if (!own.Continue()) co_return false;
    WebServices::AccountGuildInfoResponse& account = *own.Payload->data;

    WebServices::GetGuildProfileRequest profile({.guildId = account.guildId});
    // Without a guild there is no profile to ask for.
    if (account.guildInfo) co_await profile.SendAsync();
    WebServices::GetGuildRolesRequest roles;
    co_await roles.SendAsync();

    // An answer that passes `Continue` in another state still fills the model, but it can't throw
    // him out or move `_knownAsOf`, and the call gives false.
    const bool isFresh = own.SendingState() == OvrinNet::SendingState::Done;
    if (isFresh) _knownAsOf = askedAt;
    // An answer from before he has left must not take him back in.
    if (before && !IsStillIn(before) && account.guildId == before->Id) account.guildInfo.reset();
    // He has been thrown out while nothing could reach him.
    if (isFresh && !account.guildInfo && IsStillIn(before)) _model.KickFromGuild();
    // `guildInfo` may have been reset just above, and then the profile must not be used either.
    // Profile and roles are null when they didn't come.
    _model.SetInfo(account, account.guildInfo && profile.Continue() ? &*profile.Payload->data : nullptr,
                   roles.Continue() ? &roles.Payload->data->collectionData : nullptr, fetch.FromUserAction);

    if (isFresh) TellOfAnswers();
    // Read again, since `SetInfo` may have put another guild in place or none.
    if (const auto guild = _model.Guild()) {
        if (profile.Continue()) _recentProfiles.Add(guild->Id);
        RememberGuild(guild->Id);
        if (fetch.WithGamerIds) co_await RefreshMembers(guild, fetch.IsForced);
    }
    co_return isFresh;
}

Task<bool> GuildManager::RefreshCurrentGuild() {
    HvLogger::LogHvInfo("RefreshCurrentGuild");
    // Not forced, so within 10 seconds of the last fetch it does nothing and gives true.
    return GetCurrentGuild({.FromUserAction = true, .WithGamerIds = true});
}

Task<WebServices::GetGuildChangeStateResponse> GuildManager::RefreshGuildTextState() {
    HvLogger::LogHvInfo("RefreshGuildTextState");
    WebServices::GetGuildChangeStateResponse verdict;
    const auto guild = _model.Guild();
    // Only editors have waiting texts; for the others the verdict comes back blank, without a
    // request.
    if (!guild || !guild->CanEdit()) co_return verdict;

    bool isAnswered = false;
    // Both texts must be settled to stop early; one alone isn't enough.
    for (int poll = 0; poll < AllowedPolls && !(IsSettled(verdict.Alias) && IsSettled(verdict.Description));
         ++poll) {
        // Waits before the first request as well: with 3 polls of 2 seconds, a verdict that
        // doesn't settle takes at least 6 seconds.
        co_await Delay(PollSeconds);
        WebServices::GetGuildChangeState request;
        co_await request.SendAsync();
        isAnswered = request.Continue();
        if (isAnswered) verdict = *request.Payload->data;
    }
    // He may have left during the waits, and the verdict then concerns a guild that is no longer
    // his.
    if (isAnswered && IsStillIn(guild)) guild->SetInfo(verdict);
    co_return verdict;
}

Task<AnswerCode<WebServices::CreateGuildResponse>> GuildManager::CreateGuild(
    WebServices::CreateGuildBody body) {
    HvLogger::LogHvInfo("CreateGuild");
    WebServices::CreateGuildRequest request(body);
    co_await request.SendAsync();
    if (request.Continue()) {
        // The model is filled from the body that was sent; from the answer only the id is needed.
        _model.SetFounded(body, request.Payload->data->guildId);
        RememberRequests({});
        RememberGuild(request.Payload->data->guildId);
        // The payment starts after the server has founded the guild, and the caller doesn't wait
        // for it.
        Forget(Purchase.OnPaidCreateGuild());
    }
    co_return CodeOf(request);
}

Task<GuildManager::Edit> GuildManager::EditGuild(WebServices::EditGuildBody body, GuildType type,
                                                 bool isPaidRename) {
    HvLogger::LogHvInfo("EditGuild");
    const auto guild = _model.Guild();
    Edit edit;
    // The type has a request of its own and goes first; the texts are sent only if it went well.
    if (guild && type != guild->Type) edit.Setting = co_await EditType(guild, type);
    // Also covers having no guild from the start; the lines below use `guild` without another
    // test.
    if (!IsStillIn(guild))
        edit.Setting = WebServices::EditGuildSettingResponse::FailureReasonCode::IsNotInGuild;
    // The default setting is what remains when the type wasn't changed. Anything else ends the
    // edit before texts are shown or sent.
    if (edit.Setting != Edit().Setting) co_return edit;

    body.guildId = guild->Id;
    // Children are shown other texts than there are, and must not send those.
    if (!CoppaGdprUtil::GetCoppaAndGdprDisabled()) {
        // If the moderation has removed the alias, the one in the body stays; a missing
        // description is sent empty.
        body.guildAlias = guild->InternalAlias.value_or(body.guildAlias);
        body.guildDescription = guild->InternalDescription.value_or("");
    }
    // The body must be final by now, since the same one is shown and sent.
    GuildInfo::Looks before = guild->SetEdited(body);
    WebServices::EditGuildRequest request(body);
    co_await request.SendAsync();
    if (!request.Continue()) {
        // Puts back texts, icon and location; a type changed before stays, because the server has
        // taken it.
        guild->Restore(std::move(before));
    } else if (isPaidRename) {
        Forget(Purchase.OnPaidRenameGuild());
    }
    edit.Texts = CodeOf(request);
    co_return edit;
}

Task<AnswerCode<WebServices::EditGuildSettingResponse>> GuildManager::EditType(
    std::shared_ptr<GuildInfo> guild, GuildType type) {
    const GuildType before = guild->Type;
    guild->SetType(type);
    WebServices::EditGuildSettingRequest request({type, guild->Id});
    co_await request.SendAsync();
    // The command takes a refusal for a success.
    const auto code = CodeOf(request);
    // That is why the code decides here and not `Continue`.
    if (code != WebServices::EditGuildSettingResponse::FailureReasonCode::None) {
        guild->SetType(before);
    } else if (type == GuildType::Open && IsStillIn(guild)) {
        // An open guild needs no approval, so those who still wait are let in, but only once the
        // server has taken the new type.
        co_await AcceptAllJoinRequests(guild);
    }
    co_return code;
}

Task<AnswerCode<WebServices::QuitGuildResponse>> GuildManager::QuitGuild() {
    using enum WebServices::QuitGuildResponse::FailureReasonCode;
    // Kept from before the request, so that `Leave` can tell whether he is still in the same guild
    // when the answer comes.
    const auto guild = _model.Guild();
    WebServices::QuitGuildRequest request;
    co_await request.SendAsync();
    const auto code = CodeOf(request);
    // Whom somebody has thrown out meanwhile has what he wanted.
    if (code != None && code != IsNotInGuild) co_return code;
    Leave(guild);
    co_return None;
}

Task<WebOutcome> GuildManager::DeleteGuild() {
    HvLogger::LogHvInfo("DeleteGuild");
    const auto guild = _model.Guild();
    // Without a guild it is refused here and nothing is sent.
    if (!guild) co_return WebOutcome::Refused;
    WebServices::DeleteGuildRequest request({guild->Id});
    co_await request.SendAsync();
    if (request.Continue()) Leave(guild);
    co_return OutcomeOf(request);
}

Task<WebOutcome> GuildManager::GetGuildLoopToken() {
    WebServices::GetGuildLoopToken request;
    co_await request.SendAsync();
    // When the answer brings no loop info, the former tokens remain.
    if (request.Continue() && request.Payload->data->guildLoopInfo) {
        _model.GuildLoopToken = request.Payload->data->guildLoopInfo->loopToken;
        _model.GuildStatusToken = request.Payload->data->guildLoopInfo->statusToken;
    }
    co_return OutcomeOf(request);
}

Task<> GuildManager::ShowRefreshPopup(std::shared_ptr<PublicGuildInfo> guild) {
    _social.Services.Navigation().ShowConfirmationPopup(
        {.TitleLocalizationKey = "IDS_BOOT_ERROR_TITLE",
         .MessageLocalizationKey = "IDS_GLOBAL_ERROR_INVALID_DESC",
         .ShowClose = true});
    // For a given guild only the members are fetched anew. Without one his own guild is, forced
    // past the spacing, and the text state follows only if that answer was fresh.
    if (guild) {
        co_await RefreshMembers(guild, true);
    } else if (co_await GetCurrentGuild({.IsForced = true})) {
        co_await RefreshGuildTextState();
    }
}

void GuildManager::Leave(const std::shared_ptr<GuildInfo>& guild) {
    // The guild may have gone already, for instance because he was thrown out while the request
    // was under way; then nothing is changed twice.
    if (!IsStillIn(guild)) return;
    // 0 stands for no guild.
    RememberGuild(0);
    _model.QuitGuild(true);
}

void GuildManager::RememberGuild(std::int64_t guildId) {
    const auto preferences = _social.Services.Root().GetBinding<OvrinNet::Preferences>();
    // Spares a write to disk when the id is the same. When none is stored yet, even 0 is written.
    if (preferences->TryGet<std::int64_t>(PlayerGuildIdKey) == guildId) return;
    preferences->Set(AccountIdKey, _social.Services.GetAccountId());
    preferences->Set(PlayerGuildIdKey, guildId);
    preferences->SaveToDisk();
}

}  // namespace Havrel

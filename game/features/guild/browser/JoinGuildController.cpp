/*
 * Brings a player into an existing guild, or files a request with it, and reports the outcome.
 * Join picks one of three paths: a pending invitation goes to Accept, an open guild to Enter, and
 * a guild of another type to Request. Each path awaits its server call and passes the code to
 * Succeeded with a table of error types. On success Accept and Enter go on to the welcome, while
 * Request shows a confirmation that leads to the offer of notifications.
 */
#include "game/features/guild/browser/JoinGuildController.h"

#include <algorithm>

#include "data/localization/LocalizationUtil.h"
#include "game/features/guild/screen/GuildController.h"
#include "game/services/social/ISocialNavigation.h"
#include "game/services/social/gamer-id/GamerIdManager.h"
#include "game/services/tracking/facades/GameInteractionDi2Analytics.h"
#include "game/ui/navigation/boot/PermissionPopups.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

Task<> JoinGuildController::Join(std::shared_ptr<PublicGuildInfo> guild) {
    // Without passing this gate nothing follows, not even the acceptance of an invitation.
    if (!co_await _social.GetManager<GamerIdManager>().ShowGamerIdGate()) co_return;
    // An invitation takes precedence over the guild's type, so an invited player gets into a guild
    // that isn't open without a request or an agreement popup. Guilds are matched by id, not by
    // pointer, since the profile and the invitation may hold different objects for the same guild.
    const auto invitation = std::ranges::find(_model.Invitations(), guild->Id,
                                              [](const auto& invited) { return invited.Guild->Id; });
    // Accept takes the invitation by value, so its coroutine has its own copy even if the model's
    // list changes during the wait.
    if (invitation != _model.Invitations().end()) co_return co_await Accept(*invitation);

    const bool isOpen = guild->Type == GuildType::Open;
    // Concerns only a player who already has a guild. A master is refused whatever the type, while
    // another member is refused only where a request would be needed. That member can pick an open
    // guild, passes both checks and gets the text for changing guilds below.
    if (const auto& own = _model.Guild()) {
        const auto refuse = [this](std::string_view reasonKey) {
            _navigation->Confirm("IDS_GUILD_PROFILE_JOINGUILD_TITLE", LocalizationUtil::Localize(reasonKey),
                                 {});
        };
        // As the server would, but before he is promised anything.
        if (own->Role.roleName == RoleDefinition::GuildMaster)
            co_return refuse("IDS_GUILD_PROFILE_JOIN_ERROR_MASTER_DESC");
        if (!isOpen) co_return refuse("IDS_GUILD_PROFILE_REQUESTJOIN_ERROR_GUILDED_DESC");
    }
    if (isOpen) {
        co_await _navigation->Agreement(
            "IDS_GUILD_PROFILE_JOINGUILD_TITLE",
            _model.IsGuilded() ? "IDS_GUILD_PROFILE_CHANGEGUILD_DESC" : "IDS_GUILD_PROFILE_JOINGUILD_DESC",
            "IDS_GUILD_PROFILE_JOINGUILD_BTN");
    } else {
        co_await _navigation->Agreement("IDS_GUILD_PROFILE_REQUESTJOIN_TITLE",
                                        "IDS_GUILD_PROFILE_REQUESTJOIN_DESC",
                                        "IDS_GUILD_PROFILE_REQUESTJOIN_BTN");
    }
    // Sent after the agreement but before the server answers, so attempts that the server refuses
    // are counted too. Accepted invitations have branched off above and don't get here.
    Get<GameInteractionDi2Analytics>()->SendJoinGuildClickedEvent();
    // Only the chosen coroutine is started, because the conditional operator evaluates just one of
    // its branches.
    co_await (isOpen ? Enter(guild) : Request(guild));
}

Task<> JoinGuildController::Accept(GuildInvitationInfo invitation) {
    using Code = WebServices::AcceptGuildInviteResponse::FailureReasonCode;
    using enum GuildErrorType;
    const auto code = co_await Awaited("acceptGuildInvite", _guilds.AcceptGuildInvite(invitation));
    // The table pairs each expected failure code with its error type. The welcome depends on the
    // result, so a failed acceptance ends here.
    if (_navigation->Succeeded(code, {{Code::IsNotAuthorized, AcceptInviteGuildMaster},
                                      {Code::GuildNotFound, AcceptInviteGuildNotFound},
                                      {Code::InvitationNotFound, AcceptInviteInvitationNotFound},
                                      {Code::InvitedPlayerLimit, AcceptInviteJoinLimit},
                                      {Code::GuildIsFull, AcceptInviteFull},
                                      {Code::ConcurrentAccess, AcceptInviteConcurrent}}))
        OnJoined(*invitation.Guild);
}

Task<> JoinGuildController::Enter(std::shared_ptr<PublicGuildInfo> guild) {
    using Code = WebServices::QuitJoinGuildResponse::FailureReasonCode;
    using enum GuildErrorType;
    const auto code = co_await Awaited("quitJoinGuild", _guilds.JoinGuild(guild->Id));
    // The guild was open when Join looked at it and has closed since. It gets a popup of its own
    // and leaves before the table below, which has no entry for this code.
    if (code == Code::ClosedGuild) co_return co_await _guilds.ShowRefreshPopup(guild);
    // The refresh isn't awaited, so the player gets the error without waiting for the members to
    // load.
    if (code == Code::GuildIsFull) Forget(_guilds.RefreshMembers(guild, true));
    // Join has already refused a guild master by the local model. If the server still reports one,
    // the two disagree, hence OutOfSync.
    if (_navigation->Succeeded(code,
                               {{Code::IsGuildMaster, OutOfSync},
                                {Code::GuildNotFound, AcceptInviteGuildNotFound},
                                {Code::JoinLimit, JoinLimitReached},
                                {Code::GuildIsFull, GuildIsFull}},
                               Default))
        OnJoined(*guild);
}

Task<> JoinGuildController::Request(std::shared_ptr<PublicGuildInfo> guild) {
    using Code = WebServices::JoinGuildResponse::FailureReasonCode;
    using enum GuildErrorType;
    const auto code = co_await Awaited("sendJoinGuildRequest", _guilds.RequestJoinGuild(guild));
    // Join lets only players without a guild come this far, so AlreadyInGuild also means that the
    // local model is behind the server.
    if (_navigation->Succeeded(code, {{Code::AlreadyInGuild, OutOfSync},
                                      {Code::RequestAlreadyExists, OutOfSync},
                                      {Code::TooManyPendingRequests, GuildJoinQueueFull},
                                      {Code::GuildNotFound, AcceptInviteGuildNotFound}})) {
        // The answer may take days.
        const Handler<> offer(this, [this] { OfferNotifications(*_navigation->GetContext()); });
        // Both callbacks are the same handler, so notifications are offered whether the popup is
        // confirmed or dismissed.
        _social.Services.Navigation().ShowConfirmationPopup(
            {.TitleLocalizationKey = "IDS_GUILD_PROFILE_JOINGUILD_TITLE",
             .MessageLocalizationKey = "IDS_GUILD_PROFILE_REQUESTCONF_DESC",
             .ConfirmCallback = offer,
             .DismissCallback = offer});
    }
}

// The common end of Accept and Enter. Request doesn't come here, as its player isn't a member
// until the guild agrees.
void JoinGuildController::OnJoined(const PublicGuildInfo& guild) const {
    Get<GuildController>()->ShowWelcome("IDS_GUILD_JOINED_TITLE", guild);
}

}  // namespace Havrel

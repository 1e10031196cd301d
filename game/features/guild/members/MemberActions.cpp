/*
 * Builds the menu of what the player may do to another, and carries out what he picks. OptionsFor
 * chooses the entries from the guild record, by rank and permission. Kicking, promoting, demoting
 * and transferring go through Confirming, which asks first and then passes the command to Run.
 * Accepting a join request and inviting send their call without a question here, and translate the
 * answer's codes into errors of the guild screen. Muting also asks first, but works on the chat
 * model.
 */
#include "game/features/guild/members/MemberActions.h"

#include <fmt/format.h>

#include "data/PlayerPublicInfo.h"
#include "data/localization/LocalizationUtil.h"
#include "game/features/guild/members/PlayerPublicProfileController.h"
#include "game/services/social/ISocialNavigation.h"
#include "game/services/social/chat/ChatModel.h"
#include "game/services/social/gamer-id/IGamerIdNavigation.h"
#include "game/services/tracking/facades/GameInteractionDi2Analytics.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

ContextualMenuEntryData MemberActions::SeeProfile(Ref<PlayerInfo> player) const {
    // The handler holds its own reference to the player, as it runs long after this call has
    // returned.
    return {ContextualMenuButtonType::Profile,
            {this, [this, player] { Forget(Get<PlayerPublicProfileController>()->Open(player)); }}};
}

std::vector<ContextualMenuEntryData> MemberActions::OptionsFor(const Ref<PlayerInfo>& member) const {
    using enum ContextualMenuButtonType;
    const std::int64_t id = member->AccountId;
    if (id == _social.Services.GetAccountId()) return {};
    std::vector options{SeeProfile(member)};
    // In the chat there is nothing of his to tap.
    if (member->Chat.IsMuted)
        options.push_back({Unmute, {this, [this, member] { SetMuted(member, false); }}});
    // Children are given no office, and have made-up names.
    const bool isOfAge = member->PublicInfo().IsCoppa == false;
    if (isOfAge)
        options.push_back(
            {Report, {this, [this, member] { Get<IGamerIdNavigation>()->ShowReportGamerIdView(member); }}});

    const auto& guild = _model.Guild();
    // The rest concerns the player's own guild. For someone in another guild, or when the player
    // has none, the menu ends with what was gathered so far.
    if (!guild || !guild->GetMember(id) || !member->Membership()) return options;
    const GuildRole& role = member->Membership()->Role;
    const int ownOrder = guild->Role.roleHierarchyOrder;
    // The smaller order is the higher rank. With an own order of 1, a member at 2 is outranked,
    // but one at 1 is not.
    const bool outranks = ownOrder < role.roleHierarchyOrder;
    if (outranks && guild->HasPermission(GuildPermission::RemovePlayerFromGuild))
        options.push_back(
            {Kick, Confirming("KICK", member, nullptr, [this, id] { return _guilds.Kick(id); })});
    if (!isOfAge) return options;

    // Captures by reference because it is used only within this call. The command it makes runs
    // later and so holds the ids by value. It reads the next role's id, so that role must not be
    // null.
    const auto changeTo = [&](std::string_view topic, const GuildRole* next) {
        return Confirming(topic, member, next,
                          [this, id, roleId = next->guildRoleId] { return _guilds.ChangeRole(id, roleId); });
    };
    if (guild->HasPermission(GuildPermission::PromoteDemoteOtherGuildMembers)) {
        const GuildRole* const higher = RoleDefinition::GetPromotedRole(_model.Roles(), role);
        const GuildRole* const lower = RoleDefinition::GetDemotedRole(_model.Roles(), role);
        // Nobody can be raised above the player's own rank. With orders 0 to 3 and an own order of
        // 1, a member at 3 may go to 2 and one at 2 to 1, but for one at 1 the next is 0, which
        // fails the test.
        if (higher && higher->roleHierarchyOrder >= ownOrder)
            options.push_back({Promote, changeTo("PROMOTE", higher)});
        // Promotion needs no such check, as its own test on the higher role already limits it.
        // Here an equal could otherwise be demoted.
        if (lower && outranks) options.push_back({Demote, changeTo("DEMOTE", lower)});
    }
    // Only the permission counts here, not the rank of the two.
    if (guild->HasPermission(GuildPermission::PromoteOtherMemberToLeader))
        options.push_back({Transfer, Confirming("TRANSFER", member, nullptr,
                                                [this, id] { return _guilds.PromoteToLeader(id); })});
    return options;
}

// Returns a handler that asks, and nothing is sent before the answer. The question's text is put
// together now, while the menu is built, and the outer handler carries it along with the inner one
// that runs the command.
Handler<> MemberActions::Confirming(std::string_view topic, const Ref<PlayerInfo>& member,
                                    const GuildRole* newRole, Command command) const {
    // The topic KICK gives IDS_GUILD_CONTEXTUALMENU_POP_KICK, to which _DESC and _TITLE are added
    // for the two texts.
    const std::string key = fmt::format("IDS_GUILD_CONTEXTUALMENU_POP_{}", topic);
    std::string text = LocalizationUtil::SetLocalizationVariable(
        LocalizationUtil::Localize(key + "_DESC"), "PlayerName", _social.Players.NameOf(*member).Markup());
    // Kicking and transferring pass null, as their question names no role.
    if (newRole)
        text = LocalizationUtil::SetLocalizationVariable(text, "GuildRole", RoleDefinition::NameOf(*newRole));
    const Handler<> run(this, [this, command] { Forget(Run(command)); });
    return {this, [this, key, text, run] { _navigation->Confirm(key + "_TITLE", text, run); }};
}

Task<> MemberActions::Run(Command command) const {
    const WebOutcome outcome = co_await Awaited("guild member", command());
    _navigation->Succeeded(outcome);
}

Task<> MemberActions::AcceptJoinRequest(std::int64_t accountId) const {
    using Code = WebServices::AcceptJoinRequest::FailureReasonCode;
    using enum GuildErrorType;
    // One id is sent, so the first entry of the answer is the one that belongs to it.
    const Code code =
        (co_await Awaited("acceptJoinGuild", _guilds.AcceptJoinGuild({accountId}))).front().failureReasonCode;
    const auto guild = _model.Guild();
    // The code does not tell which guild he is in. The members are fetched again to find out: if
    // he is now among them, the request has been met and no error is shown.
    if (code == Code::AlreadyInGuild && guild) {
        co_await _guilds.RefreshMembers(guild, true);
        // Another officer was faster.
        if (guild->GetMember(accountId)) co_return;
    }
    _navigation->Succeeded(std::optional(code), {{Code::AlreadyInGuild, UserAlreadyInAnotherGuild},
                                                 {Code::GuildFull, AcceptJoinGuildFull},
                                                 {Code::RequestNotFound, AcceptJoinNotFound},
                                                 {Code::InternalError, AcceptJoinInternalError}});
    // He has joined some other guild, or no own guild was at hand to check. His request cannot be
    // accepted any more, so it is declined.
    if (code == Code::AlreadyInGuild) co_await _guilds.DeclineJoinGuild({accountId});
}

Task<> MemberActions::Invite(Ref<PlayerInfo> player) const {
    using Code = WebServices::GuildInviteEntry::FailureReasonCode;
    using enum GuildErrorType;
    const auto code = co_await Awaited("sendGuildInvite", _guilds.InviteMember(player->AccountId));
    // The confirmation appears only on success. For the codes listed, and for other failures,
    // Succeeded is false.
    if (_navigation->Succeeded(code, {{Code::PendingInvitationLimit, PlayerLimitReached},
                                      {Code::ServerSideError, OutOfSync},
                                      {Code::InvitationExistAlready, InvitationAlreadyExists}}))
        ShowInviteConfirmation(_social.Players.NameOf(*player));
}

void MemberActions::ShowInviteConfirmation(const PlayerText& name) const {
    _social.Services.Navigation().ShowConfirmationPopup(
        {.TitleText = name.Markup(),
         .MessageLocalizationKey = "IDS_GUILD_PROFILE_INVITECONF_DESC",
         .ShowClose = true});
}

void MemberActions::SetMuted(Ref<PlayerInfo> player, bool isMuted) const {
    // Runs only once the question is answered. It holds the player by reference count and the
    // direction by value, so both are still there by then.
    const auto change = [this, player, isMuted] {
        Get<GameInteractionDi2Analytics>()->SendMutePlayerEvent(isMuted ? "mute_player" : "unmute_player",
                                                                player->Alias().AsWritten());
        ChatModel& chat = _social.GetModel<ChatModel>();
        isMuted ? chat.AddToMuteList(*player) : chat.RemoveFromMuteList(*player);
    };
    const std::string key =
        isMuted ? "IDS_GUILD_CONTEXTUALMENU_POP_MUTE" : "IDS_GUILD_CONTEXTUALMENU_POP_UNMUTE";
    _navigation->Confirm(key + "_TITLE", LocalizationUtil::Localize(key + "_DESC"), {this, change});
}

}  // namespace Havrel

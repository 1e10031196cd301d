/*
 * Registers the rules for joining, leaving and managing guild membership. Checks look at request
 * bodies and throw on bad input, refusal tables give failure codes a readable message, and
 * invalidations tie three requests to the player's own guild information. AddGuildMemberRules is
 * the way in and hands the same CommandRules to each group.
 */
#include "backend/services/guilds/GuildMessages.h"
#include "backend/services/guilds/GuildValidators.h"
#include "backend/services/guilds/members/AcceptGuildInviteRequest.h"
#include "backend/services/guilds/members/AcceptJoinGuildRequest.h"
#include "backend/services/guilds/members/ChangeGuildRoleRequest.h"
#include "backend/services/guilds/members/DeclineGuildInviteRequest.h"
#include "backend/services/guilds/members/GetGuildJoinShareableLink.h"
#include "backend/services/guilds/members/JoinGuildByToken.h"
#include "backend/services/guilds/members/JoinGuildRequest.h"
#include "backend/services/guilds/members/KickGuildMemberRequest.h"
#include "backend/services/guilds/members/QuitJoinGuildRequest.h"
#include "backend/services/guilds/members/RemoveGuildMemberRequest.h"
#include "backend/services/guilds/members/SendGuildInviteByGamerId.h"
#include "backend/services/guilds/members/TransferGuildMastershipRequest.h"
#include "backend/services/guilds/profile/GetAccountGuildInfoRequest.h"
#include "backend/services/rules/CommandRules.h"

namespace OvrinNet::WebServices {
namespace {

using namespace GuildValidators;
using namespace ValidatorHelper;

// Accepts either a guild id or an exact alias, not both. Id 7 alone passes and so does alias "Red
// Foxes" alone, but the two together are refused, as is a body with neither.
void CheckOneGuildNamed(const QuitJoinGuildBody& body) {
    // An absent alias is read as empty, so the tests below need not tell the two apart.
    const std::string& alias = OrEmpty(body.exactGuildAlias);
    if (body.guildId) {
        Require(alias.empty(),
                "One and only one of these 2 parameters must be provided. guildId : {}, exactGuildAlias : "
                "\"{}\".",
                *body.guildId, alias);
        // Reached only without an alias text. An id that is set to 0 still fails here, because ids
        // must be greater than 0.
        IsGuildIdValid(*body.guildId);
    } else if (alias.empty()) {
        throw InvalidDataException(GuildMessages::NoGuildNamed);
    }
    // Looks at whether the alias is set, not at whether it has text. Id 7 with an alias set to ""
    // gets past the tests above and is refused here as empty.
    if (body.exactGuildAlias) IsAliasValid(alias);
}

// Ties each request body to its check. Bodies that share member names can share one generic
// lambda.
void AddMemberChecks(CommandRules& rules) {
    // Serves both accepting and declining, whose bodies name the sender and the guild alike. It
    // holds rules by reference and asks for the own account id on each run rather than at
    // registration, so rules must still be alive whenever the check runs.
    const auto checkInvitation = [&rules](const auto& body) {
        IsAccountIdValid(body.accountIdSender, rules.OwnAccountId());
        IsGuildIdValid(body.guildId);
    };
    rules.Check<AcceptGuildInviteBody>(checkInvitation);
    rules.Check<DeclineGuildInviteBody>(checkInvitation);
    rules.Check<SendGuildInviteByGamerIdBody>([](const auto& body) { IsGamerIdValid(body.gamerId); });
    rules.Check<JoinGuildBody>([](const auto& body) { IsGuildIdValid(body.guildId); });
    // Only an empty token is refused here; its content is not looked at.
    rules.Check<JoinGuildByTokenBody>(
        [](const auto& body) { Require(!body.token.empty(), "Invalid guild Id token."); });
    rules.Check<QuitJoinGuildBody>(CheckOneGuildNamed);
    rules.CheckAccountId<TransferGuildMastershipBody>();
}

// Gives the failure codes of the member commands their messages.
void AddMemberRefusals(CommandRules& rules) {
    // No sentences are supplied for these four, in contrast to the tables below.
    rules.RefusalsByName<AcceptGuildInviteResponse, SendGuildInviteByGamerIdResponse, QuitJoinGuildResponse,
                         ChangeGuildRoleResponse>();

    using Join = JoinGuildResponse::FailureReasonCode;
    rules.Refusals<JoinGuildResponse>({
        {Join::AlreadyInGuild, "The caller is already in a guild."},
        {Join::TooManyPendingRequests,
         "The requested guild has too many pending join requests and cannot receive any more."},
        {Join::GuildNotFound, "A guild with the given Id does not exist."},
        {Join::RequestAlreadyExists, "The player has already sent a join request to this guild."},
        {Join::Banned, "The player is banned from this guild."},
    });
    using Transfer = TransferGuildMastershipResponse::FailureReasonCode;
    rules.Refusals<TransferGuildMastershipResponse>({
        {Transfer::PlayerNotInGuild, "The account is not in the caller's guild."},
        {Transfer::IsNotAuthorized, GuildMessages::NotAuthorized},
        {Transfer::IsCallerAccountId, "The input account Id is the same as this caller's."},
    });
    rules.Refusals<DeclineGuildInviteResponse>(
        {{DeclineGuildInviteResponse::FailureReasonCode::InvitationNotFound, "Invitation not found."}});
    rules.Refusals<GuildJoinShareableLinkResponse>(
        {{GuildJoinShareableLinkResponse::FailureReasonCode::CallerNotInAGuild, "Caller is not in a guild"}});
    rules.Refusals<KickGuildMemberResponse>(
        {{KickGuildMemberResponse::FailureReasonCode::IsNotAuthorized, GuildMessages::NotAuthorized}});
    // Has a wording of its own that speaks of removing players, where kicking uses the shared
    // NotAuthorized text.
    rules.Refusals<RemoveGuildMemberResponse>(
        {{RemoveGuildMemberResponse::FailureReasonCode::IsNotAuthorized,
          "The caller does not have the permission to remove players from the guild."}});
}

}  // namespace

// Call this once per CommandRules to register the whole group.
void AddGuildMemberRules(CommandRules& rules) {
    AddMemberChecks(rules);
    AddMemberRefusals(rules);
    // Accepting an invitation changes the player's guild, but the body holds only the guild's id
    // and the response only a failure code. Alias and icon are in neither, so the own guild
    // information is invalidated rather than patched as it is after CreateGuildRequest.
    rules.Invalidates<AcceptGuildInviteRequest, AccountGuildInfoResponse>();
    rules.Invalidates<QuitJoinGuildRequest, AccountGuildInfoResponse>();
    // Names only the two types; the separate outcomes in guildJoinRequests set no condition here.
    rules.Invalidates<AcceptJoinGuildRequest, AccountGuildInfoResponse>();
}

}  // namespace OvrinNet::WebServices

/*
 * Serves guilds as a whole: browsing and profiles, founding, editing, deleting, chat tokens and
 * the price of an edit. Guilds are looked up afresh for each request, and edits go straight into
 * the record that the lookup returns. A text that IsRefused matches is stored all the same; the
 * handlers that show it decide what becomes of it. Payment is a game command of its own, apart
 * from the web requests that found or rename a guild.
 */
#include <algorithm>
#include <ranges>

#include "backend/services/guilds/GuildValidators.h"
#include "backend/services/guilds/members/GetGuildRolesRequest.h"
#include "backend/services/guilds/profile/BrowseRandomGuildRequest.h"
#include "backend/services/guilds/profile/CreateGuildRequest.h"
#include "backend/services/guilds/profile/DeleteGuildRequest.h"
#include "backend/services/guilds/profile/EditGuildRequest.h"
#include "backend/services/guilds/profile/EditGuildSettingRequest.h"
#include "backend/services/guilds/profile/GetAccountGuildInfoRequest.h"
#include "backend/services/guilds/profile/GetGuildChangeState.h"
#include "backend/services/guilds/profile/GetGuildChatChannelRequest.h"
#include "backend/services/guilds/profile/GetGuildLoopToken.h"
#include "backend/services/guilds/profile/GetGuildProfileRequest.h"
#include "backend/services/guilds/profile/ReportGuildRequest.h"
#include "data/GuildEditCreateRequest.h"
#include "data/GuildEditCreateResponse.h"
#include "data/SocialConfig.h"
#include "data/database/IDatabaseService.h"
#include "stand-in/chat/Chat.h"
#include "stand-in/game/Wallet.h"
#include "stand-in/social/Guild.h"
#include "stand-in/social/Residents.h"
#include "stand-in/social/Social.h"
#include "stand-in/world/Commands.h"
#include "stand-in/world/Refusal.h"
#include "support/random/Shuffle.h"
#include "support/text/LetterCase.h"

namespace StandIn {
namespace {

using namespace WebServices;

constexpr std::size_t MostSuggestions = 20;

/// The moderation refuses a text with this word, and nothing else.
bool IsRefused(std::string_view text) { return ContainsIgnoreCase(text, "refused"); }

bool Passes(void (*check)(std::string_view), std::string_view text) {
    // The validators report a bad text by throwing, and this turns that into a bool. Exceptions of
    // other types pass through.
    try {
        check(text);
        return true;
    } catch (const InvalidDataException&) {
        return false;
    }
}

void Browse(Call& call, const BrowseRandomGuildBody&, BrowseRandomGuildResponse& response) {
    // Comes before the guilds are listed, so that the list reflects whatever it changes among
    // them.
    SettleResidents(call);
    std::vector<Guild*> guilds = AllGuilds(call);
    // Takes entries from the local list only; the guilds themselves stay. Full guilds and those
    // that aren't open can still be suggested.
    std::erase_if(guilds,
                  [&](Guild* guild) { return guild->FindMember(call.AccountId) || IsRefused(guild->Alias); });
    // Shuffling before the cut makes the suggestions a random choice: of 50 guilds some 20 are
    // returned, of 8 all 8.
    Shuffle(guilds, call.Chance());
    for (const Guild* const guild : guilds | std::views::take(MostSuggestions))
        response.guilds.push_back(
            {guild->Id, guild->Alias, guild->IconId, static_cast<int>(guild->Members.size()), guild->Type});
}

void GetAccountInfo(Call& call, const AccountGuildInfoBody&, AccountGuildInfoResponse& response) {
    // One pass serves three lists. Invitations to the caller and requests that he sent can sit in
    // any guild, while the requests he may decide on come from his own, because Allows is false
    // for outsiders.
    for (Guild* const guild : AllGuilds(call)) {
        for (const Guild::Offer& offer : guild->Invitations) {
            if (offer.AccountId == call.AccountId)
                response.guildInvitations.push_back(
                    {guild->Id, guild->Alias, guild->IconId, offer.Sender, offer.ExpiresAt(), offer.MadeAt});
        }
        for (const Guild::Offer& offer : guild->Requests) {
            if (offer.AccountId == call.AccountId)
                response.guildJoinRequestSent.push_back(
                    {offer.ExpiresAt(), offer.MadeAt, guild->Id, guild->Alias, guild->IconId});
            if (guild->Allows(call.AccountId, GuildPermission::AcceptRefuseGuildJoinRequests))
                response.guildJoinRequests.push_back({offer.ExpiresAt(), offer.MadeAt, offer.AccountId});
        }
        // An account is in one guild at most, so this doesn't overwrite an earlier match.
        if (const Guild::Member* const member = guild->FindMember(call.AccountId)) {
            response.guildId = guild->Id;
            response.guildInfo = {member->RoleId == Guild::MasterRole, guild->Alias, guild->IconId,
                                  member->RoleId};
        }
    }
}

void GetGuildProfile(Call& call, const GuildProfileBody& body, GuildProfileResponse& response) {
    using enum AliasInformation::AliasPendingStatus;
    const Guild* const guild =
        body.guildId ? FindGuild(call, *body.guildId) : FindGuild(call, body.guildAlias.value_or(""));
    // For an unknown guild the response stays as it was passed in.
    if (!guild) return;
    // A refused description is blanked, while a refused alias is still sent and only marked by its
    // status.
    response = {.guildId = guild->Id,
                .type = guild->Type,
                .isJoinRequestPending =
                    std::ranges::count(guild->Requests, call.AccountId, &Guild::Offer::AccountId) > 0,
                .guildAlias = guild->Alias,
                .guildDescription = IsRefused(guild->Description) ? "" : guild->Description,
                .guildIconId = guild->IconId,
                .aliasInformation =
                    AliasInformation{IsRefused(guild->Alias) ? Refused : Validated, guild->RenamesLeft},
                .creationDateTimeInMillis = guild->CreatedAt,
                .guildLocationCode = guild->Location};
    // The master is kept out of membersAccountIds but does appear in the list of roles, which
    // covers everyone.
    for (const auto& [accountId, roleId] : guild->Members) {
        if (roleId == Guild::MasterRole) {
            response.guildMasterAccountId = accountId;
        } else {
            response.membersAccountIds.push_back(accountId);
        }
        response.accountIdGuildRoleIds.push_back({accountId, roleId});
    }
}

void Create(Call& call, const CreateGuildBody& body, CreateGuildResponse& response) {
    using enum CreateGuildResponse::FailureReasonCode;
    auto& code = response.failureReasonCode;
    // The checks don't stop at the first failure, and later ones overwrite the code. A bad alias
    // from someone who is already in a guild is answered with PlayerAlreadyInAGuild.
    if (!Passes(GuildValidators::IsAliasValid, body.guildAlias)) code = AliasContainsUnallowedCharacter;
    if (!Passes(GuildValidators::IsDescriptionValid, body.guildDescription))
        code = DescriptionContainsUnallowedCharacter;
    if (FindGuild(call, body.guildAlias)) code = GuildAliasAlreadyExist;
    if (GuildOf(call, call.AccountId)) code = PlayerAlreadyInAGuild;
    if (code != None) return;
    // FoundGuild fills in the id, the time and the master; RenamesLeft keeps its default of 3.
    response.guildId = FoundGuild(call, call.AccountId,
                                  {.Alias = body.guildAlias,
                                   .Description = body.guildDescription,
                                   .IconId = body.guildIconId,
                                   .Location = body.guildLocationCode.value_or(""),
                                   .Type = body.type.value_or(GuildType::Open)})
                           .Id;
}

void Edit(Call& call, const EditGuildBody& body, EditGuildResponse& response) {
    using enum EditGuildResponse::FailureReasonCode;
    auto& code = response.failureReasonCode;
    Guild* const guild = FindGuild(call, body.guildId);
    // The request may name any guild, so the permission is tested in that one and not in the
    // caller's own.
    if (!guild || !guild->Allows(call.AccountId, GuildPermission::UpdateGuildBasicInformation)) {
        code = IsNotAuthorized;
        return;
    }
    // Compared exactly, unlike the search for a namesake: going from Wolves to wolves is a rename.
    const bool isRename = body.guildAlias != guild->Alias;
    if (!Passes(GuildValidators::IsAliasValid, body.guildAlias)) code = AliasUnallowedCharacter;
    if (!Passes(GuildValidators::IsDescriptionValid, body.guildDescription))
        code = DescriptionUnallowedCharacter;
    // The search ignores case and so can find this very guild, which must not block an edit that
    // keeps the alias or changes only its case.
    if (const Guild* const namesake = FindGuild(call, body.guildAlias); namesake && namesake != guild)
        code = AliasAlreadyExists;
    if (isRename && guild->RenamesLeft < 1) code = NoUpdateRemaining;
    if (code != None) return;

    // A refused alias is stored below but costs no rename: with 2 left, 2 remain, where another
    // new alias leaves 1.
    if (isRename && !IsRefused(body.guildAlias)) --guild->RenamesLeft;
    guild->Alias = body.guildAlias;
    guild->Description = body.guildDescription;
    guild->IconId = body.guildIconId;
    guild->Location = body.guildLocationCode.value_or("");
}

void EditSetting(Call& call, const EditGuildSettingBody& body, EditGuildSettingResponse& response) {
    Guild* const guild = FindGuild(call, body.guildId);
    if (guild && guild->Allows(call.AccountId, GuildPermission::EditGuildSettings)) {
        // Pending invitations and requests stay as they are when the type changes.
        guild->Type = body.type;
    } else {
        response.failureReasonCode = EditGuildSettingResponse::FailureReasonCode::IsNotAuthorized;
    }
}

void GetGuildTextState(Call& call, const GetGuildChangeStateBody&, GetGuildChangeStateResponse& response) {
    using enum GetGuildChangeStateResponse::State;
    // The alias comes first, then the description. Without a guild the response stays as it was
    // passed in.
    if (const Guild* const guild = GuildOf(call, call.AccountId))
        response = {IsRefused(guild->Alias) ? Refused : Validated,
                    IsRefused(guild->Description) ? Refused : Validated};
}

void Delete(Call& call, const DeleteGuildBody& body, DeleteGuildResponse& response) {
    Guild* const guild = FindGuild(call, body.guildId);
    if (!guild || !guild->Allows(call.AccountId, GuildPermission::DeleteGuild)) {
        response.failureReasonCode = DeleteGuildResponse::FailureReasonCode::IsNotAuthorized;
        return;
    }
    // Everyone loses access to the channel, but the caller isn't told of what he did himself.
    for (const Guild::Member& member : guild->Members) {
        RevokeChatAccess(call, member.AccountId, guild->Channel());
        if (member.AccountId != call.AccountId) NotifyOfGuild(call, *guild, member.AccountId, 3);
    }
    // Comes last, because the loop still reads the record. The key must be the text that
    // FoundGuild stored it under. Pending offers are part of the guild and go with it.
    call.Remove<Guild>(Call::Everybody, std::to_string(guild->Id));
}

void GetChatChannel(Call& call, const GetGuildChatChannelBody&, GetGuildChatChannelResponse& response) {
    const Guild* const guild = GuildOf(call, call.AccountId);
    if (!guild) {
        response.failureReasonCode = GetGuildChatChannelResponse::FailureReasonCode::NotInAGuild;
        return;
    }
    // The channel name must be the one that Remove and Delete revoke access to, so it is taken
    // from Channel as it is there.
    const ChatToken token = IssueChatToken(call, guild->Channel());
    response.ChannelInfo = {token.Id, token.AccessKey, token.CanWrite, ToUnixTimestamp(token.Expiry)};
}

void ReportGuild(Call& call, const ReportGuildBody& body, ReportGuildResponse& response) {
    // The outcome depends only on whether the guild exists.
    if (!FindGuild(call, body.offenderGuildId))
        response.failureReasonCode = ReportGuildResponse::FailureReasonCode::ErrorReporting;
}

void PayGuildEdit(Call& call, const GuildEditCreateRequest& request, GuildEditCreateResponse& response) {
    const auto config = call.Design().GetConfig<SocialConfig>();
    // The Create flag picks both the resource and the price. Without a configured resource nothing
    // is spent, and a missing cost counts as 0.
    const auto& resource = request.Create ? config->GuildCreationResource : config->GuildRenameResource;
    const int cost = (request.Create ? config->GuildCreationCost : config->GuildRenameCost).value_or(0);
    if (resource) Wallet(call, response).Spend(resource->Uid, cost);
}

}  // namespace

void AddGuildCommands(Commands& commands) {
    commands.Web.Add<BrowseRandomGuildRequest>(Browse);
    commands.Web.Add<GetAccountGuildInfoRequest>(GetAccountInfo);
    commands.Web.Add<GetGuildProfileRequest>(GetGuildProfile);
    commands.Web.Add<CreateGuildRequest>(Create);
    commands.Web.Add<EditGuildRequest>(Edit);
    commands.Web.Add<EditGuildSettingRequest>(EditSetting);
    commands.Web.Add<GetGuildChangeState>(GetGuildTextState);
    commands.Web.Add<DeleteGuildRequest>(Delete);
    commands.Web.Add<GetGuildChatChannelRequest>(GetChatChannel);
    commands.Web.Add<ReportGuildRequest>(ReportGuild);
    // Hands out the same list that Allows consults, so the roles a client sees match the
    // permissions applied here.
    commands.Web.Add<GetGuildRolesRequest>(
        [](Call&, const auto&, auto& response) { response.collectionData = GuildRoles(); });
    // No guild has a live session here.
    commands.Web.Add<GetGuildLoopToken>([](Call&, const auto&, auto& response) {
        response.failureReasonCode = GetGuildLoopTokenResponse::FailureReasonCode::NoServerAvailable;
    });
    commands.Add(PayGuildEdit);
}

}  // namespace StandIn

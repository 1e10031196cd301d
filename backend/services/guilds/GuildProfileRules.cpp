/*
 * Registers the rules for creating, editing, deleting, leaving, viewing and reporting a guild, and
 * for its chat channel and loop token. Checks run on request bodies and on two of the responses,
 * refusal tables turn failure codes into messages, and observers carry the effect of the player's
 * own actions into AccountGuildInfoResponse. AddGuildProfileRules registers the three groups on
 * one CommandRules.
 */
#include "backend/services/guilds/GuildMessages.h"
#include "backend/services/guilds/GuildValidators.h"
#include "backend/services/guilds/profile/CreateGuildRequest.h"
#include "backend/services/guilds/profile/DeleteGuildRequest.h"
#include "backend/services/guilds/profile/EditGuildRequest.h"
#include "backend/services/guilds/profile/GetAccountGuildInfoRequest.h"
#include "backend/services/guilds/profile/GetGuildChatChannelRequest.h"
#include "backend/services/guilds/profile/GetGuildLoopToken.h"
#include "backend/services/guilds/profile/GetGuildProfileRequest.h"
#include "backend/services/guilds/profile/QuitGuildRequest.h"
#include "backend/services/guilds/profile/ReportGuildRequest.h"
#include "backend/services/rules/CommandRules.h"

namespace OvrinNet::WebServices {
namespace {

using namespace GuildValidators;

// Works on any body with these three members, which lets creating and editing a guild share it.
// The first check that fails throws, so a bad alias hides a bad description.
void CheckLooks(const auto& body) {
    IsAliasValid(body.guildAlias);
    IsDescriptionValid(body.guildDescription);
    IsIconIdValid(body.guildIconId);
}

void AddProfileChecks(CommandRules& rules) {
    rules.Check<CreateGuildBody>([](const CreateGuildBody& body) {
        CheckLooks(body);
        // An absent location code becomes "", which IsLocationCodeValid accepts, so the code may
        // be left out.
        IsLocationCodeValid(OrEmpty(body.guildLocationCode));
    });
    rules.Check<EditGuildBody>([](const EditGuildBody& body) {
        IsGuildIdValid(body.guildId);
        CheckLooks(body);
    });
    rules.Check<DeleteGuildBody>([](const DeleteGuildBody& body) { IsGuildIdValid(body.guildId); });
    rules.Check<GuildProfileBody>([](const GuildProfileBody& body) {
        // An id of 0 counts as missing, just as an empty alias does. Unlike the check for
        // QuitJoinGuildBody, this one lets id and alias come together.
        if (body.guildId.value_or(0) == 0 && OrEmpty(body.guildAlias).empty())
            throw InvalidDataException(GuildMessages::NoGuildNamed);
        // Tests the id whenever it is set, even if an alias is there too: id 0 with alias "Red
        // Foxes" passes the test above and is refused here.
        if (body.guildId) IsGuildIdValid(*body.guildId);
        if (body.guildAlias) IsAliasValid(*body.guildAlias);
    });
}

// Decides from the content, not from a failure code, whether a guild was found. There must be an
// id and, besides it, either aliasInformation or a non-empty alias.
void CheckProfile(const GuildProfileResponse& profile) {
    if (profile.guildId && (profile.aliasInformation || !profile.guildAlias.empty())) return;
    // Without an id in the response the message shows -1, which no valid guild has.
    throw HttpResponseException(typeid(profile), fmt::format("The guild with the id : {}, doesn't exist.",
                                                             profile.guildId.value_or(-1)));
}

// Tests the two known reasons before the missing channel, so that the caller gets the most precise
// message.
void CheckChatChannel(const GetGuildChatChannelResponse& response) {
    using enum GetGuildChatChannelResponse::FailureReasonCode;
    // Always throws, so none of the tests below needs a return after it.
    const auto refuse = [&](const char* message) { throw HttpResponseException(typeid(response), message); };
    if (response.failureReasonCode == NotInAGuild) refuse("User is not currently in a guild.");
    if (response.failureReasonCode == InvalidPermission)
        refuse("User does not have the rights to access this guild's chat channel.");
    // Catches every other outcome, including a response that names no reason but brings no channel
    // either. Past this line ChannelInfo is set.
    if (!response.ChannelInfo) refuse("An error occured trying to retrieve channel information.");
}

// Gives the responses their refusals. The profile and the chat channel have functions of their
// own, because they must also look at the data and not just at a code.
void AddProfileRefusals(CommandRules& rules) {
    rules.RefusalsByName<CreateGuildResponse, EditGuildResponse, QuitGuildResponse>();
    rules.Check<GuildProfileResponse>(CheckProfile);
    rules.Check<GetGuildChatChannelResponse>(CheckChatChannel);

    using Delete = DeleteGuildResponse::FailureReasonCode;
    rules.Refusals<DeleteGuildResponse>({
        {Delete::IsNotAuthorized, GuildMessages::NotAuthorized},
        {Delete::IsNotInGuild, GuildMessages::NotInGuild},
    });
    using Report = ReportGuildResponse::FailureReasonCode;
    rules.Refusals<ReportGuildResponse>({
        {Report::ErrorReporting,
         "No guild found or the reported alias / description has already been changed."},
        {Report::PartiallyOutOfDate, "The Alias or (exclusively) the Description is out of date."},
    });
    using Loop = GetGuildLoopTokenResponse::FailureReasonCode;
    rules.Refusals<GetGuildLoopTokenResponse>({
        {Loop::NotInGuild, GuildMessages::NotInGuild},
        {Loop::NoServerAvailable, "No game servers are available."},
        {Loop::InternalError, "An internal error has occurred in the server."},
    });
}

// Keeps the player's own guild information in step with what he does, from data already at hand.
void AddProfileObservers(CommandRules& rules) {
    using Own = AccountGuildInfoResponse;
    // The new id is known only from the response, while alias and icon come from the body that was
    // sent. The whole guildInfo is replaced, with the creator as guild master.
    rules.Updates<CreateGuildRequest, Own>([](Own& own, const auto& body, const auto& response) {
        own.guildId = response.guildId;
        own.guildInfo = {
            .isGuildMaster = true, .guildAlias = body.guildAlias, .guildIconId = body.guildIconId};
        return true;
    });
    rules.Updates<EditGuildRequest, Own>([](Own& own, const auto& body) {
        own.guildId = body.guildId;
        // Existing information is kept, so isGuildMaster survives an edit. If there is none, a
        // fresh one is made first, since writing through an empty optional is undefined behaviour.
        if (!own.guildInfo) own.guildInfo.emplace();
        own.guildInfo->guildAlias = body.guildAlias;
        own.guildInfo->guildIconId = body.guildIconId;
        return true;
    });
    // Quitting and deleting both leave the player without a guild, so they share this. Id and
    // information are cleared together, lest one outlive the other.
    const auto leave = [](Own& own, const auto&) {
        own.guildId.reset();
        own.guildInfo.reset();
        return true;
    };
    rules.Updates<QuitGuildRequest, Own>(leave);
    rules.Updates<DeleteGuildRequest, Own>(leave);
}

}  // namespace

// The order of the groups does not show in the rules themselves, as each group registers a
// different kind.
void AddGuildProfileRules(CommandRules& rules) {
    AddProfileChecks(rules);
    AddProfileRefusals(rules);
    AddProfileObservers(rules);
}

}  // namespace OvrinNet::WebServices

/*
 * Finds guilds by name, by id or as suggestions, and deals with their storages and with reports
 * about them. Lookups first try the model's cache, which counts only while _recentProfiles still
 * holds the id; otherwise FetchProfile asks the server and renews both. RefreshMembers goes
 * through FetchProfile too, handing in the guild it wants filled.
 */
#include "game/services/social/guild/GuildManager.h"

#include <fmt/format.h>

#include "backend/services/guilds/GuildValidators.h"
#include "backend/services/guilds/profile/BrowseRandomGuildRequest.h"
#include "data/logging/HvLogger.h"
#include "game/services/social/ISocialNavigation.h"
#include "game/services/social/SocialManager.h"

namespace Havrel {
namespace {

/// Among the answers. No guild has this id.
constexpr std::int64_t Suggestions = 0;

// The validator objects by throwing InvalidDataException, so returning at all means that the name
// will do.
bool MayBeAGuildsName(const std::string& alias) {
    try {
        WebServices::GuildValidators::IsAliasValid(alias);
        return true;
    } catch (const InvalidDataException&) {
        return false;
    }
}

}  // namespace

Task<std::shared_ptr<PublicGuildInfo>> GuildManager::FindGuild(std::string alias) {
    HvLogger::LogHvInfo("FindGuild " + alias);
    // Recent answers are kept by id, so the cache has to turn the name into a guild first.
    if (auto cached = _model.Cache.TryGetGuild(alias); cached && _recentProfiles.Contains(cached->Id))
        return FromResult(std::move(cached));
    return FetchProfile({.guildAlias = std::move(alias)}, nullptr);
}

Task<std::shared_ptr<PublicGuildInfo>> GuildManager::FindGuild(std::int64_t guildId) {
    HvLogger::LogHvInfo(fmt::format("FindGuild {}", guildId));
    if (_recentProfiles.Contains(guildId)) {
        if (auto cached = _model.Cache.TryGetGuild(guildId)) return FromResult(std::move(cached));
    }
    return FetchProfile({.guildId = guildId}, nullptr);
}

Task<std::shared_ptr<PublicGuildInfo>> GuildManager::FetchProfile(WebServices::GuildProfileBody body,
                                                                  std::shared_ptr<PublicGuildInfo> known) {
    // The body is copied, not moved, because its alias is needed again if the request fails.
    WebServices::GetGuildProfileRequest request(body);
    co_await request.SendAsync();
    if (request.IsError()) {
        // A name that no guild could bear has no results, whatever kind of error came back, so he
        // isn't told of a bad connection.
        const bool hasNone = OutcomeOf(request) == WebOutcome::Refused ||
                             (body.guildAlias && !MayBeAGuildsName(*body.guildAlias));
        _social.Services.Navigation().ShowFloatingNotification(
            hasNone ? "IDS_GUILD_SEARCH_NORESULTS_DESC" : "IDS_GUILD_EDITGUILD_ERROR_CONNECT_DESC");
    }
    // Gives back what the caller had: null for a search, the unchanged guild for RefreshMembers.
    if (!request.Continue()) co_return known;

    const WebServices::GuildProfileResponse& profile = *request.Payload->data;
    const auto cached = _model.Cache.TryGetGuild(*profile.guildId);
    // The caller's object comes before the cached one, since he goes on using it; a new one is
    // made only if there is neither.
    auto guild = known ? std::move(known) : cached;
    if (!guild) guild = std::make_shared<PublicGuildInfo>(_social.Players, *profile.guildId);
    // Searches are answered with the one that was there first.
    if (cached && cached != guild) cached->SetInfo(profile, _model.Roles());
    guild->SetInfo(profile, _model.Roles());
    _model.Cache.AddGuild(guild);
    _recentProfiles.Add(guild->Id);

    const bool isKnownAsHis = _model.IsGuilded() && _model.Guild()->Id == guild->Id;
    // The profile lists the player though the model doesn't have him in this guild, as when a
    // request was accepted meanwhile. His own guild is then fetched before the result is returned.
    if (!isKnownAsHis && guild->GetMember(_social.Services.GetAccountId()))
        co_await GetCurrentGuild({.IsForced = true});
    co_return guild;
}

Task<std::optional<GuildList>> GuildManager::BrowseRandomGuilds(bool forceRefresh) {
    HvLogger::LogHvInfo("BrowseRandomGuilds");
    // The whole list shares one entry among the recent answers, under Suggestions.
    if (!forceRefresh && _recentProfiles.Contains(Suggestions)) co_return _model.Cache.GetRandomGuildCache();

    WebServices::BrowseRandomGuildRequest request;
    co_await request.SendAsync();
    if (!request.Continue()) co_return std::nullopt;
    GuildList guilds;
    for (const WebServices::RandomGuild& listed : request.Payload->data->guilds) {
        // The list brings no members, and the guilds aren't noted as recent one by one, so opening
        // one still fetches its profile unless that came lately.
        const auto& guild = guilds.emplace_back(std::make_shared<PublicGuildInfo>(
            _social.Players, listed.guildId, listed.guildAlias, listed.guildIconId));
        guild->Type = listed.type;
        guild->ListedMemberCount = listed.nbrMembers;
    }
    _model.Cache.RefreshRandomGuildCache(guilds);
    _recentProfiles.Add(Suggestions);
    co_return guilds;
}

Task<std::vector<WebServices::GuildOnlineCollectionData>> GuildManager::GetGuildOnlineStorages(
    std::vector<std::int64_t> guildIds, std::vector<std::string> keys) {
    HvLogger::LogHvInfo("GetGuildOnlineStorages");
    std::vector<WebServices::GuildOnlineCollectionData> storages;
    // Without guilds or keys there is nothing to ask for, and the result is empty as after a
    // failure.
    if (guildIds.empty() || keys.empty()) co_return storages;
    WebServices::GetGuildOnlineStorages request({std::move(guildIds), std::move(keys)});
    co_await request.SendAsync();
    if (request.Continue()) storages = std::move(request.Payload->data->collectionData);
    co_return storages;
}

Task<ReportOutcome> GuildManager::ReportGuild(WebServices::ReportGuildBody report) {
    if (!_model.Cache.Reports.Admit(_social.Services.GetCurrentNetworkDateTime()))
        co_return ReportOutcome::Dropped;
    // Noted before anything is sent, so the guild stays marked as reported even if the request
    // fails.
    _model.Cache.AddRecentlyReportedGuild(report.offenderGuildId);
    // An empty text is taken out, so that the field counts as not given.
    if (report.additionnalInformation == "") report.additionnalInformation.reset();
    // With neither a name nor a description to report, nothing is sent, and the player gets the
    // same outcome as for an accepted report.
    if (report.guildAlias.value_or("").empty() && report.guildDescription.value_or("").empty())
        co_return ReportOutcome::Accepted;

    WebServices::ReportGuildRequest request(std::move(report));
    co_await request.SendAsync();
    co_return ReportOutcomeOf(request);
}

}  // namespace Havrel

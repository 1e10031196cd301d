/*
 * Refills and lists the suggested guilds, and finds a guild by its alias among those added with
 * `AddGuild`.
 */
#include "game/services/social/guild/GuildCache.h"

#include "support/text/LetterCase.h"

namespace Havrel {

GuildList GuildCache::GetRandomGuildCache() const {
    GuildList guilds;
    for (const auto& entry : _randomGuildCache.GetEntries())
        guilds.push_back(entry.Stored);
    return guilds;
}

void GuildCache::RefreshRandomGuildCache(const GuildList& guilds) {
    // A new cache instead of more entries, so that earlier suggestions don't mix with the latest.
    _randomGuildCache = Guilds(MaximumCacheSize);
    for (const auto& guild : guilds)
        AddRandomGuild(guild);
}

std::shared_ptr<PublicGuildInfo> GuildCache::TryGetGuild(std::string_view alias) {
    // The cache is keyed by id, so an alias takes a search through the entries.
    const auto* const found = _guildCache.FindEntry(
        [&](const auto& guild) { return EqualsIgnoreCase(guild->Alias().AsWritten(), alias); });
    return found ? found->Stored : nullptr;
}

}  // namespace Havrel

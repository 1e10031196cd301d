/*
 * Holds guilds by id in two caches that know nothing of each other: one for suggestions, replaced
 * as a whole at each refresh, and one filled guild by guild. What is in one isn't found by the
 * getters of the other. The guilds are shared, so one that a caller still holds outlives its place
 * in a cache.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <set>
#include <string_view>

#include "game/services/social/common/ReportWindow.h"
#include "game/services/social/common/SmartCache.h"
#include "game/services/social/guild/PublicGuildInfo.h"

namespace Havrel {

/// The other guilds that the player has come across in this run.
class GuildCache {
public:
    // Given to each of the two caches, not to both together.
    static constexpr std::size_t MaximumCacheSize = 100;

    /// Of the latest suggestions.
    GuildList GetRandomGuildCache() const;
    void RefreshRandomGuildCache(const GuildList& guilds);
    // The guild must not be null, since its id is the key.
    void AddRandomGuild(const std::shared_ptr<PublicGuildInfo>& guild) {
        _randomGuildCache.Add(guild->Id, guild);
    }
    // These give null when it isn't there.
    std::shared_ptr<PublicGuildInfo> GetPublicGuild(std::int64_t guildId) {
        // Looks among the suggestions only; `TryGetGuild` looks among the others.
        return OrNull(_randomGuildCache.TryGetValue(guildId));
    }

    std::shared_ptr<PublicGuildInfo> TryGetGuild(std::int64_t guildId) {
        return OrNull(_guildCache.TryGetValue(guildId));
    }
    /// The case doesn't count.
    std::shared_ptr<PublicGuildInfo> TryGetGuild(std::string_view alias);
    void AddGuild(const std::shared_ptr<PublicGuildInfo>& guild) { _guildCache.Add(guild->Id, guild); }

    void AddRecentlyReportedGuild(std::int64_t guildId) { _recentReportedGuilds.insert(guildId); }
    bool IsRecentlyReportedGuild(std::int64_t guildId) const {
        return _recentReportedGuilds.contains(guildId);
    }

    ReportWindow Reports;

private:
    using Guilds = SmartCache<std::int64_t, std::shared_ptr<PublicGuildInfo>>;

    // Copies the shared pointer out of the cache, so the caller keeps the guild alive and holds no
    // address inside a cache that may change.
    static std::shared_ptr<PublicGuildInfo> OrNull(const std::shared_ptr<PublicGuildInfo>* found) {
        return found ? *found : nullptr;
    }

    Guilds _randomGuildCache{MaximumCacheSize};
    Guilds _guildCache{MaximumCacheSize};
    // Ids are only added here, so a reported guild stays marked as long as this object lives.
    std::set<std::int64_t> _recentReportedGuilds;
};

}  // namespace Havrel

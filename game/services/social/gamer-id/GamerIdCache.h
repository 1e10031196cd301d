#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <utility>

#include "game/services/social/common/ReportWindow.h"
#include "game/services/social/common/SmartCache.h"
#include "game/services/social/players/PublicGamerInfo.h"

namespace Havrel {

/// The names of other players that have come in this run, and those that this player has reported.
class GamerIdCache {
public:
    static constexpr std::size_t MaximumCacheSize = 500;

    /// Null when it isn't known.
    std::shared_ptr<PublicGamerInfo> TryGetGamerId(std::int64_t accountId) {
        const auto* const found = _gamerIdCache.TryGetValue(accountId);
        return found ? *found : nullptr;
    }

    /// The case counts.
    std::optional<std::int64_t> TryGetAccountId(std::string_view gamerId) {
        const auto* const found =
            _gamerIdCache.FindEntry([&](const auto& info) { return info->GamerId().AsWritten() == gamerId; });
        return found ? std::optional(found->Id) : std::nullopt;
    }

    /// A record that is there already is changed in place: the player's record shares it.
    std::shared_ptr<PublicGamerInfo> Update(std::int64_t accountId, std::string gamerId,
                                            std::int64_t iconId) {
        auto info = TryGetGamerId(accountId);
        if (!info) _gamerIdCache.Add(accountId, info = std::make_shared<PublicGamerInfo>());
        info->UpdateInfo(std::move(gamerId), iconId);
        return info;
    }

    void AddRecentlyReportedGamerId(std::string gamerId) {
        _recentReportedGamerIds.insert(std::move(gamerId));
    }

    /// The accounts by their gamer ids, without those that have been reported.
    std::map<std::string, std::int64_t> GetRecentGamerIds() const {
        std::map<std::string, std::int64_t> recent;
        for (const auto& entry : _gamerIdCache.GetEntries())
            recent.emplace(entry.Stored->GamerId().AsWritten(), entry.Id);
        std::erase_if(recent,
                      [this](const auto& entry) { return _recentReportedGamerIds.contains(entry.first); });
        return recent;
    }

    ReportWindow Reports;

private:
    SmartCache<std::int64_t, std::shared_ptr<PublicGamerInfo>> _gamerIdCache{MaximumCacheSize};
    std::set<std::string> _recentReportedGamerIds;
};

}  // namespace Havrel

#pragma once

#include <algorithm>
#include <cstdint>
#include <span>
#include <unordered_map>
#include <vector>

#include "game/services/social/players/PlayerInfo.h"

namespace Havrel {

using PlayerList = std::vector<Ref<PlayerInfo>>;

/// One record for each account that has been asked for. None is ever removed.
class PlayerTable {
public:
    Ref<PlayerInfo> GetPlayer(std::int64_t accountId) {
        return &_players.try_emplace(accountId, accountId).first->second;
    }

    PlayerList GetPlayers(std::span<const std::int64_t> accountIds) {
        PlayerList players;
        for (const std::int64_t accountId : accountIds)
            players.push_back(GetPlayer(accountId));
        return players;
    }

    PlayerList NamesakesOf(const PlayerInfo& player) {
        PlayerList namesakes;
        for (auto& [accountId, other] : _players) {
            if (&other != &player && player.Gamer() && other.Gamer() &&
                other.Gamer()->IsNamesakeOf(*player.Gamer()))
                namesakes.emplace_back(&other);
        }
        return namesakes;
    }

    /// For wherever there are others: his alias, with the tag if another has the same.
    PlayerText NameOf(const PlayerInfo& player) {
        return NamesakesOf(player).empty() ? player.Alias() : player.GamerId();
    }

private:
    std::unordered_map<std::int64_t, PlayerInfo> _players;
};

/// Empty when he isn't among them.
inline Ref<PlayerInfo> FindPlayer(const PlayerList& players, std::int64_t accountId) {
    const auto found = std::ranges::find(players, accountId, &PlayerInfo::AccountId);
    return found == players.end() ? nullptr : *found;
}

inline bool RemovePlayer(PlayerList& players, std::int64_t accountId) {
    return std::erase_if(players, [&](const auto& player) { return player->AccountId == accountId; }) > 0;
}

}  // namespace Havrel

#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>

#include "data/localization/PlayerText.h"

namespace Havrel {

/// The public name of a player, such as "Robin#0042": an alias and a tag.
class PublicGamerInfo {
public:
    static constexpr char TagSeparator = '#';

    PublicGamerInfo() = default;
    PublicGamerInfo(std::string gamerId, std::int64_t iconId)
        : IconId(iconId), _gamerId(std::move(gamerId)) {}
    virtual ~PublicGamerInfo() = default;

    /// For who has no name, or whose name this player may not see.
    static PlayerText DefaultGamerId();
    static PlayerText GetAliasFromGamerId(std::string_view gamerId);
    /// With its separator; empty when there is none.
    static PlayerText GetTagFromGamerId(std::string_view gamerId);

    /// Children see the default name.
    virtual PlayerText GamerId() const;
    PlayerText Alias() const { return GetAliasFromGamerId(GamerId().AsWritten()); }
    PlayerText Tag() const { return GetTagFromGamerId(GamerId().AsWritten()); }

    /// Whether only the tags tell the two apart.
    bool IsNamesakeOf(const PublicGamerInfo& other) const;

    void UpdateInfo(std::string gamerId, std::int64_t iconId) {
        _gamerId = std::move(gamerId);
        IconId = iconId;
    }

    std::int64_t IconId = 0;

protected:
    std::string _gamerId;
};

}  // namespace Havrel

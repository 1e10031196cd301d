#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "game/features/guild/rows/GuildIcon.h"
#include "game/ui/widgets/basic/ButtonComponent.h"

namespace Havrel {

class PublicGuildInfo;

/// A guild in any list.
class GuildEntry final : public Component {
public:
    struct Data {
        std::shared_ptr<const PublicGuildInfo> Guild;
        Handler<> OnTapped{};
        /// Of an invitation or a request. It takes the place of the number of members.
        std::optional<std::int64_t> ExpirationDateInMillis{};
        // For an invitation.
        Handler<> OnAccept{};
        Handler<> OnDecline{};
    };

    static void Build(Builder<GuildEntry>& ui);

    void Initialize(const Data& data) const;

private:
    Wired<ButtonComponent> _hitZone;
    Wired<GuildIcon> _icon;
    Wired<TextComponent> _alias;
    Wired<TextComponent> _type;
    Wired<TextComponent> _detail;
    Wired<TextComponent> _score;
    Wired<ButtonComponent> _joinButton;
    Wired<ButtonComponent> _declineButton;
};

// How lists and profiles put a guild's facts.
std::string MemberCountText(const PublicGuildInfo& guild);
std::string_view TypeKeyOf(const PublicGuildInfo& guild);

}  // namespace Havrel

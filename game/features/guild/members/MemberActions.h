#pragma once

#include <cstdint>
#include <functional>
#include <string_view>
#include <vector>

#include "game/features/guild/rows/ContextualMenu.h"
#include "game/features/guild/screen/GuildScreenController.h"

namespace Havrel {

/// What the player can do to another, from whichever list. He is asked before anything changes.
class MemberActions final : public GuildScreenController {
public:
    using GuildScreenController::GuildScreenController;

    ContextualMenuEntryData SeeProfile(Ref<PlayerInfo> player) const;
    /// For a row among the members of any guild. None for the player's own.
    std::vector<ContextualMenuEntryData> OptionsFor(const Ref<PlayerInfo>& member) const;

    Task<> AcceptJoinRequest(std::int64_t accountId) const;
    Task<> Invite(Ref<PlayerInfo> player) const;
    void ShowInviteConfirmation(const PlayerText& name) const;
    void SetMuted(Ref<PlayerInfo> player, bool isMuted) const;

private:
    using Command = std::function<Task<WebOutcome>()>;

    /// `topic` is the word in the keys of the question.
    Handler<> Confirming(std::string_view topic, const Ref<PlayerInfo>& member, const GuildRole* newRole,
                         Command command) const;
    Task<> Run(Command command) const;
};

}  // namespace Havrel

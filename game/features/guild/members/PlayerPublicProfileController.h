/*
 * Opens a player's profile in the guild screen, fetches his gamer record, and draws the view again
 * when he or the guild model changes.
 */
#pragma once

#include "game/features/guild/screen/GuildScreenController.h"

namespace Havrel {

class GuildPlayerProfileView;

class PlayerPublicProfileController final : public GuildScreenController {
public:
    using GuildScreenController::GuildScreenController;

    Task<> Open(Ref<PlayerInfo> player);

private:
    void AwaitProfile(const Ref<GuildPlayerProfileView>& view, const Ref<PlayerInfo>& player) const;
    Task<bool> Fetch(Ref<PlayerInfo> player) const;
    void Refresh(const GuildPlayerProfileView& view, const Ref<PlayerInfo>& player) const;
};

}  // namespace Havrel

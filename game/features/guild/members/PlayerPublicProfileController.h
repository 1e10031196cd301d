#pragma once

#include "game/features/guild/screen/GuildScreenController.h"

namespace Havrel {

class GuildPlayerProfileView;

class PlayerPublicProfileController final : public GuildScreenController {
public:
    using GuildScreenController::GuildScreenController;

    Task<> Open(Ref<PlayerInfo> player);

private:
    void Refresh(const GuildPlayerProfileView& view, const Ref<PlayerInfo>& player) const;
};

}  // namespace Havrel

#pragma once

#include <memory>

#include "game/services/app-core/contexts/Context.h"

namespace Havrel {

class GuildInfo;
class NavigationManager;

/// The guild's place on the home screen, for a player with or without one.
class GuildContext final : public Context {
public:
    explicit GuildContext(Context& home) : Context(home) {}

    static void Preload(NavigationManager& navigation);

    Routine LoadContext() override;

private:
    void RegisterBindings();
    Routine ShowFirstScreen();
    void ReportEntry();
    /// So that the player's own row and profile are as others see them.
    void CopyOwnProfile();
    void OnNewGuild(bool fromUserAction);

    /// Whose panels are open; null while he is in none.
    std::shared_ptr<GuildInfo> _shown;
};

}  // namespace Havrel

#pragma once

#include <string_view>

#include "game/features/guild/screen/GuildScreenController.h"

namespace Havrel {

class IBadges;

/// The main panel, and the ways from there.
class GuildController final : public GuildScreenController {
public:
    explicit GuildController(Ref<GuildNavigation> navigation);

    /// Closes all panels, and shows where the player stands now. An editor is told what the moderation has
    /// taken.
    void ShowGuildView();
    /// After he has founded or joined one.
    void ShowWelcome(std::string_view titleKey, const PublicGuildInfo& guild);
    void ShowModerationWarning(bool aliasModerated);

    /// Anew, whatever lies over it.
    void ShowMainPanel();

private:
    void ShowBadges() const;

    const Ref<IBadges> _badges;  // may be none
    bool _isWarning = false;
};

}  // namespace Havrel

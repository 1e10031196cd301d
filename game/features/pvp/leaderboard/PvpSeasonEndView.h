/*
 * Declares a view that is told everything it shows: its owner passes the figures to SetupSeasonEnd
 * and listens to ContinueButtonPressed to learn of the tap.
 */
#pragma once

#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/TextComponent.h"

namespace Havrel {

// Named only, since references suffice here; the source file includes the full types.
struct PvpLeagueData;
struct PvpPlayerProfile;

/// Where the player stood when a season ended, and what that has paid.
class PvpSeasonEndView final : public Component {
public:
    static void Build(Builder<PvpSeasonEndView>& ui);

    Event<> ContinueButtonPressed;

    // Const, as it changes the wired widgets and not the wires.
    void SetupSeasonEnd(const PvpPlayerProfile& profile, const PvpLeagueData& league, int villainResource,
                        int strongholdResource, int heroResource) const;

private:
    Wired<ImageComponent> _leagueIcon;
    Wired<TextComponent> _leagueName;
    Wired<TextComponent> _trophiesNumber;
    Wired<TextComponent> _rankNumber;
    Wired<TextComponent> _villainResource;
    Wired<TextComponent> _strongholdResource;
    Wired<TextComponent> _heroResource;
};

}  // namespace Havrel

#pragma once

#include <span>
#include <string>

#include "engine/ui/SortingLayer.h"
#include "game/ui/navigation/bars/INavigationBar.h"

namespace Havrel {

enum class TopBarResourceEnum {
    None,
    /// As an argument: the slot keeps what it shows.
    KeepSameResource,
    CampaignEnergy,
    GuildEnergy,
    GuildCredit,
    Coins,
    Gems,
    ChallengeToken,
    GachaBasic,
    GachaPremium,
    GachaHeroes,
    GachaVillains,
    PvpEnergy,
    PvpCredit,
    CharacterTokens,
    EliteCharacterTokens,
    /// One that only its uid names.
    Other
};

/// The portrait and the counters above the home screens: three, and a fourth beside a hidden portrait. The
/// amounts keep themselves up to date.
class ITopBar : public INavigationBar {
public:
    virtual bool IsShown() const = 0;
    virtual void SetTopBarResources(TopBarResourceEnum first, TopBarResourceEnum second,
                                    TopBarResourceEnum third) = 0;
    /// Any, by their uids. Of more than four it shows the last.
    virtual void SetTopBarResources(std::span<const std::string> uids) = 0;
    /// Whose tokens `ChallengeToken` counts.
    virtual void SetChallengeEventId(std::string eventId) = 0;
    virtual void UpdateResources() = 0;
    virtual bool IsShowing(TopBarResourceEnum resource) const = 0;

    virtual void TogglePortrait(bool isVisible) = 0;
    /// With energy, coins and gems, whatever the screen below has made of it.
    void ShowUsual(bool withPortrait) {
        using enum TopBarResourceEnum;
        ShowBar();
        SetTopBarResources(CampaignEnergy, Coins, Gems);
        TogglePortrait(withPortrait);
    }
    virtual void UpdatePortrait() = 0;
    virtual void UpdatePlayerLevel(bool playAnimation) = 0;

    // Slides it in or out of the screen, or puts it back at once.
    virtual void PlayIn() = 0;
    virtual void PlayOut() = 0;
    virtual void Reset() = 0;

    /// For a popup over which the counters are to stay in sight.
    virtual void OverrideCanvasLayer(SortingLayer layer, int sortingOrder) = 0;
    virtual void ResetCanvasLayer() = 0;
};

}  // namespace Havrel

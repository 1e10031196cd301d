#pragma once

#include <array>

#include "game/services/app-core/contexts/Context.h"
#include "game/shell/home/bars/TopBarView.h"

namespace Havrel {

enum class TopBarResourceEnum {
    None,
    /// As an argument: the slot keeps what it shows.
    KeepSameResource,
    CampaignEnergy,
    GuildCredit,
    Coins,
    Gems,
    GachaBasic,
    GachaPremium,
    GachaHeroes,
    GachaVillains,
    PvpEnergy,
    PvpCredit,
    CharacterTokens,
    EliteCharacterTokens
};

/// Shows the three resources that the present screen has asked for, and keeps their amounts up to date.
class TopBarController final : public Trackable {
public:
    explicit TopBarController(Ref<Context> home);

    void SetView(Ref<TopBarView> view);
    void ShowBar() const { SetShown(true); }
    void HideBar() const { SetShown(false); }
    void TogglePortrait(bool isVisible) const;
    void SetTopBarResources(TopBarResourceEnum first, TopBarResourceEnum second, TopBarResourceEnum third);
    /// Also the portrait, with its level and experience.
    void UpdateResources();

private:
    ResourcePayload GetResourcePayload(TopBarResourceEnum resource);
    void GetMore(TopBarResourceEnum resource) const;
    void SetShown(bool isShown) const;

    const Ref<Context> _home;
    Ref<TopBarView> _view;
    std::array<TopBarResourceEnum, TopBarView::Slots> _shown{};
};

}  // namespace Havrel

#pragma once

#include <vector>

#include "client-kit/navigation/NavigationView.h"
#include "game/shell/home/bars/TopBarResource.h"

namespace Ostrel {
class Slider;
}

namespace Havrel {

class PlayerInfoModel;

/// The strip above the home screens: the player's portrait and level, and three counters.
class TopBarView final : public NavigationView {
public:
    static constexpr std::size_t Slots = 3;

    static void Build(Builder<TopBarView>& ui);

    NotCloned<Handler<>> PlayerProfilePressed;

    void RegisterResource(ResourcePayload payload, std::size_t slot) const {
        _resources.at(slot)->Show(std::move(payload));
    }
    void ShowPlayer(const PlayerInfoModel& player) const;
    void TogglePortrait(bool isVisible) const { _portraitRoot->SetActive(isVisible); }

    bool FullyOccludes() const override { return false; }
    void OnOcclusionStateChanged(bool) override {}
    void OnBackOut() override {}

private:
    void OnPortraitPressed() { PlayerProfilePressed(); }

    std::vector<Wired<TopBarResource>> _resources;
    Wired<GameObject> _portraitRoot;
    Wired<ImageComponent> _portrait;
    Wired<TextComponent> _level;
    Wired<Slider> _experience;
};

}  // namespace Havrel

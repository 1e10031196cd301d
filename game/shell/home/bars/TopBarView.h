#pragma once

#include <vector>

#include "client-kit/navigation/NavigationView.h"
#include "game/shell/home/bars/TopBarResource.h"
#include "game/ui/navigation/ILandmarkView.h"
#include "game/ui/players/profile/PlayerPortraitView.h"
#include "game/ui/widgets/basic/InGameNotificationBlip.h"

namespace Havrel {

class PlayerInfoModel;

/// The strip above the home screens: the player's portrait and level, and the counters.
class TopBarView final : public NavigationView, public ILandmarkView {
public:
    /// The first only takes room while it is used.
    static constexpr std::size_t Slots = 4;

    static void Build(Builder<TopBarView>& ui);

    NotCloned<Handler<>> PlayerProfilePressed;

    void RegisterResource(ResourcePayload payload, std::size_t slot) const {
        if (slot == 0) Activate(_resources.front(), payload.Kind != TopBarResourceEnum::None);
        _resources.at(slot)->Show(std::move(payload));
    }
    /// With the animation, the new level appears in the middle of it.
    void UpdatePlayerLevel(Ref<const PlayerInfoModel> player, bool playAnimation);
    void UpdateLevel();
    void TogglePortraitNotification(const InGameNotification& notification) const {
        _badge->SetUpNotification(notification);
    }
    void Play(std::string_view clip) const;
    void OverrideCanvasLayer(SortingLayer layer, int sortingOrder) const;
    void ResetCanvasLayer() const;
    void TogglePortrait(bool isVisible) const { _portraitRoot->SetActive(isVisible); }

    Landmark GetLandmark() const override { return Landmark::TopBar; }
    Routine OnGainFocus() override;
    bool FullyOccludes() const override { return false; }
    void OnOcclusionStateChanged(bool) override {}
    void OnBackOut() override {}

private:
    std::vector<Wired<TopBarResource>> _resources;
    Wired<GameObject> _portraitRoot;
    Wired<PlayerPortraitView> _portrait;
    Wired<TextComponent> _level;
    Wired<InGameNotificationBlip> _badge;
    Wired<ClipPlayer> _slide;
    Wired<ClipPlayer> _levelUp;
    Ref<const PlayerInfoModel> _player;
};

}  // namespace Havrel

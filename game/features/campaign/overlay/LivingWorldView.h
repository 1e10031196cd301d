#pragma once

#include <string_view>

#include "client-kit/components/IInjectableComponent.h"
#include "core/events/Event.h"
#include "core/routines/Routine.h"
#include "data/LivingWorldNodeType.h"
#include "data/MissionDifficulty.h"
#include "engine/objects/GameObject.h"
#include "game/features/campaign/locations/LocationSelectorButton.h"
#include "game/features/campaign/overlay/LivingWorldNotificationView.h"
#include "game/services/app-core/diagnostics/TrackedView.h"
#include "game/ui/missions/auto-win/AutoWinPanel.h"
#include "game/ui/navigation/ILandmarkView.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "models/resources/ResourceModel.h"
#include "runtime-kit/injection/IServiceProvider.h"

namespace Havrel {

class IBottomBar;
class IDatabaseService;
class LivingWorldLocationModel;
struct InGameNotification;
struct MissionData;

/// What lies over the map: the names of the location and the chapter, the way to other locations, an offer's
/// badge, and the auto-win panel. It is made anew for each visit.
class LivingWorldView final : public TrackedView, public IInjectableComponent, public ILandmarkView {
public:
    static void Build(Builder<LivingWorldView>& ui);

    /// Whether it can be seen. A screen may hide it.
    Event<bool> ViewEnabled;
    Event<> ViewGainedFocus;
    Event<> LocationSelectorPressed;
    Event<> PelagornLocationPressed;

    AutoWinPanel& GetAutoWinPanel() const { return *_autoWinPanel; }
    LivingWorldNotificationView& Notifications() const { return *_notificationView; }

    void ShowLocationSelectorButton(const LivingWorldLocationModel& location,
                                    const InGameNotification& notification) const;
    void ShowPelagorneSelectorButton(const LivingWorldLocationModel& location) const;
    void SetLocationText(const LivingWorldLocationModel& location) const;
    /// With a text that is localised already.
    void ChangeSector(std::string_view sectorName) const;
    void ToggleSectorText(bool visible) const { Activate(_sectorAnchor, visible); }
    /// With the location's name.
    void ToggleTopText(bool visible) const { Activate(_titles, visible); }
    // All but the panel, for as long as a chapter or a choice is open.
    void HideView() const { Activate(_overlay, false); }
    void ShowView() const { Activate(_overlay); }

    /// Nothing happens for a difficulty that the mission doesn't have.
    void ShowAutoWinPanel(const MissionData& mission, MissionDifficulty difficulty, int autoWinsRemaining,
                          LivingWorldNodeType nodeType) const;
    /// Only while it is open.
    void UpdateAutoWinPanelAmount(int autoWinsRemaining, const AmountsByUid& resourceDeltas) const;
    /// Tells whether it was open.
    bool CloseAutoWinPanel() const;

    void Inject(IServiceProvider& services) override;
    Landmark GetLandmark() const override { return Landmark::LivingWorld; }
    bool CacheView() const override { return false; }
    bool FullyOccludes() const override { return false; }
    void OnCreated() override;
    void OnEnabled() override { ViewEnabled(true); }
    void OnDisabled() override { ViewEnabled(false); }
    Routine OnEnterView() override;
    Routine OnGainFocus() override;
    Routine OnLoseFocus() override;
    Routine OnLeaveView() override;
    void OnBackOut() override;

private:
    void OnLocationSelectorButtonPressed();

    Ref<IBottomBar> _bottomBar;
    Ref<IDatabaseService> _database;
    Wired<GameObject> _overlay;
    Wired<GameObject> _titles;
    Wired<TextComponent> _locationText;
    Wired<TextComponent> _sectorText;
    Wired<GameObject> _sectorAnchor;
    Wired<LocationSelectorButton> _locationSelectorIcon;
    Wired<LocationSelectorButton> _pelagorneSelectorIcon;
    Wired<LivingWorldNotificationView> _notificationView;
    Wired<AutoWinPanel> _autoWinPanel;
};

}  // namespace Havrel

#pragma once

#include <string_view>

#include "core/life/Ref.h"
#include "core/routines/Routine.h"
#include "engine/objects/GameObject.h"
#include "game/features/campaign/MapController.h"
#include "game/services/app-core/contexts/IDisposable.h"

namespace Havrel {

class Context;
class LivingWorldLocationModel;
class LivingWorldMapContainer;
struct LocationSelectorLocationPressedEvent;

/// Owns the current location: it chooses and loads it, decides how the player enters it, and switches to
/// another.
class LivingWorldController final : public MapController, public IDisposable {
public:
    LivingWorldController(Ref<Context> context, Ref<LivingWorldMapContainer> mapContainer);

    Routine LoadCurrentLocation();
    /// False when its map could not be loaded.
    bool HasMap() const noexcept { return static_cast<bool>(_currentMap); }
    /// Sets the bars for the map.
    void ShowBars() const;
    /// Shows the one that is loaded, and enters it.
    void FocusLocation();
    /// Moves to the node that a waiting command names, also in another location.
    void ExecuteControllerCommands();
    /// Once more, after a screen that has had its own.
    void PlayMusic() const;
    /// As a tap on that chapter.
    void FocusCurrentMapNode(std::string_view nodeUid) const;

    void Dispose() override;

private:
    LivingWorldLocationModel* LocationToLoad() const;
    Routine LoadSpecificLocation(Ref<LivingWorldLocationModel> location);
    void PlayLocationMusic(const LivingWorldLocationModel& location) const;
    void HandleLocationEntry() const;
    void GoToLastActiveCampaignNode() const;

    void OnLocationSelectorPressed(const LocationSelectorLocationPressedEvent& event);
    Routine LoadAndSwitchLocation(Ref<LivingWorldLocationModel> location, bool isCovered);
    void OnBackoutOfPreBattleView();
    void OnLeaveCampaignView();
    void UpdateAllMapSectorLockStates() const;

    const Ref<LivingWorldMapContainer> _mapContainer;
    /// Holds the sectors of the current location.
    Ref<GameObject> _currentMap;
    bool _isSwitching = false;
};

}  // namespace Havrel

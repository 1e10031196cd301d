#pragma once

#include <cstdint>
#include <optional>

#include "core/life/Ref.h"
#include "core/routines/Routine.h"
#include "data/MissionDifficulty.h"
#include "game/features/campaign/MapController.h"
#include "game/features/campaign/overlay/LivingWorldNotificationController.h"
#include "game/features/campaign/overlay/LivingWorldView.h"
#include "game/services/app-core/contexts/IDisposable.h"
#include "game/ui/navigation/SingleView.h"
#include "models/resources/ResourceModel.h"

namespace Havrel {

class Context;
class LivingWorldMissionModel;
struct OpenAutoWinViewEvent;
struct UpdateLocationEvent;
struct UpdateSectorEvent;

/// Keeps what lies over the map in step with it, and leads an auto-win from its panel to the command.
class LivingWorldViewController final : public MapController, public IDisposable {
public:
    explicit LivingWorldViewController(Ref<Context> context);

    Routine LoadAndDisplayView();
    const Ref<LivingWorldView>& View() const noexcept { return _view.View(); }
    /// Whether the top bar gets the map's counters whenever the view is on top again.
    void CanUpdateTopBar(bool update) noexcept { _canUpdateTopBar = update; }

    void Dispose() override { _view.Close(); }

private:
    void Init();
    void TryToShowLocationSelectorButton() const;
    void OnLocationUpdatedEvent(const UpdateLocationEvent& event);
    void OnSectorUpdatedEvent(const UpdateSectorEvent& event);
    void HideView();
    void ShowView();
    void OnViewGainedFocus();

    void OpenAutoWinPanel(const OpenAutoWinViewEvent& event);
    void OnAutoWinPressed(const LivingWorldMissionModel& mission, MissionDifficulty difficulty, int amount);
    void OnAutoWinCompleted(const Ref<LivingWorldMissionModel>& mission, int remainingWins,
                            const AmountsByUid& resourceDeltas, std::int64_t refreshCost);

    SingleView<LivingWorldView> _view;
    std::optional<LivingWorldNotificationController> _notificationController;
    bool _canUpdateTopBar = true;
    /// That for which the panel was opened last.
    Ref<LivingWorldMissionModel> _autoWinMission;
};

}  // namespace Havrel

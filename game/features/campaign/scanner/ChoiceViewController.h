/*
 * Declares the controller that links presses on the map, the choice dialog and the mission start.
 * Its handlers share one view slot and the world's current node, and whether the slot is open
 * decides if a press counts.
 */
#pragma once

#include "core/life/Ref.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "game/features/campaign/MapController.h"
#include "game/features/campaign/scanner/ChoiceNodeView.h"
#include "game/services/app-core/contexts/IDisposable.h"
#include "game/ui/navigation/SingleView.h"

namespace Havrel {

class ChoiceNodeModel;
class Context;
struct ChoiceNodePressedEvent;
struct DuringLoadingTimeEvent;
struct LandmarkPressedEvent;

/// Opens the screen of a choice that is pressed, and starts the mission of the side that is taken.
class ChoiceViewController final : public MapController, public IDisposable {
public:
    explicit ChoiceViewController(Ref<Context> context);

    // Closes the view only; unlike the back button, it publishes no leave event and doesn't bring
    // back the top bar.
    void Dispose() override { _view.Close(); }

private:
    void OnChoiceNodePressed(const ChoiceNodePressedEvent& event);
    void OnLandmarkPressed(const LandmarkPressedEvent& event);
    void OnLoadingTime(const DuringLoadingTimeEvent& event);
    void DisplayChoiceMissionView(const Ref<ChoiceNodeModel>& model);
    void ShowChoiceMissionView(const ChoiceNodeModel& model);
    void OnFactionSelected(PseudoEnums::Faction faction);
    void OnBackOutPreBattleView() const;
    void OnBackButtonPressed();

    // Holds the one dialog; its IsOpen is what keeps a second press from opening another.
    SingleView<ChoiceNodeView> _view;
};

}  // namespace Havrel

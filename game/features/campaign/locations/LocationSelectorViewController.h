#pragma once

#include "core/life/Ref.h"
#include "core/routines/Routine.h"
#include "game/features/campaign/MapController.h"
#include "game/features/campaign/locations/LocationSelectorView.h"
#include "game/services/app-core/contexts/IDisposable.h"
#include "game/ui/navigation/SingleView.h"
#include "models/campaign/LivingWorldEvents.h"

namespace Havrel {

class Context;
class LivingWorldLocationModel;

/// The event by which the player goes to a location: with its cinematic, if he is to see that.
LocationSelectorLocationPressedEvent ChoiceOfLocation(const LivingWorldLocationModel& location,
                                                      bool withIntro);

/// Opens the selector, and turns a choice on it into a wish to switch.
class LocationSelectorViewController final : public MapController, public IDisposable {
public:
    explicit LocationSelectorViewController(Ref<Context> context);

    void Dispose() override { _view.Close(); }

private:
    void OnLocationSelectorPressed();
    Routine ShowView();
    void LocationPressed(const Ref<LivingWorldLocationModel>& location);
    void OnLocationChanged();
    void CloseView();

    SingleView<LocationSelectorView> _view;
};

}  // namespace Havrel

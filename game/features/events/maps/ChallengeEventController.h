/*
 * Adds the challenges to the general mission controller, which receives the context, the view and
 * the Challenge screen, while this class supplies the entries and answers presses on them.
 */
#pragma once

#include <string>

#include "core/life/Ref.h"
#include "game/features/events/maps/ChallengeEventView.h"
#include "game/features/events/maps/MissionEventController.h"
#include "game/ui/navigation/home/ScreenContext.h"
#include "game/ui/navigation/home/ScreenRequest.h"

namespace Havrel {

class Context;

/// Lists the challenges, and opens their maps.
class ChallengeEventController final : public MissionEventController {
public:
    ChallengeEventController(Ref<Context> context, const Ref<ChallengeEventView>& view)
        : MissionEventController(std::move(context), view, HomeScreen::Challenge), _view(view) {}

    void Open(const ScreenRequest& request);

private:
    void AddEntries() override;
    // Serves both a press on an entry and the direct way in through Open.
    void OnChallengeEntryPressed(const std::string& key) const;

    // The same view that the base receives, kept here under its own type.
    const Ref<ChallengeEventView> _view;
};

using ChallengeEventContext = ScreenContext<ChallengeEventView, ChallengeEventController>;

}  // namespace Havrel

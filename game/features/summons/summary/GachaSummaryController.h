#pragma once

#include "game/services/app-core/contexts/Context.h"
#include "game/services/economy/summons/SummonService.h"

namespace Havrel {

/// Shows the results of ten pulls, and offers ten more. Its view goes with it.
class GachaSummaryController final : public Context {
public:
    GachaSummaryController(Context& summons, GachaResults results)
        : Context(summons), _results(std::move(results)) {}

    Event<> LeaveSummaryPressed;
    Event<> SummonPressed;

    Routine LoadContext() override;

private:
    void OnContextDispose() override;
    void OnClosePressed();
    void ShowCostAndBars();
    void ShowLocalNotificationPermissionIfAvailable();

    const GachaResults _results;
    /// Until the bar takes it back itself, for a tap on its button.
    bool _hasBarState = false;
};

}  // namespace Havrel

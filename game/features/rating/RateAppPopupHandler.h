#pragma once

#include <optional>

#include "client-kit/navigation/PopupHandlerBase.h"
#include "core/tasks/Task.h"
#include "data/rewards/Reward.h"
#include "game/features/rating/RateAppPopupView.h"

namespace Havrel {

struct RateAppEvent;

/// One asking, from the stars to the gift. Whoever leaves without an answer is asked again some days later.
class RateAppPopupHandler final : public PopupHandlerBase<RateAppPopupView> {
public:
    /// The reason and its details are for analytics.
    RateAppPopupHandler(std::shared_ptr<const RateAppEvent> event, std::string reasonForTrigger,
                        std::string details, Handler<> done)
        : _event(std::move(event)),
          _reasonForTrigger(std::move(reasonForTrigger)),
          _details(std::move(details)),
          _done(std::move(done)) {}

    bool CanBackOut() const override { return true; }
    void OnShow() override;
    void OnClose() override;

private:
    Task<> Submit(int stars, std::vector<std::string> feedback);
    void OnRemindMeLaterPressed();

    const std::shared_ptr<const RateAppEvent> _event;
    const std::string _reasonForTrigger;
    const std::string _details;
    const Handler<> _done;
    /// Once the server has given them.
    std::optional<std::vector<Reward>> _rewards;
    bool _hasTopRating = false;
    bool _isClosed = false;
};

}  // namespace Havrel

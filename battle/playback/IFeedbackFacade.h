#pragma once

#include "battle/playback/actions/FeedbackBattleAction.h"

namespace Havrel {

/// Shows feedback on the views.
class IFeedbackFacade {
public:
    virtual ~IFeedbackFacade() = default;

    /// The action's turn has come. Whatever becomes of the views, it must be completed in the end: playback
    /// waits for that without a time-out. It may be soft-completed before.
    virtual void Register(std::shared_ptr<FeedbackBattleAction> action) = 0;
};

/// Shows nothing, and takes no time.
class MockFeedbackFacade final : public IFeedbackFacade {
public:
    void Register(std::shared_ptr<FeedbackBattleAction> action) override { action->Complete(); }
};

}  // namespace Havrel

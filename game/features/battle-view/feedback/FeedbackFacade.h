#pragma once

#include <vector>

#include "battle/playback/IFeedbackFacade.h"
#include "core/life/Trackable.h"
#include "core/routines/Routine.h"

namespace Havrel {

struct BattleScreen;

/// Starts the view's work for each feedback, steps it once a frame, and completes the action when it has
/// ended. Work that fails is reported and counts as ended, so that the battle goes on.
class FeedbackFacade final : public IFeedbackFacade, public Trackable {
public:
    explicit FeedbackFacade(BattleScreen& screen);

    void Register(std::shared_ptr<FeedbackBattleAction> action) override;
    bool IsIdle() const noexcept { return _playing.empty(); }

private:
    struct Playing {
        std::shared_ptr<FeedbackBattleAction> Action;
        Routine Process;
    };

    void Update();

    BattleScreen& _screen;
    std::vector<Playing> _playing;
};

}  // namespace Havrel

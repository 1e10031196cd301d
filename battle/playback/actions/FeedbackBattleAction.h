#pragma once

#include "battle/playback/actions/BattleAction.h"
#include "battle/playback/actions/Feedback.h"

namespace Havrel {

class IFeedbackFacade;

/// Hands its values to the feedback facade when it starts, and is as far as the facade says. Nothing waits
/// for impacts, match sounds, combos, ready portraits and resets of the camera: they are completed
/// beforehand.
class FeedbackBattleAction final : public BattleAction {
public:
    FeedbackBattleAction(Havrel::Feedback feedback, IFeedbackFacade& facade);

    template <class Values>
    const Values* As() const noexcept {
        return std::get_if<Values>(&Feedback);
    }

    Havrel::Feedback Feedback;
    /// Once started, it waits until these are soft-completed.
    Actions After;
    std::function<void()> BeforeRegister;

private:
    void InternalProcess() override;

    IFeedbackFacade* _facade;  // until it has registered
};

/// Null for any other action.
template <class Values>
const Values* FeedbackOf(const BattleAction& action) noexcept {
    const auto* const feedback = dynamic_cast<const FeedbackBattleAction*>(&action);
    return feedback ? feedback->As<Values>() : nullptr;
}

}  // namespace Havrel

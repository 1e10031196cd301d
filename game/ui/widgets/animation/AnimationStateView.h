#pragma once

#include <utility>

#include "core/events/Handler.h"
#include "engine/objects/Component.h"
#include "game/ui/widgets/animation/AnimationStateController.h"

namespace Havrel {

/// Shows a model by one clip for each of its states. The `Build` of a derived class fills the controller.
template <class TModel, class TState>
class AnimationStateView : public Component {
public:
    Havrel::AnimationStateController<TState> AnimationStateController;
    Ref<TModel> Model;

    void Initialize(Ref<TModel> model) {
        Model = std::move(model);
        InitializeView();
    }
    void InitializeView() { PlayAnimationState(GetIdleState()); }
    /// Leaves the clip alone while the state is the same.
    void UpdateView() {
        if (GetIdleState() != AnimationStateController.CurrentState) InitializeView();
    }

    /// The callback runs exactly once: at the clip's end, when another takes its place, or at once without a
    /// clip.
    void PlayAnimationState(TState state, Handler<> callback = {}) {
        const Handler<> replaced = ExchangeCallback(std::move(callback));
        const auto* const entry = AnimationStateController.GetAnimationClip(state);
        const bool hasClip = entry && entry->Clip;
        AnimationStateController.PlayAnimation(state, false, Bind<&AnimationStateView::OnAnimationEnd>(this));
        replaced();
        if (!hasClip) ExchangeCallback({})();
    }
    void PlayCurrentStateAnimation() { PlayAnimationState(AnimationStateController.CurrentState); }

    /// Clips stop while their object is hidden.
    void OnEnabled() override {
        if (Model && !_callbackAction && !AnimationStateController.PlayNext())
            AnimationStateController.PlayCurrentAnimation();
    }

protected:
    virtual TState GetIdleState() const = 0;

private:
    void OnAnimationEnd() {
        const Handler<> callback = ExchangeCallback({});
        // First, so that a state that the callback plays stays.
        if (const auto next = AnimationStateController.GetNextState()) PlayAnimationState(*next);
        callback();
    }
    Handler<> ExchangeCallback(Handler<> callback) {
        return std::exchange(static_cast<Handler<>&>(_callbackAction), std::move(callback));
    }

    NotCloned<Handler<>> _callbackAction;
};

}  // namespace Havrel

#pragma once

#include "engine/animation/ClipPlayer.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// Covers the screen while one context goes and the next one loads:
///
///     SetOnStartLoadAction(load); ShowTransitionView();   // `load` runs once the screen is covered
///     StopTransition();                                   // when the new context is ready
///
/// Both actions stay for later transitions, so give them an owner.
class TransitionView final : public Component {
public:
    static void Build(Builder<TransitionView>& ui);

    void SetOnStartLoadAction(Ref<Trackable> owner, std::function<Routine()> startLoadAction);
    void SetOnLoadDoneAction(Handler<> loadDoneAction) { _loadDoneAction = std::move(loadDoneAction); }
    /// For the next transition only.
    void SetIsDarkscreen(bool isDarkscreen) noexcept { _isNextTransitionDarkScreen = isDarkscreen; }

    void ShowTransitionView();
    /// One that is stopped early still covers the screen and starts its load.
    void StopTransition() noexcept { _isLoadingDone = true; }

private:
    Routine Play();

    Wired<ClipPlayer> _animator;
    Wired<GameObject> _picture;
    Handler<> _loadDoneAction;
    Ref<Trackable> _startLoadOwner;
    std::function<Routine()> _startLoadAction;
    std::shared_ptr<Coroutine> _playing;
    bool _isNextTransitionDarkScreen = false;
    bool _isLoadingDone = false;
};

}  // namespace Havrel

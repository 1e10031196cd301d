#pragma once

#include "core/events/Event.h"
#include "engine/animation/Animator.h"
#include "game/services/app-core/diagnostics/TrackedView.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// The frame of a screen that shows one of many in front of its scene: arrows that lead to the others, a tap
/// on the scene that hides all else, and a fade on the way out.
class ManagementView : public TrackedView {
public:
    /// A screen fills "Parts", in "Page".
    static void Build(Builder<ManagementView>& ui);

    /// 0 for the previous one, 1 for the next.
    Event<int> OnArrowPressedAction;
    /// With the state that it is to have.
    Event<bool> BeautyShotPressed;
    Event<> ViewGainedFocus;
    /// The back key, where the view has nothing of its own to close.
    Event<> BackPressed;
    /// It has faded.
    Event<> BackOutExitAction;

    void ShowBeautyShot(bool isActive) const { _animator->SetBool("BeautyShot", isActive); }
    bool IsLeaving() const { return _animator->GetBool("CloseMenu"); }

    bool CacheView() const override { return false; }
    Routine OnGainFocus() override;

protected:
    static void BuildArrows(const Builder<RectTransform>& stage);

    bool ShowsBeautyShot() const { return _animator->GetBool("BeautyShot"); }
    /// From here on it opens nothing more.
    void FadeOut() const;
    virtual void OnExit() { BackOutExitAction(); }

    Wired<GameObject> _page;

private:
    void ToggleBeautyShot();

    Wired<Animator> _animator;
    Wired<CanvasGroup> _touches;
};

}  // namespace Havrel

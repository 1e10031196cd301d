#pragma once

#include <cstdint>

#include "client-kit/navigation/NavigationView.h"
#include "core/events/Event.h"
#include "engine/objects/GameObject.h"
#include "game/features/campaign/scanner/ScannerRippleEffect.h"
#include "game/features/campaign/scanner/ScannerUIElement.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/timers/TimerComponent.h"
#include "models/campaign/ScannerModel.h"

namespace Havrel {

class ScannerModel;

/// The scanner in the map's corner, with its charges or the time until the next one.
class ScannerView final : public NavigationView {
public:
    static void Build(Builder<ScannerView>& ui);

    Event<> ButtonPressed;
    Event<> TimerPressed;

    void Initialize(Ref<ScannerModel> model);
    /// During a search the button goes on as it is.
    void UpdateView() const;
    void UpdateNotificationMark() const;
    /// In milliseconds: until the next charge, and for a whole one.
    void SetTimer(std::int64_t timeRemaining, std::int64_t maxTime) const;
    void ToggleTimerToolTip() const {
        Activate(_timerTooltipContainer, !_timerTooltipContainer->IsActiveSelf());
    }
    void SetInteractible(bool isInteractible);

    /// Shows the state of the model afterwards.
    void PlayTransition(ScannerState transition);
    void PlayOneChargeRecoveryAnimation();
    void PlayPressAnimation(Handler<> done) const;
    void PlayRarityRipples(Handler<> overLandmark, Handler<> done) const;

    void Show() const { Activate(_corner); }
    /// A ripple ends at once, with its callbacks.
    void Hide() const { Activate(_corner, false); }

    bool CacheView() const override { return false; }
    bool FullyOccludes() const override { return false; }

private:
    void UpdateTimers() const;

    Wired<GameObject> _corner;
    Wired<GameObject> _charges;
    Wired<TextComponent> _chargesText;
    Wired<TimerComponent> _timer;
    Wired<GameObject> _timerTooltipContainer;
    Wired<TextComponent> _nextChargeTimeText;
    Wired<TextComponent> _allChargesTimeText;
    Wired<ScannerUIElement> _scannerUIElement;
    Wired<ScannerRippleEffect> _scannerRipples;
    Ref<ScannerModel> _scannerModel;
    bool _isInteractible = true;
};

}  // namespace Havrel

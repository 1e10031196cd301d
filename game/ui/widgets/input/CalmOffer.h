#pragma once

#include "engine/loop/Time.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/input/Input.h"
#include "runtime-kit/extensions/GameObjectExtension.h"

namespace Havrel {

/// For a button that costs something and comes up by itself: it can be pressed once the player has touched
/// nothing for a while. Whoever still taps on through what was there before would pay.
class CalmOffer final : public Component {
public:
    static constexpr double SecondsOfCalm = 1.5;

    void OnEnabled() override {
        _calmSince = Time::RealNow();
        Open(false);
    }
    void OnDisabled() override { Open(true); }
    void OnUpdate() override {
        if (_isOpen) return;
        if (!Input::Touches().empty()) _calmSince = Time::RealNow();
        if (Time::HasCome(_calmSince + SecondsOfCalm, Time::RealNow())) Open(true);
    }

private:
    void Open(bool isOpen) {
        _isOpen = isOpen;
        auto& group = *GetOrAddComponent<CanvasGroup>(*GetGameObject());
        group.Alpha = isOpen ? 1 : 0.4f;
        group.BlocksInput = isOpen;
    }

    double _calmSince = 0;
    bool _isOpen = false;
};

}  // namespace Havrel

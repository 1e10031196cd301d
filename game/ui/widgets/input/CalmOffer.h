#pragma once

#include "engine/loop/Time.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/input/Input.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// Shows what costs something only once the player has touched nothing for a while: whoever still taps on
/// through what was there before would buy it.
class CalmOffer final : public Component {
public:
    static constexpr double SecondsOfCalm = 1.5;

    Wired<GameObject> Offer;

    void OnEnabled() override {
        _calmSince = Time::RealNow();
        Offer->SetActive(false);
    }
    void OnUpdate() override {
        if (!Input::Touches().empty()) _calmSince = Time::RealNow();
        if (Time::HasCome(_calmSince + SecondsOfCalm, Time::RealNow())) Offer->SetActive(true);
    }

private:
    double _calmSince = 0;
};

}  // namespace Havrel

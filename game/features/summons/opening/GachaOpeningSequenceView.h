#pragma once

#include "client-kit/navigation/NavigationView.h"
#include "core/events/Event.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// Lies over the capsule. The first tap opens that, the second skips the opening; so does the back key.
class GachaOpeningSequenceView final : public NavigationView {
public:
    static void Build(Builder<GachaOpeningSequenceView>& ui);

    Event<> TapToOpenButtonPressed;
    Event<> TapToSkipButtonPressed;

    Routine OnEnterView() override;
    void OnBackOut() override { OnTap(); }

private:
    void OnTap();

    Wired<GameObject> _tapToOpenTextObject;
    Wired<GameObject> _tapToSkipTextObject;
};

}  // namespace Havrel

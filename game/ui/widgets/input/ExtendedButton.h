#pragma once

#include <vector>

#include "engine/ui/controls/Button.h"

namespace Havrel {

/// A button that tints further graphics along with its own.
class ExtendedButton : public Button {
public:
    std::vector<Linked<Graphic>> ExtraTargetGraphic;

protected:
    void DoStateTransition(SelectionState state, bool isInstant) override;
};

}  // namespace Havrel

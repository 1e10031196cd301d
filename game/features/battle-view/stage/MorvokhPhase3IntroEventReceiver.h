#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Linked.h"

namespace Havrel {

/// Hears the end of the intro of a boss with clones, who come only then.
class MorvokhPhase3IntroEventReceiver final : public Component {
public:
    /// They are shown or hidden at the end.
    std::vector<Linked<GameObject>> ObjectsToModify;
    bool ActiveState = false;

    bool IsIntroductionDone() const noexcept { return _isIntroductionDone; }

    /// For the intro's clip to call.
    void OnIntroductionDone() {
        _isIntroductionDone = true;
        for (const auto& object : ObjectsToModify)
            object->SetActive(ActiveState);
    }

private:
    bool _isIntroductionDone = false;
};

}  // namespace Havrel

#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Linked.h"

namespace Havrel {

/// Shows or hides objects when its own is created: what a boss's intro is to reveal, say.
class EnableStateOnAwake final : public Component {
public:
    std::vector<Linked<GameObject>> ObjectsToModify;
    bool ActiveState = false;

    void OnCreated() override {
        for (const auto& object : ObjectsToModify)
            object->SetActive(ActiveState);
    }
};

}  // namespace Havrel

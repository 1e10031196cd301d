#pragma once

#include "engine/objects/GameObject.h"

namespace Havrel {

/// Marks a button that is only for development: it never reaches the player.
class CheatButton final : public Component {
public:
    void OnStarted() override {
        GetGameObject()->SetActive(false);
        Destroy(GetGameObject());
    }
};

}  // namespace Havrel

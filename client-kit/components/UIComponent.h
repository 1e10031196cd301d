#pragma once

#include "engine/objects/Component.h"

namespace Havrel {

/// Base of the widgets that screens are put together from.
class UIComponent : public Component {
public:
    void Show();
    virtual void Hide();
    /// Puts it back into the look that it has at rest.
    virtual void ResetState() = 0;
    void HideAndReset();

    /// An override does its own steps first, and calls this last.
    void OnCreated() override;

    bool ResetOnAwake = false;
};

}  // namespace Havrel

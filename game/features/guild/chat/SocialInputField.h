#pragma once

#include "core/events/Event.h"
#include "engine/objects/Component.h"
#include "engine/objects/NotCloned.h"

namespace Havrel {

/// The keyboard of a device that shows it on its screen. The host binds it in the root.
class IOnScreenKeyboard {
public:
    virtual ~IOnScreenKeyboard() = default;

    /// In pixels; 0 while it is hidden.
    virtual int Height() const = 0;
};

/// Beside an input field: watches how much of the screen the keyboard takes, so that the field can move above
/// it.
class SocialInputField final : public Component {
public:
    /// From 0 to 1.
    NotCloned<Event<float>> KeyboardHeightChanged;

    void OnEnabled() override;
    void OnUpdate() override;

private:
    Ref<IOnScreenKeyboard> _keyboard;
    int _height = 0;
};

}  // namespace Havrel

#pragma once

#include <optional>

#include "core/events/Event.h"
#include "engine/objects/Component.h"

namespace Havrel {

/// The keyboard of a device that shows it on its screen. The host binds it in the root.
class IOnScreenKeyboard {
public:
    enum class Status { Visible, Done, Canceled, LostFocus };

    virtual ~IOnScreenKeyboard() = default;

    /// None unless a field has asked for it.
    virtual std::optional<Status> GetStatus() const = 0;
    /// In pixels; 0 while it is hidden.
    virtual int Height() const = 0;
};

/// Beside an input field: watches how much of the screen the keyboard takes, so that the field can move above
/// it.
class SocialInputField final : public Component {
public:
    Event<std::optional<IOnScreenKeyboard::Status>> KeyboardStatusChanged;
    /// From 0 to 1.
    Event<float> KeyboardHeightChanged;

    void OnEnabled() override;
    void OnUpdate() override;

private:
    void WatchStatus();
    void WatchHeight();

    Ref<IOnScreenKeyboard> _keyboard;
    std::optional<IOnScreenKeyboard::Status> _status;
    int _height = 0;
};

}  // namespace Havrel

/*
 * Declares the settings tab as a view without decisions: input leaves through three events, and
 * state comes in through setters. What a press means is left to the listener.
 */
#pragma once

#include "game/services/app-core/login/LoginType.h"
#include "game/services/app-core/settings/GameSettings.h"
#include "game/ui/widgets/basic/InGameNotificationBlip.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/switches/AnimatedToggle.h"

namespace Havrel {

/// The switches, the account's sign-in methods, and the ways to help and legal texts.
class PlayerSettingsTab final : public Component {
public:
    // Each value is tied to one toggle in Build and one case in the controller, so a new value
    // needs both.
    enum class Switch { Music, Sfx, PowerSaver };
    enum class Entry { HelpAndSupport, Credits, Legal, TermsOfService, PrivacyPolicy, Idfa, DeleteAccount };

    static void Build(Builder<PlayerSettingsTab>& ui);

    Event<Switch, bool> Toggled;
    Event<LoginType> ConnectPressed;
    Event<Entry> Pressed;

    /// Raises no event.
    void Initialize(const GameSettings::Values& settings) const;
    void SetButtonState(LoginType provider, bool isValid, bool isConnected) const;
    void SetIdfaLinkState(bool isActive) const { _idfaLink->SetActive(isActive); }
    void SetHelpNotificationBlip(const InGameNotification& notification) const {
        _helpNotificationBlip->SetUpNotification(notification);
    }

private:
    // The caption is kept beside its button because its text changes with the link state while the
    // button stays the same.
    struct ProviderButton {
        Wired<GameObject> Button;
        Wired<TextComponent> Caption;
    };

    Wired<AnimatedToggle> _musicToggle;
    Wired<AnimatedToggle> _sfxToggle;
    Wired<AnimatedToggle> _powerSaverToggle;
    // Has the order and length of the provider table. It is empty until Build sizes it, and
    // SetButtonState throws before that.
    std::vector<ProviderButton> _providerButtons;
    Wired<InGameNotificationBlip> _helpNotificationBlip;
    Wired<GameObject> _idfaLink;
};

}  // namespace Havrel

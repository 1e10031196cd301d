/*
 * Declares a tab that decides nothing itself: clicks leave through three events, and what it shows
 * comes in through setters. The setters are const because they change the wired widgets, not the
 * tab's own fields.
 */
#pragma once

#include "game/ui/players/profile/ProfileView.h"
#include "game/ui/widgets/basic/InGameNotificationBlip.h"
#include "game/ui/widgets/progress/NumericProgressBarComponent.h"

namespace Havrel {

/// The player's own public face, with the experience and what support asks for.
class PlayerProfileTab final : public Component {
public:
    static void Build(Builder<PlayerProfileTab>& ui);

    Event<> PortraitMenuClickedEvent;
    Event<> TitleMenuClickedEvent;
    Event<> GamerIdClickedEvent;

    // Dereferences the wired widget unchecked, so the tab must be built before this is called.
    ProfileView& Profile() const { return *_profile; }
    void SetNotificationVisible(const InGameNotification& notification) const {
        _notificationBlip->SetUpNotification(notification);
    }
    /// At the last level the bar is full.
    void SetPlayerXpBar(int level, int current, int max, bool isAtMaxLevel) const;
    // Set on entering the tab, like the versions below; the other parts are also refreshed by
    // later updates.
    void SetSupportKey(const std::string& key) const;
    void SetVersions(const std::string& game, const std::string& server) const;

private:
    Wired<ProfileView> _profile;
    Wired<InGameNotificationBlip> _notificationBlip;
    Wired<NumericProgressBarComponent> _playerXpBar;
    Wired<TextComponent> _nextLevelText;
    Wired<TextComponent> _supportKeyText;
    Wired<TextComponent> _gameVersionText;
    Wired<TextComponent> _serverVersionText;
};

}  // namespace Havrel

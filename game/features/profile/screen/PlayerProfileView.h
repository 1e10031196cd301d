/*
 * Declares the screen around the profile and settings tabs. It hands both out by reference, so
 * that outside code can fill them and subscribe to their events, and passes on focus and back
 * presses as events of its own.
 */
#pragma once

#include "game/features/profile/screen/PlayerProfileTab.h"
#include "game/features/profile/settings/PlayerSettingsTab.h"
#include "game/services/app-core/diagnostics/TrackedView.h"
#include "game/ui/widgets/switches/TabsComponent.h"

namespace Havrel {

// The values follow the order in which Build adds the tabs: PlayerProfile is 0 and Settings is 1.
enum class PlayerProfileTabEnum { PlayerProfile, Settings };

/// The player's profile and the settings, as two tabs.
class PlayerProfileView final : public TrackedView {
public:
    static void Build(Builder<PlayerProfileView>& ui);

    Event<> BackOut;
    Event<> GainedFocus;

    TabsComponent& Tabs() const { return *_tabsComponent; }
    PlayerProfileTab& ProfileTab() const { return *_playerProfileTab; }
    PlayerSettingsTab& SettingsTab() const { return *_settingsTab; }

    Routine OnGainFocus() override;
    void OnBackOut() override { BackOut(); }

private:
    Wired<TabsComponent> _tabsComponent;
    Wired<PlayerProfileTab> _playerProfileTab;
    Wired<PlayerSettingsTab> _settingsTab;
};

}  // namespace Havrel

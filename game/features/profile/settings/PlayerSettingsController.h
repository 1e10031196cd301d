/*
 * Declares the link between the settings tab and the services behind it. Outside code constructs
 * it and calls OnEnterTab on each entry; the rest is private and starts from the tab's events or
 * from that call.
 */
#pragma once

#include "core/tasks/Task.h"
#include "game/features/profile/settings/PlayerSettingsTab.h"
#include "game/services/app-core/contexts/Context.h"

namespace Havrel {

/// Does what the settings' switches and buttons say.
class PlayerSettingsController final : public Trackable {
public:
    PlayerSettingsController(Ref<Context> context, Ref<PlayerSettingsTab> view);

    void OnEnterTab() const;

private:
    void OnToggled(PlayerSettingsTab::Switch which, bool isOn) const;
    void OnPressed(PlayerSettingsTab::Entry entry) const;
    void OnConnectPressed(LoginType provider);
    // True adds the provider's credential, false removes it.
    Task<> ChangeLink(LoginType provider, bool links);
    void OfferRetry(LoginType provider, bool links);
    bool IsLinked(LoginType provider) const;
    void RefreshAccountButtons() const;

    const Ref<Context> _context;
    const Ref<PlayerSettingsTab> _view;
};

}  // namespace Havrel

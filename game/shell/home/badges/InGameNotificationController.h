#pragma once

#include "game/services/app-core/contexts/Context.h"
#include "game/shell/home/badges/BadgeRules.h"
#include "game/ui/navigation/home/ContextId.h"

namespace Havrel {

/// Listens for what may change a badge, and hands the new one to its bar.
class InGameNotificationController final : public IBadges {
public:
    explicit InGameNotificationController(Ref<Context> home);

    /// Once the bars are there: shows all, and begins to listen.
    void InitViews();

    InGameNotification Count(Badge badge) override { return CountBadge(badge, *_home); }
    void RefreshRosterNotificationBlips() override { Show(Badge::Roster, ContextId::Roster); }
    void RefreshShopNotification() override { Show(Badge::Shop, ContextId::ItemShop); }
    void RefreshGachaNotificationBlips() override { Show(Badge::Gacha, ContextId::Gacha); }
    void RefreshLivingworldNotificationBlip() override;
    // The bar has no tabs for these two: they show in the hub.
    void RefreshGuildNotificationBlip(bool) override { RefreshMainHubNotificationBlip(); }
    void RefreshPvpNotificationBlip() override { RefreshMainHubNotificationBlip(); }
    void RefreshMainHubNotificationBlip() override;
    void RefreshPlayerProfileNotificationBlip() override;
    void ListenToChatEvents(bool enabled) override { _listensToChat = enabled; }

private:
    void Listen();
    void InitShopNotificationBlips();
    void Show(Badge badge, ContextId tab);

    const Ref<Context> _home;
    bool _listensToChat = true;
};

}  // namespace Havrel

#pragma once

#include <array>

#include "backend/chat/messages/ChatMessage.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/shell/home/badges/BadgeRules.h"
#include "game/ui/navigation/home/ContextId.h"

namespace Havrel {

/// Keeps an eye on all badges, for the bars and for whoever else shows one.
class InGameNotificationController final : public IBadges {
public:
    explicit InGameNotificationController(Ref<Context> home);

    /// Once the bars are there: shows all, and begins to watch.
    void InitViews();

    InGameNotification Count(Badge badge) override { return CountBadge(badge, *_home); }
    void RefreshRosterNotificationBlips() override { Show(Badge::Roster, ContextId::Roster); }
    void RefreshShopNotification() override { Show(Badge::Shop, ContextId::ItemShop); }
    void RefreshGachaNotificationBlips() override { Show(Badge::Gacha, ContextId::Gacha); }
    void RefreshLivingworldNotificationBlip() override { Show(Badge::Map, ContextId::LivingWorld); }
    void RefreshMainHubNotificationBlip() override { Show(Badge::MainHub, ContextId::MainHub); }
    // The bar has no tabs for these two: they show in the hub.
    void RefreshGuildNotificationBlip(bool) override { RefreshMainHubNotificationBlip(); }
    void RefreshPvpNotificationBlip() override { RefreshMainHubNotificationBlip(); }
    void RefreshPlayerProfileNotificationBlip() override;
    void ListenToChatEvents(bool enabled) override;

private:
    void Show(Badge badge, ContextId tab);
    void ShowAll();
    void OnMessageAdded(const OvrinNet::ChatMessage&) { RefreshMainHubNotificationBlip(); }
    void ForgetGoneOffers() const;
    void Update();

    const Ref<Context> _home;
    std::array<InGameNotification, static_cast<std::size_t>(Badge::PlayerProfile) + 1> _counts;
    double _nextCount = 0;
};

}  // namespace Havrel

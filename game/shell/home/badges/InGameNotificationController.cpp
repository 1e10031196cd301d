#include "game/shell/home/badges/InGameNotificationController.h"

#include "data/ResourceState.h"
#include "game/features/support-desk/SupportDeskModel.h"
#include "game/services/economy/battle-pass/BattlePassService.h"
#include "game/services/economy/scanner/ScannerService.h"
#include "game/services/hub-events/HubEventStore.h"
#include "game/services/social/SocialManager.h"
#include "game/services/social/chat/ChatModel.h"
#include "game/services/social/guild/GuildModel.h"
#include "game/services/social/raid/GuildService.h"
#include "game/shell/home/mail/InGameMessageService.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "models/notifications/NotificationModel.h"
#include "models/resources/ResourceModel.h"
#include "models/roster/RosterModel.h"
#include "models/shop/ShopModels.h"
#include "models/shop/catalog/ShopTabData.h"
#include "models/state/PlayerStateService.h"

namespace Havrel {

InGameNotificationController::InGameNotificationController(Ref<Context> home) : _home(std::move(home)) {
    _home->GetBinding<NotificationModel>()->LoadSeenEvents();
}

void InGameNotificationController::InitViews() {
    RefreshRosterNotificationBlips();
    InitShopNotificationBlips();
    RefreshPlayerProfileNotificationBlip();
    RefreshGachaNotificationBlips();
    RefreshMainHubNotificationBlip();
    RefreshLivingworldNotificationBlip();
    Listen();
}

void InGameNotificationController::Listen() {
    using Self = InGameNotificationController;
    const auto refreshHub = Bind<&Self::RefreshMainHubNotificationBlip>(this);
    const auto social = _home->GetBinding<SocialManager>();
    _home->GetBinding<PlayerStateService>()->RegisterUpdateListener<ResourceState>(
        {this, [this](const std::shared_ptr<ResourceState>&) { RefreshRosterNotificationBlips(); }});
    _home->GetBinding<ResourceModel>()->ResourcesUpdated +=
        {this, [this](const std::string&) { RefreshMainHubNotificationBlip(); }};
    _home->GetBinding<ScannerService>()->ScannerUpdated +=
        Bind<&Self::RefreshLivingworldNotificationBlip>(this);
    _home->GetBinding<SupportDeskModel>()->UnreadMessageCountUpdated +=
        Bind<&Self::RefreshPlayerProfileNotificationBlip>(this);
    _home->GetBinding<BattlePassService>()->StandingChanged += refreshHub;
    _home->GetBinding<GuildService>()->RaidModel.ModelChanged += refreshHub;
    _home->GetBinding<InGameMessageService>()->MessagesUpdated += refreshHub;
    _home->GetBinding<NotificationModel>()->QuestNotificationsUpdated += refreshHub;
    _home->GetBinding<HubEventStore>()->AllEventsLoaded += refreshHub;
    social->GetModel<GuildModel>().OnNewGuild += {this, [this](bool) { RefreshMainHubNotificationBlip(); }};
    social->GetModel<GuildModel>().OnInvitationsUpdated += refreshHub;
    social->GetModel<ChatModel>().MessageAdded += {this, [this](const ChatMessage&) {
                                                       if (_listensToChat) RefreshMainHubNotificationBlip();
                                                   }};
}

void InGameNotificationController::InitShopNotificationBlips() {
    std::vector<std::string> tabs;
    std::vector<std::string> bundles;
    const auto note = [&](const ShopTabModel& tab) {
        tabs.push_back(tab.Data().Id);
        for (const auto& [id, section] : tab.UnfilteredSections()) {
            for (const auto& bundle : section->Bundles())
                bundles.push_back(bundle->Id());
        }
    };
    const auto shop = _home->GetBinding<ShopModels>()->ItemShopModel;
    for (const auto& [id, tab] : shop->AvailableTabs)
        note(*tab);
    for (const auto& tab : shop->UnfilteredTabs)
        note(*tab);

    const auto seen = _home->GetBinding<NotificationModel>();
    seen->InitCurrentSpecialOffers(bundles);
    seen->InitCurrentTabs(tabs);
    _home->GetBinding<ResourceModel>()->ComputeCharacterNeeds(*_home->GetBinding<RosterModel>());
    RefreshShopNotification();
}

void InGameNotificationController::Show(Badge badge, ContextId tab) {
    _home->GetBinding<IBottomBar>()->ToggleBottomButtonNotification(tab, Count(badge));
}

void InGameNotificationController::RefreshLivingworldNotificationBlip() {
    Show(Badge::LivingWorld, ContextId::LivingWorld);
    HubChanged();
}

void InGameNotificationController::RefreshMainHubNotificationBlip() {
    InGameNotification dot;
    dot.MergeInGameNotificationToDefault(Count(Badge::MainHub));
    _home->GetBinding<IBottomBar>()->ToggleBottomButtonNotification(ContextId::MainHub, dot);
    HubChanged();
}

void InGameNotificationController::RefreshPlayerProfileNotificationBlip() {
    _home->GetBinding<ITopBar>()->TogglePortraitNotification(Count(Badge::PlayerProfile));
}

}  // namespace Havrel

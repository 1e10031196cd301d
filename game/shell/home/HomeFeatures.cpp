#include "game/shell/home/HomeFeatures.h"

#include "data/RedeemSecretCodeResponse.h"
#include "game/features/battle-pass/BattlePassController.h"
#include "game/features/battle/RuntimeBattleContext.h"
#include "game/features/battle/entry/PreBattleService.h"
#include "game/features/campaign/LivingWorldContext.h"
#include "game/features/characters/CharacterManagementContext.h"
#include "game/features/events/EventHubBadge.h"
#include "game/features/events/hub/EventHubController.h"
#include "game/features/events/maps/ChallengeEventController.h"
#include "game/features/events/maps/ThematicEventController.h"
#include "game/features/guild/GuildContext.h"
#include "game/features/inventory/InventoryViewController.h"
#include "game/features/locator/LocatorController.h"
#include "game/features/profile/PlayerProfileContext.h"
#include "game/features/pvp/PvpContext.h"
#include "game/features/quests/QuestsViewController.h"
#include "game/features/quests/toaster/ObjectiveToasterController.h"
#include "game/features/quests/toaster/ObjectiveToasterView.h"
#include "game/features/reveal/CharacterRevealContext.h"
#include "game/features/roster/RostersContext.h"
#include "game/features/shop/ShopContexts.h"
#include "game/features/shop/popups/RedeemablePopup.h"
#include "game/features/shop/views/ShopView.h"
#include "game/features/summons/GachaContext.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/pvp/PvPService.h"
#include "game/shell/home/hub/MainHubContext.h"
#include "game/shell/home/mail/MailboxContext.h"
#include "game/ui/navigation/NavigationManager.h"
#include "models/notifications/IBadges.h"

namespace Havrel::HomeFeatures {
namespace {

/// A `T(home, argument)`, or a `T(home)` for one that has no use for it.
template <class T, class Argument>
Ref<Context> Make(Context& home, const Argument& argument) {
    if constexpr (std::constructible_from<T, Context&, const Argument&>) {
        return home.AddChildContext<T>(argument);
    } else {
        return home.AddChildContext<T>();
    }
}

}  // namespace

ContextFactory Find(ContextId id) {
    switch (id) {
        case ContextId::MainHub:
            return Make<MainHubContext>;
            // Campaign
        case ContextId::LivingWorld:
            return Make<LivingWorldContext>;

            // Roster
        case ContextId::Roster:
            return Make<RostersContext>;

            // Shop and summons
        case ContextId::ItemShop:
            return Make<ItemShopContext>;
        case ContextId::Gacha:
            return Make<GachaContext>;

            // PvP
        case ContextId::PvpCasual:
            return Make<PvpContext>;

            // Guild
        case ContextId::Guild:
            return Make<GuildContext>;

        default:
            return nullptr;
    }
}

ScreenFactory Find(HomeScreen screen) {
    switch (screen) {
            // Roster
        case HomeScreen::CharacterManagement:
            return Make<CharacterManagementContext>;
        case HomeScreen::CharacterReveal:
            return Make<CharacterRevealContext>;

            // Shop, inventory and locator
        case HomeScreen::OfferShop:
            return Make<OfferShopContext>;
        case HomeScreen::Inventory:
            return Make<InventoryViewController>;
        case HomeScreen::Locator:
            return Make<LocatorController>;

            // Quests, events and battle pass
        case HomeScreen::Quests:
            return Make<QuestsContext>;
        case HomeScreen::EventHub:
            return Make<EventHubContext>;
        case HomeScreen::Challenge:
            return Make<ChallengeEventContext>;
        case HomeScreen::ThematicEvent:
            return Make<ThematicEventContext>;
        case HomeScreen::BattlePass:
            return Make<BattlePassContext>;

            // Mail and profile
        case HomeScreen::Mailbox:
            return Make<MailboxContext>;
        case HomeScreen::PlayerProfile:
            return Make<PlayerProfileContext>;

        default:
            return nullptr;
    }
}

Ref<Context> AddBattle(Context& root, const BattleLaunch& launch) {
    return root.AddChildContext<RuntimeBattleContext>(launch);
}

std::vector<ServiceDefinition> Services() {
    return {
        // Battles
        ServiceOf<PreBattleService, Context>(),

        // Campaign

        // Locator

        // Quests and events
        ServiceOf<ObjectiveToasterController, Context>(),

        // PvP
    };
}

void Preload([[maybe_unused]] NavigationManager& navigation) {
    // Battles
    RuntimeBattleContext::Preload(navigation);

    // Campaign
    LivingWorldContext::Preload(navigation);

    // Roster
    RostersContext::Preload(navigation);
    CharacterManagementContext::Preload(navigation);

    // Shop and summons
    ItemShopContext::Preload(navigation);
    OfferShopContext::Preload(navigation);
    GachaContext::Preload(navigation);

    // Quests and events

    // PvP
    PvpContext::Preload(navigation);

    // Guild
    GuildContext::Preload(navigation);

    // Profile
    PlayerProfileContext::Preload(navigation);
}

Routine Load(Ref<Context> home) {
    // PvP
    home->GetBinding<PvPService>()->BadgesChanged +=
        {home.Get(), [home] {
             if (const auto badges = home->TryGetBinding<IBadges>()) badges->RefreshPvpNotificationBlip();
         }};

    // Quests and events
    LoadHubEvents(*home);
    co_yield GoToAndRegisterView<ObjectiveToasterView>(home);
    const auto toaster = home->GetBinding<ObjectiveToasterController>();
    toaster->SetView(home->GetBinding<ObjectiveToasterView>(), {ViewType::Of<ItemShopView>()});
    home->GetBinding<PreBattleService>()->PreBattleOpening +=
        Bind<&ObjectiveToasterController::StopToaster>(toaster.Get());
}

void OnEnteringMainHub([[maybe_unused]] Context& home) {
    // PvP
    home.GetBinding<PvPService>()->RefreshBadges();
}

void OnLivingWorldLoaded(Context& home) {
    // Quests and events
    home.GetBinding<ObjectiveToasterController>()->TryShowToaster();
}

void OnLiveEventsFetched(Context& home) {
    // Quests and events
    LoadHubEvents(home);
}

void ShowRedeemed(Context& root, const RedeemSecretCodeResponse& reply) {
    ShowRedeemablePopup(*root.GetBinding<NavigationManager>(),
                        root.GetBinding<Spending>()->ToRewards(OrEmpty(reply.DeltaResources)),
                        reply.RedeemStatus);
}

}  // namespace Havrel::HomeFeatures

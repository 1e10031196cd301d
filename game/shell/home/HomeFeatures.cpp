/*
 * Maps the ids and screens of the home to the features behind them, so that the navigation code
 * needs no feature's header. The two Find overloads hand out plain function pointers made from one
 * template; calling such a pointer adds the context as a child of the home but doesn't load it,
 * which is left to the caller. The other functions tie the features to the life of the home: their
 * services, their preloading, the wiring between the quest toaster and the missions, and the popup
 * for a redeemed code.
 */
#include "game/shell/home/HomeFeatures.h"

#include "data/RedeemSecretCodeResponse.h"
#include "game/features/battle-pass/BattlePassController.h"
#include "game/features/battle/RuntimeBattleContext.h"
#include "game/features/battle/entry/PreBattleService.h"
#include "game/features/campaign/LivingWorldContext.h"
#include "game/features/campaign/LivingWorldService.h"
#include "game/features/characters/CharacterManagementContext.h"
#include "game/features/events/hub/EventHubController.h"
#include "game/features/events/hub/EventHubView.h"
#include "game/features/events/maps/ChallengeEventController.h"
#include "game/features/events/maps/ThematicEventController.h"
#include "game/features/guild/GuildContext.h"
#include "game/features/guild/GuildNewsController.h"
#include "game/features/inventory/InventoryView.h"
#include "game/features/inventory/InventoryViewController.h"
#include "game/features/inventory/ShowcaseView.h"
#include "game/features/locator/LocatorController.h"
#include "game/features/pre-battle/missions/PreBattleContext.h"
#include "game/features/profile/PlayerProfileContext.h"
#include "game/features/pvp/PvpContext.h"
#include "game/features/quests/QuestsView.h"
#include "game/features/quests/QuestsViewController.h"
#include "game/features/quests/toaster/ObjectiveToasterController.h"
#include "game/features/quests/toaster/ObjectiveToasterView.h"
#include "game/features/reveal/CharacterRevealContext.h"
#include "game/features/roster/RostersContext.h"
#include "game/features/shop/ShopContexts.h"
#include "game/features/shop/popups/RedeemablePopup.h"
#include "game/features/shop/views/ShopView.h"
#include "game/features/summons/GachaContext.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/hub-events/HubEventStore.h"
#include "game/shell/home/hub/MainHubContext.h"
#include "game/shell/home/mail/MailboxContext.h"
#include "game/ui/narrative/NarrativeSequenceContext.h"
#include "game/ui/navigation/NavigationManager.h"

namespace Havrel::HomeFeatures {
namespace {

/// A `T(home, argument)`, or a `T(home)` for one that has no use for it.
template <class T, class Argument>
Ref<Context> Make(Context& home, const Argument& argument) {
    // The choice falls at compile time, from the constructors of T. Argument is deduced from the
    // pointer type that Find returns: Make<GachaContext> becomes a function that takes a
    // std::string, Make<QuestsContext> one that takes a ScreenRequest. If a constructor stops
    // accepting the argument, this still compiles as long as T(home) exists, and the argument is
    // dropped without a word.
    if constexpr (std::constructible_from<T, Context&, const Argument&>) {
        return home.AddChildContext<T>(argument);
    } else {
        return home.AddChildContext<T>();
    }
}

}  // namespace

// A new context that can be switched to needs a case here, or HomeNavigationController::Switch
// logs an error and stays where it is.
ContextFactory Find(ContextId id) {
    using enum ContextId;
    switch (id) {
        case Gacha:
            return Make<GachaContext>;
        case Guild:
            return Make<GuildContext>;
        case ItemShop:
            return Make<ItemShopContext>;
        case LivingWorld:
            return Make<LivingWorldContext>;
        case MainHub:
            return Make<MainHubContext>;
        case PvpCasual:
            return Make<PvpContext>;
        case Roster:
            return Make<RostersContext>;
        default:
            return nullptr;
    }
}

// Unlike the overload for ContextId it never returns null, so StartGoTo calls the result
// unchecked. There is no default case, which lets a compiler warn about a screen that was
// forgotten.
ScreenFactory Find(HomeScreen screen) {
    using enum HomeScreen;
    switch (screen) {
        case BattlePass:
            return Make<BattlePassContext>;
        case Challenge:
            return Make<ChallengeEventContext>;
        case CharacterManagement:
            return Make<CharacterManagementContext>;
        case CharacterReveal:
            return Make<CharacterRevealContext>;
        case EventHub:
            return Make<EventHubContext>;
        case Inventory:
            return Make<InventoryViewController>;
        case Locator:
            return Make<LocatorController>;
        case Mailbox:
            return Make<MailboxContext>;
        case OfferShop:
            return Make<OfferShopContext>;
        case PlayerProfile:
            return Make<PlayerProfileContext>;
        case PreBattle:
            return Make<PreBattleContext>;
        case Quests:
            return Make<QuestsContext>;
        case ThematicEvent:
            return Make<ThematicEventContext>;
    }
    // Reached just by a value that has no case above.
    throw ArgumentOutOfRangeException("screen");
}

Ref<Context> AddBattle(Context& root, const BattleLaunch& launch) {
    // The battle hangs on the root, whereas Make adds its contexts to the home.
    return root.AddChildContext<RuntimeBattleContext>(launch);
}

std::vector<ServiceDefinition> Services() {
    // Load and OnLivingWorldLoaded ask the home for some of these, so they have to be registered
    // before either runs.
    return {ServiceOf<PreBattleService, Context>(), ServiceOf<ObjectiveToasterController, Context>(),
            ServiceOf<GuildNewsController, Context>()};
}

void Preload(NavigationManager& navigation) {
    RuntimeBattleContext::Preload(navigation);
    LivingWorldContext::Preload(navigation);
    PreBattleContext::Preload(navigation);
    RostersContext::Preload(navigation);
    CharacterManagementContext::Preload(navigation);
    ItemShopContext::Preload(navigation);
    OfferShopContext::Preload(navigation);
    GachaContext::Preload(navigation);
    PvpContext::Preload(navigation);
    GuildContext::Preload(navigation);
    PlayerProfileContext::Preload(navigation);
    NarrativeSequenceContext::Preload(navigation);
    // These views are named one by one; above, a static Preload of each context decides what it
    // needs.
    navigation.PreloadView<QuestsView>();
    navigation.PreloadView<EventHubView>();
    navigation.PreloadView<InventoryView>();
    navigation.PreloadView<ShowcaseView>();
}

// The home is taken by value, so that the coroutine holds its own Ref while it is suspended.
Routine Load(Ref<Context> home) {
    const auto events = home->GetBinding<HubEventStore>();
    // The lambda keeps its own copy of the store's Ref, since it can be called long after this
    // routine has ended.
    home->GetBinding<FimbrelService>()->Follow({home.Get(), [events] { events->Load(); }});
    // This has to finish first: the view is fetched by its binding two lines below, and it is
    // registered here.
    co_yield GoToAndRegisterView<ObjectiveToasterView>(home);
    const auto toaster = home->GetBinding<ObjectiveToasterController>();
    toaster->SetView(home->GetBinding<ObjectiveToasterView>(), {ViewType::Of<ItemShopView>()});
    // One handler serves both events: the toaster stops when a mission starts and when the screen
    // before a battle opens.
    const Handler<> stopToaster = Bind<&ObjectiveToasterController::StopToaster>(toaster.Get());
    home->GetBinding<LivingWorldService>()->MissionStarting += stopToaster;
    home->GetBinding<PreBattleService>()->PreBattleOpening += stopToaster;
}

// HomeNavigationController calls this after each load of the living world, before it looks at
// whether the tutorial feature is active.
void OnLivingWorldLoaded(Context& home) { home.GetBinding<ObjectiveToasterController>()->TryShowToaster(); }

void ShowRedeemed(Context& root, const RedeemSecretCodeResponse& reply) {
    // Both bindings are looked up from the root, so the caller needs no home at hand.
    ShowRedeemablePopup(*root.GetBinding<NavigationManager>(),
                        root.GetBinding<Spending>()->ToRewards(OrEmpty(reply.DeltaResources)),
                        reply.RedeemStatus);
}

}  // namespace Havrel::HomeFeatures

/*
 * Lists the tracking services for the injection container: the channel, the balance and
 * attribution services, the providers and the facades that send events. Each row names a service
 * type and then the types it is built from, while As adds the interfaces under which others ask
 * for it. AnalyticsManager, for instance, asks for AnalyticsProvider and IAdjustService, which the
 * rows of Di2AnalyticsService and AdjustService supply.
 */
#include "app/tracking/TrackingRows.h"

#include "app/tracking/AdjustService.h"
#include "app/tracking/CoreAnalytics.h"
#include "app/tracking/Di2AnalyticsService.h"
#include "game/services/tracking/balances/AnalyticsGameBalanceProvider.h"
#include "game/services/tracking/battles/BattleEndTracking.h"
#include "game/services/tracking/characters/CharacterDi2Analytics.h"
#include "game/services/tracking/characters/UpiInventoryDi2Analytics.h"
#include "game/services/tracking/facades/AbTestDi2Analytics.h"
#include "game/services/tracking/facades/AppPopupDi2Analytics.h"
#include "game/services/tracking/facades/CrmActionCompletedDi2Analytics.h"
#include "game/services/tracking/facades/CrmActionStartDi2Analytics.h"
#include "game/services/tracking/facades/DeepLinkDi2Analytics.h"
#include "game/services/tracking/facades/GameCustomDi2Analytics.h"
#include "game/services/tracking/facades/GameProgressDi2Analytics.h"
#include "game/services/tracking/facades/GameTutorialDi2Analytics.h"
#include "game/services/tracking/facades/GuildAnalytics.h"
#include "game/services/tracking/providers/AnalyticsManager.h"
#include "models/pvp/PvpModel.h"
#include "models/roster/RosterModel.h"
#include "models/state/PlayerStateService.h"

namespace Havrel {

// The types after the first must follow the service's constructor: AdjustService takes a Context
// and then an AttributionKit, and its row says the same. A changed constructor therefore needs its
// row changed as well.
std::vector<ServiceDefinition> TrackingRows() {
    using Channel = TrackingChannel;
    using ItemActions = ItemActionDi2Analytics;
    // Rows need not stand in order of dependency: GuildAnalytics comes before the
    // GameInteractionDi2Analytics it needs. Services that list only Context fetch the rest through
    // it while running, so their rows do not show all they use. CoreAnalytics looks up
    // Di2AnalyticsService by its own type, so that row has to serve the class as well as
    // AnalyticsProvider.
    return {
        ServiceOf<Channel>(),
        ServiceOf<AnalyticsGameBalanceProvider, ResourceModel, RosterModel, IDatabaseService>(),
        ServiceOf<CharacterItems, OvrinNet::AccountInformation, ResourceModel, RosterModel>(),
        ServiceOf<AttributionKit>(),
        ServiceOf<AdjustService, Context, AttributionKit>().As<IAdjustService>(),
        ServiceOf<AnalyticsManager, AnalyticsProvider, IAdjustService, OvrinNet::DisabledServices,
                  OvrinNet::Preferences, OvrinNet::AccountInformation>(),
        ServiceOf<Di2AnalyticsService, Context>().As<AnalyticsProvider>(),

        // The facades
        ServiceOf<CharacterDi2Analytics, Channel, ItemActions, CharacterItems>(),
        ServiceOf<GuildAnalytics, GameInteractionDi2Analytics>(),
        ServiceOf<ItemActions, Channel, AnalyticsGameBalanceProvider, RosterModel>(),
        ServiceOf<GameTutorialDi2Analytics, Channel, ItemActions>(),
        ServiceOf<GameProgressDi2Analytics, Channel>(),
        ServiceOf<UpiInventoryDi2Analytics, Channel, CharacterItems>(),
        ServiceOf<GameInteractionDi2Analytics, Channel, IDatabaseService>(),
        ServiceOf<UpiGameplayEpisodeDi2Analytics, Channel, CharacterItems, IDatabaseService>(),
        ServiceOf<UpiPvpPlayerDi2Analytics, Channel, CharacterItems, IDatabaseService>(),
        ServiceOf<GameCustomDi2Analytics, Channel>(),
        ServiceOf<AbTestDi2Analytics, Channel>(),
        ServiceOf<AppPopupDi2Analytics, Channel>(),
        ServiceOf<CrmActionStartDi2Analytics, Channel>(),
        ServiceOf<CrmActionCompletedDi2Analytics, Channel>(),
        ServiceOf<DeepLinkDi2Analytics, Channel>(),
        ServiceOf<BattleEndTracking, Channel, ItemActions, UpiGameplayEpisodeDi2Analytics,
                  UpiPvpPlayerDi2Analytics, PvpModel, PlayerStateService, IDatabaseService>(),
        ServiceOf<CoreAnalytics, Context>().As<ICoreAnalytics, IPerformanceAnalytics>(),
    };
}

}  // namespace Havrel

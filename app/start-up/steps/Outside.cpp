/*
 * Joins the game to push messaging, device notifications and invitations. Each step returns the
 * task of the call it makes, so the bootstrapper can wait for it.
 */
#include "app/start-up/steps/Outside.h"

#include "game/services/app-core/contexts/AppContext.h"
#include "game/services/invites/InviteManager.h"
#include "game/services/notifications/DeviceNotifications.h"
#include "game/services/notifications/push/PushMessagingManager.h"
#include "game/ui/navigation/commands/DeepLinkManager.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel::BootSteps {

Task<> InitPushMessaging() {
    const auto pushes = RootServices::Get<PushMessagingManager>();
    const auto links = RootServices::Get<DeepLinkManager>();
    // Connected before the check below begins, so that a guild raid opened from then on already
    // finds its listener.
    pushes->GuildRaidOpened += {links.Get(), [links] { links->Debug_AddUrl("mirovantis://Guild"); }};
    return pushes->CheckAndFixDependencies();
}

Task<> InitNotifications() { return InitDeviceNotifications(AppContext::Binder()); }

Task<> InitInviteFriend() { return RootServices::Get<InviteManager>()->Initialize(); }

}  // namespace Havrel::BootSteps

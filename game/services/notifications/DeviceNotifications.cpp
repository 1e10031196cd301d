/*
 * Connects the player with push messages and local notifications, by two routes that share one
 * sign-up. After the login, the sign-up needs the legal check and a permission given earlier;
 * after the player's yes, it comes first and the device's question follows.
 */
#include "game/services/notifications/DeviceNotifications.h"

#include "backend/core/session/SessionInformation.h"
#include "backend/storage/Preferences.h"
#include "backend/storage/directories/DirectoryManager.h"
#include "engine/application/SystemInfo.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/login/CoppaGdprUtil.h"
#include "game/services/notifications/device/IAudienceService.h"
#include "game/services/notifications/local/LocalNotificationController.h"
#include "game/services/notifications/push/PushMessagingManager.h"

namespace Havrel {
namespace {

/// Pushes come in the device's language, whichever the game is played in.
void FillMandatoryTags(Context& root, IAudienceService& audience) {
    constexpr std::string_view LanguageKey = "CountryTag";
    const std::string language(ToString(SystemInfo::Device().Language()));
    OvrinNet::Preferences given(root.GetBinding<OvrinNet::DirectoryManager>(), "UrbanAirship.json");
    audience.AddTag("Google");
    // The last language is kept on disk because the audience service holds a tag until it is
    // removed. When the device goes from language A to B, A's tag is removed before B's is added;
    // an unchanged language removes nothing.
    if (const auto before = given.TryGet<std::string>(LanguageKey); before && before != language)
        audience.RemoveTag(*before);
    given.Set(LanguageKey, language);
    given.SaveToDisk();
    audience.AddTag(language);
}

void SignUpForPushes(Context& root) {
    root.GetBinding<PushMessagingManager>()->SubscribeEvents();
    const auto audience = root.GetBinding<IAudienceService>();
    audience->EnableUserNotifications();
    audience->SetNamedUser(root.GetBinding<OvrinNet::SessionInformation>()->Current().CustomerId);
    FillMandatoryTags(root, *audience);
}

}  // namespace

Task<> InitDeviceNotifications(Ref<Context> root) {
    const auto local = root->GetBinding<LocalNotificationController>();
    // Passing false means that a player who was never asked isn't asked here either; the result is
    // then false and the sign-up is skipped.
    if (CoppaGdprUtil::GetCoppaAndGdprDisabled() && co_await local->TryAuthorizeAndInitialize(false))
        SignUpForPushes(*root);
    local->ClearAllSeenNotifications();
}

Task<> EnableDeviceNotifications(Ref<Context> root) {
    SignUpForPushes(*root);
    co_await root->GetBinding<LocalNotificationController>()->TryAuthorizeAndInitialize(true);
}

}  // namespace Havrel

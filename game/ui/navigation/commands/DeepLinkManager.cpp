/*
 * Gathers links from the application, the audience service and the last opened notification into
 * one slot, where a newer link replaces an older one. They all pass through OnDeepLinkActivated,
 * which ignores blank ones, stores the others and raises UrlReceived. ConsumeUrl empties the slot
 * again.
 */
#include "game/ui/navigation/commands/DeepLinkManager.h"

#include <fmt/format.h>

#include "data/logging/HvLogger.h"
#include "engine/application/Application.h"
#include "game/services/notifications/device/IAudienceService.h"
#include "game/services/notifications/device/INotificationCenter.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

DeepLinkManager::DeepLinkManager(Ref<INotificationCenter> notifications, Ref<IAudienceService> audience)
    : _notifications(std::move(notifications)), _audience(std::move(audience)) {
    Application::DeepLinkActivated() += Bind<&DeepLinkManager::OnDeepLinkActivated>(this);
    RuntimeHook::OnApplicationPaused += Bind<&DeepLinkManager::OnApplicationPaused>(this);
    HvLogger::Log("Startup absolute url is: " + Application::AbsoluteUrl());
    // A link that was there before the subscription is fed in by hand. Nobody can have subscribed
    // to UrlReceived during construction, so this one has to be found through LastUrl.
    OnDeepLinkActivated(Application::AbsoluteUrl());
}

void DeepLinkManager::OnDeepLinkActivated(const std::string& url) {
    if (url.find_first_not_of(" \t\r\n") == std::string::npos) return;
    HvLogger::Log("OnDeepLinkActivated, [url=" + url + "]");
    _lastUrl = url;
    UrlReceived();
}

std::string DeepLinkManager::ConsumeUrl() {
    Application::AbsoluteUrl().clear();
    return std::exchange(_lastUrl, {});
}

void DeepLinkManager::OnApplicationPaused(bool isPaused) {
    if (!isPaused) ProcessNotificationLink();
}

void DeepLinkManager::ProcessNewDeepLinks() {
    if (!_lastUrl.empty()) return;
    OnDeepLinkActivated(_audience->TakeDeepLink());
    // The notification is looked at only if the audience service had no link to give.
    if (_lastUrl.empty()) ProcessNotificationLink();
}

void DeepLinkManager::ProcessNotificationLink() {
    const auto opened = _notifications->LastOpened();
    // The id is stored in the same step that compares it. If notification 7 is still the last
    // opened at the next resume, it stops here and its link isn't raised twice.
    if (!opened || std::exchange(_lastProcessedIntent, opened->Id) == opened->Id) return;
    HvLogger::Log(fmt::format("ProcessNotificationLink: Android intent Id={} URL={} Title={}", opened->Id,
                              opened->IntentData, opened->Title));
    OnDeepLinkActivated(opened->IntentData);
    _notifications->CancelDisplayed(opened->Id);
}

}  // namespace Havrel

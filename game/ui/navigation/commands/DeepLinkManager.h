#pragma once

#include <string>
#include <utility>

#include "core/events/Event.h"
#include "core/life/Ref.h"

namespace Havrel {

class IAudienceService;
class INotificationCenter;

/// Keeps the latest link from outside until the home takes it: the one that has started the game or called it
/// to the front, or that of a tapped notification.
class DeepLinkManager final : public Trackable {
public:
    DeepLinkManager(Ref<INotificationCenter> notifications, Ref<IAudienceService> audience);

    Event<> UrlReceived;

    const std::string& LastUrl() const noexcept { return _lastUrl; }
    /// A client that starts anew doesn't find it again, either.
    std::string ConsumeUrl();
    /// Looks for those that aren't announced, unless one is waiting.
    void ProcessNewDeepLinks();
    void Debug_AddUrl(const std::string& url) { OnDeepLinkActivated(url); }

private:
    void OnDeepLinkActivated(const std::string& url);
    void OnApplicationPaused(bool isPaused);
    void ProcessNotificationLink();

    const Ref<INotificationCenter> _notifications;
    const Ref<IAudienceService> _audience;
    std::string _lastUrl;
    int _lastProcessedIntent = 0;
};

}  // namespace Havrel

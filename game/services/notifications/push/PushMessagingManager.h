#pragma once

#include <span>
#include <vector>

#include "core/life/Ref.h"
#include "game/services/app-core/contexts/IDisposable.h"
#include "game/services/notifications/device/IPushService.h"
#include "support/collections/OrderedSet.h"

namespace Havrel {

class LoginService;
class SocialManager;

/// Has the device follow the topics that the backend names for this player, and passes their messages on.
class PushMessagingManager final : public Trackable, public IDisposable {
public:
    PushMessagingManager(Ref<IPushService> service, Ref<SocialManager> social, Ref<LoginService> login);

    /// The player has tapped a message about the guild's raid.
    Event<> GuildRaidOpened;

    Task<> CheckAndFixDependencies();
    /// Once the player allows notifications. Again changes nothing.
    void SubscribeEvents();
    /// Now, or as soon as there is a token.
    void FetchConfiguration();
    /// Follows the new ones, and leaves the old ones that aren't among them.
    void UpdateSubscriptions(std::span<const std::string> oldTopics, std::span<const std::string> topics);

    void Dispose() override;

private:
    void OnTokenReceived();
    void OnMessageReceived(const PushMessage& message);
    Task<> FetchTopics();

    const Ref<IPushService> _service;
    const Ref<SocialManager> _social;
    OrderedSet<std::string> _topics;
    bool _isAvailable = false;
    bool _isSubscribed = false;
    bool _hasToken = false;
    bool _fetchesWhenTokenReceived = false;
    bool _isSubscriptionDone = false;
};

}  // namespace Havrel

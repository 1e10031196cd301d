/*
 * Leads the push service from its check to the player's topics. The steps build on each other:
 * CheckAndFixDependencies makes the service available, SubscribeEvents starts it, the token allows
 * a fetch, and the fetched topics open the way for messages. Flags remember how far this has come,
 * so a step asked for too early is refused, put off or dropped, depending on the step.
 */
#include "game/services/notifications/push/PushMessagingManager.h"

#include "backend/services/account/NotificationConfiguration.h"
#include "data/logging/HvLogger.h"
#include "game/services/app-core/contexts/AppContext.h"
#include "game/services/app-core/diagnostics/AppVersionFetcher.h"
#include "game/services/app-core/diagnostics/CrashKeys.h"
#include "game/services/app-core/login/LoginService.h"
#include "game/services/social/SocialManager.h"
#include "game/services/social/notifications/NotificationProvider.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

PushMessagingManager::PushMessagingManager(Ref<IPushService> service, Ref<SocialManager> social,
                                           Ref<LoginService> login)
    : _service(std::move(service)), _social(std::move(social)) {
    // The login and a change of topics can both come before the token; FetchConfiguration then
    // notes the wish and OnTokenReceived fulfils it.
    login->Connected += Bind<&PushMessagingManager::FetchConfiguration>(this);
    _social->Services.PushTopicsChanged += Bind<&PushMessagingManager::FetchConfiguration>(this);
}

Task<> PushMessagingManager::CheckAndFixDependencies() {
    CrashKeys::Set("full_version", AppVersionFetcher::GetAppVersion(true));
    const auto problem = co_await _service->CheckAndFixDependencies();
    // The service answers with the name of a problem, so an empty answer means success.
    _isAvailable = !problem;
    problem ? HvLogger::LogError("Could not resolve all dependencies " + *problem)
            : HvLogger::Log("Initialize dependency available");
}

void PushMessagingManager::SubscribeEvents() {
    // Tested before _isSubscribed is set, so a call that comes too early doesn't use up the one
    // subscription and can be repeated.
    if (!_isAvailable) return HvLogger::Log("Cannot subscribe: the push service is not available.");
    if (std::exchange(_isSubscribed, true)) return;
    // Both handlers are bound before Start, because a service may raise TokenReceived from within
    // it, as PolledPushService does.
    _service->TokenReceived += Bind<&PushMessagingManager::OnTokenReceived>(this);
    _service->MessageReceived += Bind<&PushMessagingManager::OnMessageReceived>(this);
    _service->Start();
}

void PushMessagingManager::OnTokenReceived() {
    _hasToken = true;
    // The wish isn't cleared afterwards, so a changed token fetches the topics again.
    if (_fetchesWhenTokenReceived) FetchConfiguration();
}

void PushMessagingManager::FetchConfiguration() {
    HvLogger::Log(_hasToken ? "Fetching the configuration."
                            : "Waiting for token before fetching the configuration.");
    if (_hasToken) return Forget(FetchTopics());
    _fetchesWhenTokenReceived = true;
}

Task<> PushMessagingManager::FetchTopics() {
    OvrinNet::WebServices::NotificationConfiguration request;
    co_await request.SendAsync();
    if (request.Continue() && request.HasPayloadData())
        UpdateSubscriptions({}, request.Payload->data->CloudMessaging.TopicsToSubscribe);
}

void PushMessagingManager::UpdateSubscriptions(std::span<const std::string> oldTopics,
                                               std::span<const std::string> topics) {
    if (!_hasToken) return HvLogger::LogWarning("Subscribe failed because of missing token");
    for (const std::string& topic : topics) {
        // From old topics {a, b} to new ones {b, c}, c is subscribed, a is unsubscribed, and b is
        // left alone.
        if (std::ranges::count(oldTopics, topic) > 0) continue;
        _service->Subscribe(topic);
        _topics.Add(topic);
    }
    for (const std::string& topic : oldTopics) {
        if (std::ranges::count(topics, topic) > 0) continue;
        _service->Unsubscribe(topic);
        _topics.Remove(topic);
    }
    // Set even when no topic was named; until then, OnMessageReceived drops what arrives.
    _isSubscriptionDone = true;
}

void PushMessagingManager::OnMessageReceived(const PushMessage& message) {
    if (!_isSubscriptionDone || !message.Data) return;
    const auto feature = message.Data->find("feature");
    // A raid message counts once the player has tapped it, and is otherwise ignored. One with
    // another feature, or with none, goes to the NotificationProvider.
    if (feature == message.Data->end() || feature->second != "HAVREL-GUILD-RAID") {
        _social->GetManager<NotificationProvider>().OnMessageReceived(*message.Data);
    } else if (message.IsOpened) {
        GuildRaidOpened();
    }
}

void PushMessagingManager::Dispose() {
    if (!_service) return;
    // The exchange leaves the set empty, so disposing twice doesn't unsubscribe twice.
    for (const std::string& topic : std::exchange(_topics, {}))
        _service->Unsubscribe(topic);
}

}  // namespace Havrel

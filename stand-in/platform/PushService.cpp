/*
 * Gives each account a topic of its own and hands out the notifications that wait under it.
 * NameTopics makes the topic at the first request and stores it both ways: under the account, so
 * that later requests get the same one, and under the topic, so that Deliver can find the account
 * from the topic alone.
 */
#include "stand-in/platform/PushService.h"

#include "backend/services/account/NotificationConfiguration.h"
#include "stand-in/platform/Notifications.h"
#include "support/bytes/Guid.h"
#include "support/text/Text.h"

namespace StandIn {
namespace {

using namespace WebServices;

struct OwnTopic {
    FieldTable Fields() { return {{"name", Name}}; }
    std::string Name;
};

/// Kept under the topic's name.
struct TopicOwner {
    FieldTable Fields() { return {{"account", AccountId}}; }
    std::int64_t AccountId = 0;
};

void NameTopics(Call& call, const NotificationConfigurationBody&,
                NotificationConfigurationResponse& response) {
    std::string& topic = call.Own<OwnTopic>().Name;
    // An empty name means that the account has no topic yet. Both records are written together,
    // because Deliver skips a topic without an owner.
    if (topic.empty()) {
        topic = Guid::New().ToString();
        call.Shared<TopicOwner>(topic).AccountId = call.AccountId;
    }
    response.CloudMessaging.TopicsToSubscribe = {topic};
}

WebAnswer Deliver(Call& call, const WebAsk& ask) {
    const auto topics = ask.Query.find("topics");
    if (topics == ask.Query.end()) return {400};
    LooseList messages;
    for (const std::string_view topic : Split(topics->second, ',')) {
        const TopicOwner* const owner = call.Find<TopicOwner>(0, topic);
        // An unknown topic doesn't spoil the request: the others in the list are still answered.
        if (!owner) continue;
        // This empties the queue, so a repeated request gets only what has come since.
        for (const Notification& data : TakeNotifications(call, owner->AccountId)) {
            LooseMap message;
            for (const auto& [key, value] : data)
                message.Set(key, value);
            messages.emplace_back(std::move(message));
        }
    }
    return WebAnswer::Json(messages);
}

}  // namespace

void AddPushService(Commands& commands) {
    commands.Web.Add<NotificationConfiguration>(NameTopics);
    commands.Web.AddRoute({"", PushServicePath, Deliver});
}

}  // namespace StandIn

#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct CloudMessaging {
    std::vector<std::string> TopicsToSubscribe{};

    FieldTable Fields() { return {{"topicsToSubscribe", TopicsToSubscribe}}; }
};

struct NotificationConfigurationBody {
    std::optional<std::string> buildKey{};

    FieldTable Fields() { return {{"buildKey", buildKey, Field::Optional}}; }
};

struct NotificationConfigurationResponse {
    static constexpr CacheBehavior Cacheable{Persistence::Session, Scope::User, LoadCondition::OnSend,
                                             std::chrono::minutes(1)};

    WebServices::CloudMessaging CloudMessaging{};

    FieldTable Fields() { return {{"cloudMessaging", CloudMessaging}}; }
};

/// The topics of push notifications that the client should join.
using NotificationConfiguration =
    Get<"notificationConfiguration", NotificationConfigurationBody, NotificationConfigurationResponse>;

}  // namespace OvrinNet::WebServices

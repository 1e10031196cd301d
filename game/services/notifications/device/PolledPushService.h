#pragma once

#include <set>

#include "core/life/Ref.h"
#include "game/services/notifications/device/IPushService.h"

namespace OvrinNet {
class Configuration;
}

namespace Havrel {

/// For a device without a push service: it asks the configured "PushServiceUrl" every few seconds for the
/// messages of its topics. Without that address it only keeps the topics.
class PolledPushService final : public IPushService {
public:
    explicit PolledPushService(Ref<OvrinNet::Configuration> configuration);

    Task<std::optional<std::string>> CheckAndFixDependencies() override;
    void Start() override;
    void Subscribe(const std::string& topic) override { Topics.insert(topic); }
    void Unsubscribe(const std::string& topic) override { Topics.erase(topic); }

    std::set<std::string> Topics;

private:
    Task<> Poll();
    void Deliver(std::string_view json);

    const std::string _url;
    bool _hasStarted = false;
};

}  // namespace Havrel

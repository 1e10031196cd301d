/*
 * Passes engine callbacks and platform messages on to the events of the behavior. A component on
 * the host object carries the frame, pause and destruction callbacks, while messages come through
 * a handler registered under the host's name.
 */
#include "sdk/futures/engine/OstrelCommonAppBehavior.h"

#include "engine/application/PlatformMessages.h"
#include "engine/objects/GameObject.h"

namespace Talvera {

class OstrelCommonAppBehavior::OstrelThreadHost final : public Component {
public:
    void OnCreated() override { GetGameObject()->SurviveSceneLoads(); }
    void OnUpdate() override {
        // Me is set only after AddComponent returns, so a callback raised during the adding finds
        // it null and is dropped.
        if (Me) Me->OnUpdate();
    }
    void OnLateUpdate() override {
        if (Me) Me->OnLateUpdate();
    }
    void OnFixedUpdate() override {
        if (Me) Me->OnFixedUpdate();
    }
    void OnApplicationPause(bool isPaused) override {
        if (Me) isPaused ? Me->Pause() : Me->Resume();
    }
    void OnDestroyed() override {
        if (Me) Me->OnHostDestroyed();
    }

    Ref<OstrelCommonAppBehavior> Me;
};

OstrelCommonAppBehavior::OstrelCommonAppBehavior(GameObject& host) {
    host.AddComponent<OstrelThreadHost>()->Me = this;
    PlatformMessages::For(host.Name(), "ReceiveNativeMessage") +=
        {this, [this](const std::string& message) { OnNativeMessage(message); }};
}

}  // namespace Talvera

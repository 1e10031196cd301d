#pragma once

#include "sdk/futures/CommonAppBehavior.h"

namespace Ostrel {
class GameObject;
}

namespace Talvera {

/// Hears of frames, pauses and the platform's messages through a component on the SDK's own scene object.
class OstrelCommonAppBehavior final : public CommonAppBehavior {
public:
    explicit OstrelCommonAppBehavior(GameObject& host);

    /// The object has gone, as it does with the frame loop: nothing more will be heard.
    Event<> OnHostDestroyed;

private:
    class OstrelThreadHost;
};

}  // namespace Talvera

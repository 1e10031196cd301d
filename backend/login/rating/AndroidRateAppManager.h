#pragma once

#include <memory>

#include "backend/login/rating/IRateAppManager.h"
#include "core/life/Trackable.h"
#include "engine/application/PlatformObject.h"

namespace OvrinNet {

/// Passes the calls on to the phone. Anywhere else it does nothing.
class AndroidRateAppManager final : public Trackable, public IRateAppManager {
public:
    AndroidRateAppManager();

    void TryToShowPopup(std::string promptTitle, std::string promptRateButton, std::string promptLaterButton,
                        std::string promptCancelButton) override;
    void SetRateAppProperties(int laterDelay, int cancelDelay) override;

private:
    std::shared_ptr<PlatformObject> _objectRateApp;
};

}  // namespace OvrinNet

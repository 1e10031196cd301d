#pragma once

#include <string>

#include "core/Namespaces.h"

namespace OvrinNet {

/// The system's prompt to rate the game in its store.
class IRateAppManager {
public:
    virtual ~IRateAppManager() = default;

    virtual void TryToShowPopup(std::string promptTitle, std::string promptRateButton,
                                std::string promptLaterButton, std::string promptCancelButton) = 0;
    /// After how many days to ask again.
    virtual void SetRateAppProperties(int laterDelay, int cancelDelay) = 0;
};

}  // namespace OvrinNet

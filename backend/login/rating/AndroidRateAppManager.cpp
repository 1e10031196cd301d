#include "backend/login/rating/AndroidRateAppManager.h"

#include "engine/application/AndroidUtilities.h"
#include "engine/application/Application.h"

namespace OvrinNet {

AndroidRateAppManager::AndroidRateAppManager() {
    if (const auto classes = Application::Classes()) {
        _objectRateApp = classes->New("com.ovrin.fennimark.ovrinnet.rateapp.RateAppManager",
                                      {AndroidUtilities::GetActivity()});
    }
}

void AndroidRateAppManager::TryToShowPopup(std::string promptTitle, std::string promptRateButton,
                                           std::string promptLaterButton, std::string promptCancelButton) {
    if (_objectRateApp)
        _objectRateApp->Call("tryToShowPopup",
                             {promptTitle, promptRateButton, promptLaterButton, promptCancelButton});
}

void AndroidRateAppManager::SetRateAppProperties(int laterDelay, int cancelDelay) {
    if (_objectRateApp)
        _objectRateApp->Call("setAppRateProperties", {std::int64_t{laterDelay}, std::int64_t{cancelDelay}});
}

}  // namespace OvrinNet

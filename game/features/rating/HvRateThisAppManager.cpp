/*
 * Decides whether the player may be asked for a rating, and keeps the answer and the number of
 * store prompts in the preferences. CanDisplayPopup looks at the switches and the stored answer,
 * while TryBeginPrompt looks at the yearly count; a caller needs a yes from both. The setters
 * write the answer that CanDisplayPopup reads the next time.
 */
#include "game/features/rating/HvRateThisAppManager.h"

#include "backend/core/configuration/DisabledServices.h"
#include "backend/core/information/BuildInformation.h"
#include "backend/login/rating/IRateAppManager.h"
#include "backend/storage/Preferences.h"
#include "data/FeatureData.h"
#include "data/localization/LocalizationUtil.h"
#include "data/time/TimeUtil.h"
#include "game/services/app-core/features/FeatureGate.h"

namespace Havrel {

Ref<OvrinNet::Preferences> HvRateThisAppManager::Stored() const {
    return _root->GetBinding<OvrinNet::Preferences>();
}

std::int64_t HvRateThisAppManager::Number(std::string_view key) const {
    // A key that was never stored reads as 0, which stands for no answer yet, no prompts counted
    // and no date.
    return Stored()->TryGet<std::int64_t>(key).value_or(0);
}

RateAnswer HvRateThisAppManager::Answer() const { return static_cast<RateAnswer>(Number("RateAnswer")); }

void HvRateThisAppManager::Store(RateAnswer answer) {
    // Values set earlier by the caller reach the disk with this save, so SetAccept and
    // SetRemindMeLater set theirs before they call Store.
    Stored()->Set("RateAnswer", static_cast<int>(answer));
    Stored()->SaveToDisk();
}

void HvRateThisAppManager::StorePrompts(std::int64_t count, std::int64_t lastShown) {
    Stored()->Set("PopupCount", count);
    Stored()->Set("LastShown", lastShown);
    Stored()->SaveToDisk();
}

bool HvRateThisAppManager::CanDisplayPopup() const {
    if (_root->GetBinding<OvrinNet::DisabledServices>()->IsDisabled("RATEAPP")) return false;
    const auto feature = FeatureOf(*_root, PseudoEnums::Feature::RateApp);
    // Either flag is enough to pass here, and so is missing feature data; MayAsk in TryRateApp.cpp
    // is stricter.
    if (feature && !feature->IsReleased && !feature->IsEnabled) return false;
    // Accept and Decline end the asking for good. Later allows it again once the stored time has
    // been reached.
    return Answer() == RateAnswer::NotSet ||
           (Answer() == RateAnswer::Later && TimeUtil::GetElapsedMs(Number("LaterTime")) >= 0);
}

bool HvRateThisAppManager::TryBeginPrompt() {
    constexpr int MaxYearlyPopups = 3;
    if (Number("PopupCount") < MaxYearlyPopups) return true;
    // The year runs from the last prompt, not the first: with prompts on days 0, 100 and 200, the
    // next is allowed a year after day 200.
    if (TimeUtil::GetElapsedMs(Number("LastShown")) < TimeUtil::YearsToMsLong) return false;
    StorePrompts(0, 0);
    return true;
}

void HvRateThisAppManager::ShowSystemPopup(std::string title, std::string rateButton, std::string laterButton,
                                           std::string cancelButton) const {
    _root->GetBinding<OvrinNet::IRateAppManager>()->TryToShowPopup(
        std::move(title), std::move(rateButton), std::move(laterButton), std::move(cancelButton));
}

void HvRateThisAppManager::ShowSystemPopup() {
    ShowSystemPopup(LocalizationUtil::Localize("IDS_RATE_APP_SYSTEM_TITLE"),
                    LocalizationUtil::Localize("IDS_RATE_APP_SYSTEM_NOW"),
                    LocalizationUtil::Localize("IDS_RATE_APP_SYSTEM_LATER"), "");
    // Counted whatever became of the prompt, as TryToShowPopup's outcome isn't looked at here.
    StorePrompts(Number("PopupCount") + 1, TimeUtil::GetUtcUnixTimestampMs());
}

void HvRateThisAppManager::SetAccept() {
    Stored()->Set("RateThisAppGameVersion", _root->GetBinding<OvrinNet::BuildInformation>()->GameVersion);
    Store(RateAnswer::Accept);
    ShowSystemPopup();
}

void HvRateThisAppManager::SetRemindMeLater(int laterDelay, int cancelDelay) {
    // Stores the moment from which asking is allowed again, not the delay: 7 days give now plus
    // 604,800,000 ms.
    Stored()->Set("LaterTime", TimeUtil::GetUtcUnixTimestampMs() + laterDelay * TimeUtil::DaysToMsLong);
    _root->GetBinding<OvrinNet::IRateAppManager>()->SetRateAppProperties(laterDelay, cancelDelay);
    Store(RateAnswer::Later);
}

}  // namespace Havrel

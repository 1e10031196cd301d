/*
 * Carries a popup's texts, button keys and handlers from the social layer to whoever shows it. A
 * caller fills in one of the structs, leaves the other fields at their defaults and gives it by
 * value to the matching method of the interface.
 */
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/events/Handler.h"
#include "game/services/app-core/popups/ISystemPopups.h"

namespace Havrel {

// A text that is given wins over its key.

struct ConfirmationPopupInfo {
    // The keys are views and own nothing: what they point to has to live as long as the popup
    // reads them, as a literal does. The given texts are owned.
    std::string_view TitleLocalizationKey{};
    std::optional<std::string> TitleText{};
    std::string_view MessageLocalizationKey{};
    std::optional<std::string> MessageText{};
    std::string_view ButtonLocalizationKey = "IDS_GLOBAL_OK_BTN";
    Handler<> ConfirmCallback{};
    Handler<> DismissCallback{};
    bool ShowClose = false;
};

struct YesNoPopupInfo {
    std::string_view TitleLocalizationKey{};
    std::optional<std::string> TitleText{};
    std::string_view MessageLocalizationKey{};
    std::optional<std::string> MessageText{};
    std::string_view ConfirmButtonLocalizationKey{};
    std::string_view CancelButtonLocalizationKey{};
    Handler<> ConfirmCallback{};
    /// Also for backing out.
    Handler<> CancelCallback{};
};

/// The plain popups of the social layer.
class ISocialNavigation {
public:
    virtual ~ISocialNavigation() = default;

    virtual void ShowConfirmationPopup(ConfirmationPopupInfo info) = 0;
    virtual void ShowYesNoPopup(YesNoPopupInfo info) = 0;
    virtual void ShowFloatingNotification(std::string_view key) = 0;
};

}  // namespace Havrel

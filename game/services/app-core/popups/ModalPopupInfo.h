#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/events/Handler.h"

// What the two plain modals show and do. Their texts are localised already.

namespace Havrel {

struct ModalConfirmPopupInfo {
    std::string Title;
    std::string Description;
    std::string ButtonText;
    Handler<> ConfirmCallback;
    /// For every other way in which it closes.
    Handler<> BackOutCallback;
    bool CanBackOut = true;
    /// The name of a sorting layer.
    std::optional<std::string_view> LayerOverride;
};

struct ModalTwoChoicesPopupInfo {
    std::string Title;
    std::string Description;
    std::string PrimaryButtonText;
    std::string SecondaryButtonText;
    Handler<> PrimaryCallback;
    Handler<> SecondaryCallback;
    Handler<> BackoutCallback;
    /// The close button shows only when both hold.
    bool ShowClose = true;
    bool CanBackOut = true;
    std::optional<std::string_view> LayerOverride;
};

}  // namespace Havrel

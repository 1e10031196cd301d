#pragma once

#include "core/events/Handler.h"
#include "core/life/Ref.h"

namespace Havrel {

class PlayerInfo;

/// Why a name is asked for.
enum class ChangeGamerIdContext {
    /// A feature needs one.
    Gate,
    /// The hub has found that he must have another.
    Bootstrap,
    Rename,
    Automation
};

enum class GamerIdErrorType {
    TooManyAttempts,
    UnsupportedCharacter,
    Default,
    Burnt,
    Refused,
    Taken,
    Timeout
};

/// The popups about gamer ids.
class IGamerIdNavigation {
public:
    struct Change {
        ChangeGamerIdContext Context;
        bool IsPaid;
        /// Called once, however the popup closes, with whether he has a new name.
        Handler<bool> OnDone;
    };

    virtual ~IGamerIdNavigation() = default;

    virtual void ShowChangeGamerIdView(Change change) = 0;
    /// For children, who pick among names that are made up for them.
    virtual void ShowChangeGamerIdCoppaView(Change change) = 0;
    virtual void ShowReportGamerIdView(Ref<PlayerInfo> player) = 0;
    virtual void ShowError(GamerIdErrorType error) = 0;
    /// Tells whether he has agreed to the price.
    virtual void ShowRenamePurchaseConfirmation(Handler<bool> onAnswered) = 0;
};

}  // namespace Havrel

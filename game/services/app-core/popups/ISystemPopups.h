#pragma once

#include <functional>
#include <optional>
#include <string>

#include "backend/core/session/LegislationState.h"
#include "game/services/app-core/login/LoginType.h"
#include "game/services/app-core/popups/ModalPopupInfo.h"
#include "support/time/DateTime.h"

namespace Havrel {

/// A popup as seen by whoever has asked for it. It counts as open from then on, also while it still loads.
struct OpenPopup {
    std::function<bool()> IsOpen = [] { return false; };
    /// Does nothing once it has closed.
    std::function<void()> Close = [] {};
};

/// What tells the player one account from another.
struct AccountInfo {
    std::string GamerId;
    std::string Level;
    std::string SupportKey;
};

enum class AccountChoice { Local, Remote, Cancel };

/// The popups that login and connection need. The screens that they are made of lie far above the core.
class ISystemPopups {
public:
    /// When the player last signed in that way on this device, if ever.
    using LastLogins = std::function<std::optional<DateTime>(LoginType)>;

    virtual ~ISystemPopups() = default;

    /// Whether navigation is set up, so that any can be shown.
    virtual bool IsReady() const = 0;

    virtual void ShowConfirmModal(ModalConfirmPopupInfo info, bool isOverlayPopup) = 0;
    virtual void ShowTwoChoicesModal(ModalTwoChoicesPopupInfo info) = 0;

    /// Tells whether the player is over the limit.
    virtual void ShowAgeGatePopup(int ageLimit, Handler<bool> onAnswered) = 0;
    virtual void ShowLegalPopup(OvrinNet::LegislationState state, Handler<> onAccepted) = 0;
    virtual void ShowMultiLoginPopup(LastLogins lastLogins, Handler<LoginType> onSelected) = 0;
    virtual void ShowAppUpdatePopup(Handler<> onAccepted) = 0;
    /// Has the player confirm either account before it tells the choice.
    virtual void ShowAccountConflictPopup(AccountInfo local, AccountInfo remote,
                                          Handler<AccountChoice> onChosen) = 0;

    /// A message without a button or a way back.
    virtual OpenPopup ShowActionPopup(std::string messageKey) = 0;
    virtual OpenPopup ShowLongServerCallPopup() = 0;
    /// Closes by itself when the time is up.
    virtual OpenPopup ShowRateLimitExceededPopup(int seconds) = 0;
};

}  // namespace Havrel

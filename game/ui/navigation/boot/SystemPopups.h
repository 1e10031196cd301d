/*
 * Declares the implementation of ISystemPopups, through which popups can be requested without
 * touching the navigation manager. Requests that need an answer deliver it to a callback, while
 * those that last as long as some condition return an OpenPopup.
 */
#pragma once

#include "core/life/Ref.h"
#include "game/services/app-core/popups/ISystemPopups.h"

namespace Havrel {

class NavigationManager;

/// Shows what login and connection ask for.
class SystemPopups final : public Trackable, public ISystemPopups {
public:
    explicit SystemPopups(Ref<NavigationManager> navigation) : _navigation(std::move(navigation)) {}

    bool IsReady() const override;
    void ShowConfirmModal(ModalConfirmPopupInfo info, bool isOverlayPopup) override;
    void ShowTwoChoicesModal(ModalTwoChoicesPopupInfo info) override;
    void ShowAgeGatePopup(int ageLimit, Handler<bool> onAnswered) override;
    void ShowLegalPopup(OvrinNet::LegislationState state, Handler<> onAccepted) override;
    void ShowMultiLoginPopup(LastLogins lastLogins, Handler<LoginType> onSelected) override;
    void ShowAppUpdatePopup(Handler<> onAccepted) override;
    void ShowAccountConflictPopup(AccountInfo local, AccountInfo remote,
                                  Handler<AccountChoice> onChosen) override;
    // Keep the result: the player can't back out of this popup, so its opener needs it to close
    // the popup.
    OpenPopup ShowActionPopup(std::string messageKey) override;
    OpenPopup ShowLongServerCallPopup() override;
    // Closes by itself after that many seconds, unless the returned Close is called sooner.
    OpenPopup ShowRateLimitExceededPopup(int seconds) override;

private:
    const Ref<NavigationManager> _navigation;
};

}  // namespace Havrel

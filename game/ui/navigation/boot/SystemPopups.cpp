/*
 * Turns requests for system dialogs into popups of the navigation manager, and the player's answer
 * back into a typed callback. Most questions share one handler, which is given a function that
 * fills the view and another that receives the answer as a number. Popups that only report
 * something come back as a pair of functions, one to ask whether the popup is open and one to
 * close it. The account conflict has a handler of its own, because a choice there needs a second
 * confirmation.
 */
#include "game/ui/navigation/boot/SystemPopups.h"

#include "data/constants/GameConstants.h"
#include "data/localization/LocalizationUtil.h"
#include "game/services/app-core/popups/DescribeAccount.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/boot/BootPopupViews.h"
#include "game/ui/navigation/modals/ModalPopupHandlers.h"
#include "runtime-kit/tasks/Delay.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {
namespace {

/// Has to be answered, and tells the answer.
template <class TView>
class GatePopupHandler final : public QuestionPopupHandler<TView> {
public:
    // Both functions are kept for the life of the handler, so what they capture has to be held by
    // value, as the callers below do.
    GatePopupHandler(std::function<void(TView&)> fill, Handler<int> onAnswered)
        : _fill(std::move(fill)), _onAnswered(std::move(onAnswered)) {}

private:
    void Fill(TView& view) override { _fill(view); }
    void OnAnswered(int answer) override { _onAnswered(answer); }

    const std::function<void(TView&)> _fill;
    const Handler<int> _onAnswered;
};

// Keeps both accounts, because the confirmation it opens describes the one that would be given up.
class AccountConflictPopupHandler final : public QuestionPopupHandler<AccountConflictPopupView> {
public:
    AccountConflictPopupHandler(Ref<NavigationManager> navigation, AccountInfo local, AccountInfo remote,
                                Handler<AccountChoice> onChosen)
        : _navigation(std::move(navigation)),
          _local(std::move(local)),
          _remote(std::move(remote)),
          _onChosen(std::move(onChosen)) {}

private:
    void Fill(AccountConflictPopupView& view) override { view.SetAccounts(_local, _remote); }
    // The view's answers have to equal the values of AccountChoice, since the cast checks nothing.
    void OnAnswered(int answer) override { _onChosen(static_cast<AccountChoice>(answer)); }

    // Either account is kept at the cost of the other.
    void OnButton(int answer) override {
        const auto choice = static_cast<AccountChoice>(answer);
        // Cancelling gives up neither account, so it's answered without a confirmation.
        if (choice == AccountChoice::Cancel) return QuestionPopupHandler::OnButton(answer);
        const bool keepsLocal = choice == AccountChoice::Local;
        // The description is of the account that isn't kept: choosing Local describes `_remote`,
        // and choosing the other describes `_local`. Only the confirm callback passes the original
        // answer on to the base handler, so until then the conflict counts as unanswered.
        ShowConfirmModal(
            *_navigation,
            {.Title = LocalizationUtil::Localize(keepsLocal ? "IDS_BOOT_ACCOUNTS_SYNC_LOCAL_TITLE"
                                                            : "IDS_BOOT_ACCOUNTS_SYNC_REMOTE_TITLE"),
             .Description =
                 DescribeAccount("IDS_BOOT_ACCOUNTS_SWITCH_CONFIRM_DESC", keepsLocal ? _remote : _local),
             .ButtonText = LocalizationUtil::Localize("IDS_BOOT_CONFIRM_BTN"),
             .ConfirmCallback = {this, [this, answer] { QuestionPopupHandler::OnButton(answer); }},
             .LayerOverride = GameConstants::OverLoadingPopupLayer});
    }

    const Ref<NavigationManager> _navigation;
    const AccountInfo _local;
    const AccountInfo _remote;
    const Handler<AccountChoice> _onChosen;
};

/// Stays until whoever has opened it closes it.
template <class TView>
class ActionPopupHandler final : public PopupHandlerBase<TView> {
public:
    explicit ActionPopupHandler(std::string messageKey) : _messageKey(std::move(messageKey)) {}

    bool CanBackOut() const override { return false; }
    void OnShow() override {
        // The view gets its text before the base class goes on with showing it.
        this->PopupView()->Initialize(_messageKey);
        PopupHandler::OnShow();
    }
    // Clears the flag here as well, so that IsOpen turns false when something other than the
    // returned Close has closed the popup.
    void OnClose() override { IsActive = false; }

    // Public because the functions from ShowAction read and clear it. It's true from construction
    // on, so IsOpen doesn't depend on OnShow having run.
    bool IsActive = true;

private:
    const std::string _messageKey;
};

template <class TView>
OpenPopup ShowAction(NavigationManager& navigation, std::string messageKey) {
    const auto handler =
        navigation.ShowPopup<ActionPopupHandler<TView>>(nullptr, std::move(messageKey)).Handler;
    // Both functions refer to the same handler, so copies of the OpenPopup share one flag, and
    // closing through one shows in the others.
    return {.IsOpen = [handler] { return handler->IsActive; },
            .Close =
                [handler] {
                    // The flag is cleared before Close is called, so a second call does nothing,
                    // whoever makes it.
                    if (std::exchange(handler->IsActive, false)) handler->Close();
                }};
}

// Takes the popup by value, because the coroutine goes on after its caller has returned and a
// reference would dangle.
Task<> CloseAfter(int seconds, OpenPopup popup) {
    co_await Delay(seconds);
    popup.Close();
}

}  // namespace

// None of the methods that show a popup asks this, so it's up to the caller to do so first.
bool SystemPopups::IsReady() const { return static_cast<bool>(_navigation->Model().ContextRoot); }

void SystemPopups::ShowConfirmModal(ModalConfirmPopupInfo info, bool isOverlayPopup) {
    // The qualified name reaches the free function; without it the call would find this member of
    // the same name.
    Havrel::ShowConfirmModal(*_navigation, std::move(info), nullptr, isOverlayPopup);
}

void SystemPopups::ShowTwoChoicesModal(ModalTwoChoicesPopupInfo info) {
    Havrel::ShowTwoChoicesModal(*_navigation, std::move(info));
}

void SystemPopups::ShowAgeGatePopup(int ageLimit, Handler<bool> onAnswered) {
    // The answer 0 becomes false, and any other number true.
    _navigation->ShowPopup<GatePopupHandler<AgeGatePopupView>>(
        nullptr, [ageLimit](auto& view) { view.SetAgeLimit(ageLimit); },
        [onAnswered](int isOverage) { onAnswered(isOverage != 0); });
}

void SystemPopups::ShowLegalPopup(OvrinNet::LegislationState state, Handler<> onAccepted) {
    // There is nothing to choose here, so any answer counts as acceptance and its number is
    // dropped.
    _navigation->ShowPopup<GatePopupHandler<LegalPopupView>>(
        nullptr, [state](auto& view) { view.SetState(state); }, [onAccepted](int) { onAccepted(); });
}

void SystemPopups::ShowMultiLoginPopup(LastLogins lastLogins, Handler<LoginType> onSelected) {
    _navigation->ShowPopup<GatePopupHandler<MultiLoginPopupView>>(
        nullptr, [lastLogins](auto& view) { view.SetLastLogins(lastLogins); },
        [onSelected](int type) { onSelected(static_cast<LoginType>(type)); });
}

void SystemPopups::ShowAppUpdatePopup(Handler<> onAccepted) {
    _navigation->ShowPopup<GatePopupHandler<AppUpdatePopupView>>(
        nullptr, [](auto&) {}, [onAccepted](int) { onAccepted(); });
}

void SystemPopups::ShowAccountConflictPopup(AccountInfo local, AccountInfo remote,
                                            Handler<AccountChoice> onChosen) {
    _navigation->ShowPopup<AccountConflictPopupHandler>(nullptr, _navigation, std::move(local),
                                                        std::move(remote), std::move(onChosen));
}

OpenPopup SystemPopups::ShowActionPopup(std::string messageKey) {
    return ShowAction<ActionPopupView>(*_navigation, std::move(messageKey));
}

OpenPopup SystemPopups::ShowLongServerCallPopup() {
    return ShowAction<LongServerCallPopupView>(*_navigation, "IDS_LONG_CALL_DESC");
}

OpenPopup SystemPopups::ShowRateLimitExceededPopup(int seconds) {
    const OpenPopup popup = ShowAction<RateLimitExceededPopupView>(*_navigation, "IDS_RATE_LIMIT_DESC");
    // The timer holds a copy of what the caller gets. If the caller closes the popup first, the
    // timer later finds the flag cleared and does nothing.
    Forget(CloseAfter(seconds, popup));
    return popup;
}

}  // namespace Havrel

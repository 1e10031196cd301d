/*
 * Turns popups that report through callbacks into tasks that can be awaited. A method creates a
 * completion source, gives the popup a callback that holds a copy of it, and returns its task,
 * which ends when the player answers. `ExecuteErrorPopup` picks the popup that fits a failure.
 * Buttons that start the client anew go through `Restart`, which fails the task instead of
 * completing it, so callers have to expect an exception there. Code that may run early in a start
 * has to await `ReadyToDisplayPopup` before it asks for a popup.
 */
#include "game/services/app-core/popups/NetworkPopupController.h"

#include "backend/core/configuration/Configuration.h"
#include "backend/core/errors/LoginException.h"
#include "backend/services/status/StatusException.h"
#include "backend/services/status/StatusInfo.h"
#include "backend/storage/Preferences.h"
#include "data/constants/GameConstants.h"
#include "data/localization/LocalizationUtil.h"
#include "data/localization/PlayerText.h"
#include "engine/application/Application.h"
#include "engine/loop/Time.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/login/ConnectionExceptions.h"
#include "game/services/app-core/login/LoginService.h"
#include "game/services/app-core/login/SignInMethods.h"
#include "game/services/app-core/popups/OpenWebPage.h"
#include "game/services/app-core/start-up/IStartUp.h"
#include "game/services/app-core/texts/LocalizationHelper.h"
#include "runtime-kit/tasks/Delay.h"
#include "support/diagnostics/ExceptionExtensions.h"

namespace Havrel {
namespace {

using OvrinNet::LegislationState;

constexpr double ReadyTimeout = 10;

// The callback holds a copy of the source that shares its state, so the task can still complete
// after the method that made it has returned. With `TrySetResult` a second call changes nothing.
Handler<> Completing(const TaskCompletionSource<>& source) {
    return [source] { source.TrySetResult(); };
}

template <class T>
Handler<T> Answering(const TaskCompletionSource<T>& source) {
    return [source](T answer) { source.TrySetResult(answer); };
}

}  // namespace

Ref<ISystemPopups> NetworkPopupController::Popups() const { return _root->GetBinding<ISystemPopups>(); }

bool NetworkPopupController::IsReady() const {
    // The popups may not be bound yet, hence the lookup that can come back empty. The other
    // bindings are asked for only once the popups are ready. A start that skips localisation
    // counts as ready without its texts.
    const auto popups = _root->TryGetBinding<ISystemPopups>();
    return popups && popups->IsReady() &&
           (_root->GetBinding<LocalizationHelper>()->IsSystemLocalizationLoaded() ||
            _root->GetBinding<IStartUp>()->BootstrapSkipLocalization);
}

Task<> NetworkPopupController::ReadyToDisplayPopup() {
    // Readiness is tested before the clock, so nothing is awaited when all is there already, and
    // popups that become ready in the very frame of the limit still pass.
    for (const double limit = Time::RealNow() + ReadyTimeout; !IsReady(); co_await DelayOneFrame()) {
        if (Time::RealNow() >= limit)
            throw TimeoutException(
                "Trying to display a login popup but localization and navigation were not available.");
    }
}

Task<LoginType> NetworkPopupController::ExecuteMultiLoginPopup(ISystemPopups::LastLogins lastLogins) {
    const TaskCompletionSource<LoginType> selection;
    Popups()->ShowMultiLoginPopup(std::move(lastLogins), Answering(selection));
    return selection.Task();
}

Task<AgeGateAnswer> NetworkPopupController::ExecuteAgeGatePopup(int ageLimit) {
    const TaskCompletionSource<AgeGateAnswer> answer;
    // The popup tells only yes or no, so an age is derived that fits the answer. With a limit of
    // 13, a player over it gets `Overage` and 13, another gets `Underage` and 12.
    Popups()->ShowAgeGatePopup(ageLimit, [answer, ageLimit](bool isOverLimit) {
        answer.TrySetResult(isOverLimit ? AgeGateAnswer{LegislationState::Overage, ageLimit}
                                        : AgeGateAnswer{LegislationState::Underage, ageLimit - 1});
    });
    return answer.Task();
}

Task<> NetworkPopupController::ExecuteLegalPopup(LegislationState state) {
    const TaskCompletionSource<> accepted;
    Popups()->ShowLegalPopup(state, Completing(accepted));
    return accepted.Task();
}

Task<AccountChoice> NetworkPopupController::ExecuteAccountConflictPopup(AccountInfo local,
                                                                        AccountInfo remote) {
    const TaskCompletionSource<AccountChoice> choice;
    Popups()->ShowAccountConflictPopup(std::move(local), std::move(remote), Answering(choice));
    return choice.Task();
}

OpenPopup NetworkPopupController::ShowReconnectPopup() {
    return Popups()->ShowActionPopup("IDS_RECONNECTING_TITLE");
}

// Failures that need a popup of their own are picked out before `NetworkErrorOf` sorts the rest. A
// manual disconnection shows nothing and is done at once. Lack of disk space is kept from the
// folder popup because it has a description of its own, `DiskSpace`.
Task<> NetworkPopupController::ExecuteErrorPopup(const std::exception_ptr& failure) {
    using namespace OvrinNet;
    if (IsAnyOf<DisconnectionManualException>(failure)) return CompletedTask();
    if (IsAnyOf<WebServices::StatusRetiredException, LoginOutOfDateException>(failure))
        return ShowAppUpdatePopup();
    if (IsAnyOf<WebServices::StatusOfflineException>(failure)) return ShowMaintenancePopup();
    if (IsAnyOf<PreferencesException>(failure) && !IsAnyOf<PreferencesInsufficientSpaceException>(failure))
        return ShowFolderPopup();
    return ExecuteErrorPopup(NetworkErrorOf(failure));
}

// A bump offers two choices and so can't use the plain error popup. The button text, callbacks and
// layer that are left out here are filled in by `ShowErrorPopup`.
Task<> NetworkPopupController::ExecuteErrorPopup(NetworkError error) {
    if (error == NetworkError::Bump) return ShowBumpPopup();
    const bool isBan = error == NetworkError::PermBan || error == NetworkError::TempBan;
    return ShowErrorPopup({.Title = LocalizationUtil::Localize(TitleKeyOf(error)),
                           .Description = LocalizationUtil::Localize(DescriptionKeyOf(error))},
                          !isBan);
}

Task<> NetworkPopupController::ShowAppUpdatePopup() {
    const TaskCompletionSource<> accepted;
    // The store's address is read when the popup is shown and kept in the callback. The page is
    // opened before the task completes, so whoever awaits it goes on only after that.
    Popups()->ShowAppUpdatePopup(
        [accepted, store = _root->GetBinding<OvrinNet::Configuration>()->GetString("StoreURL")] {
            OpenWebPage(store);
            accepted.TrySetResult();
        });
    return accepted.Task();
}

Task<> NetworkPopupController::ShowMaintenancePopup() {
    // There may be no status info, in which case the popup appears with an empty description.
    const auto& status = _root->GetBinding<OvrinNet::WebServices::StatusInfo>()->Info();
    return ShowErrorPopup({.Title = LocalizationUtil::Localize("IDS_BOOT_ERROR_TITLE"),
                           .Description = status ? status->Message : "",
                           .CanBackOut = false},
                          false);
}

Task<> NetworkPopupController::ShowFolderPopup() {
    return ShowErrorPopup({.Title = LocalizationUtil::Localize("IDS_BOOT_ERROR_TITLE"),
                           .Description = LocalizationUtil::SetLocalizationVariable(
                               LocalizationUtil::Localize("IDS_BOOT_ERROR_FOLDER_DESC"), "Folder",
                               PlayerText(Application::PersistentDataPath()).Markup())},
                          true);
}

// When there is no choice of methods, the player gets a popup with a single button and the guest
// text. Otherwise the first button completes the task, and the second fails it by way of
// `SwitchAccounts`.
Task<> NetworkPopupController::ExecuteNewAccountPopup(std::int64_t formerAccountId) {
    const bool canSwitch = HasChoiceOfMethods(*_root);
    const std::string title = LocalizationUtil::Localize("IDS_BOOT_ACCOUNTS_NEW_TITLE");
    const std::string description = LocalizationUtil::SetLocalizationVariable(
        LocalizationUtil::Localize(canSwitch ? "IDS_BOOT_ACCOUNTS_NEW_DESC"
                                             : "IDS_BOOT_ACCOUNTS_NEW_GUEST_DESC"),
        "AccountId", std::to_string(formerAccountId));
    const std::string goOn = LocalizationUtil::Localize("IDS_CONTINUE_BTN");
    if (!canSwitch)
        return ShowErrorPopup(
            {.Title = title, .Description = description, .ButtonText = goOn, .CanBackOut = false}, true);

    // Backing out is turned off below and has no callback. If it were allowed without one, closing
    // the popup that way would leave the task waiting for good.
    const TaskCompletionSource<> done;
    Popups()->ShowTwoChoicesModal(
        {.Title = title,
         .Description = description,
         .PrimaryButtonText = goOn,
         .SecondaryButtonText = LocalizationUtil::Localize("IDS_BOOT_ACCOUNTS_SWITCH_BTN"),
         .PrimaryCallback = Completing(done),
         .SecondaryCallback = {this, [this, done] { SwitchAccounts(done); }},
         .CanBackOut = false,
         .LayerOverride = GameConstants::OverLoadingPopupLayer});
    return done.Task();
}

// Both buttons lead to `Restart`, so this task doesn't complete normally: whichever the player
// presses, it fails with a `DoNotReconnectException`.
Task<> NetworkPopupController::ShowBumpPopup() {
    const TaskCompletionSource<> done;
    Popups()->ShowTwoChoicesModal(
        {.Title = LocalizationUtil::Localize(TitleKeyOf(NetworkError::Bump)),
         .Description = LocalizationUtil::Localize(DescriptionKeyOf(NetworkError::Bump)),
         .PrimaryButtonText = LocalizationUtil::Localize("IDS_BOOT_ERROR_BTN"),
         .SecondaryButtonText = LocalizationUtil::Localize("IDS_BOOT_ACCOUNTS_SWITCH_BTN"),
         // Also with the same account: what the other device has done to it is not known here.
         .PrimaryCallback = {this, [this, done] { Restart(done); }},
         .SecondaryCallback = {this, [this, done] { SwitchAccounts(done); }},
         .CanBackOut = false,
         .LayerOverride = GameConstants::OverLoadingPopupLayer});
    return done.Task();
}

// The credentials go before the restart, so that the new start doesn't find those of the former
// account.
void NetworkPopupController::SwitchAccounts(const TaskCompletionSource<>& question) {
    _root->GetBinding<LoginService>()->RemoveAllCredentials();
    Restart(question);
}

// The restart is requested before the task fails, so it has been asked for by the time the waiting
// code resumes. The exception keeps that code from going on as if the player had merely closed a
// popup.
void NetworkPopupController::Restart(const TaskCompletionSource<>& question) {
    _root->GetBinding<IStartUp>()->ReBootstrap();
    question.TrySetException(std::make_exception_ptr(DoNotReconnectException()));
}

// Confirming and backing out share one source and end the task alike. Any callbacks or layer that
// the caller has set are overwritten, while a button text is replaced only when it is empty.
Task<> NetworkPopupController::ShowErrorPopup(ModalConfirmPopupInfo info, bool isOverlayPopup) {
    const TaskCompletionSource<> done;
    if (info.ButtonText.empty()) info.ButtonText = LocalizationUtil::Localize("IDS_BOOT_ERROR_BTN");
    info.ConfirmCallback = info.BackOutCallback = Completing(done);
    info.LayerOverride = GameConstants::OverLoadingPopupLayer;
    Popups()->ShowConfirmModal(std::move(info), isOverlayPopup);
    return done.Task();
}

}  // namespace Havrel

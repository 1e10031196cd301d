/*
 * Asks the player about notifications, the IDFA permission and an update of the game data, with
 * one popup handler for each question. The `Show` functions get the navigator from the context and
 * pass the same context as injector, so the view gets its services from there. The notification
 * popup leaves a mark in the settings when it closes, and `OfferNotifications` looks for that mark
 * before it asks.
 */
#include "game/ui/navigation/boot/PermissionPopups.h"

#include "data/localization/LocalizationUtil.h"
#include "data/logging/HvLogger.h"
#include "engine/application/PlayerSettings.h"
#include "game/services/app-core/databases/DatabaseService.h"
#include "game/services/app-core/login/CoppaGdprUtil.h"
#include "game/services/notifications/DeviceNotifications.h"
#include "game/services/notifications/local/LocalNotificationController.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/widgets/builder/Builder.h"
#include "runtime-kit/injection/RootServices.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {
namespace {

// The buttons send these as plain numbers, 0 and 1, and the handlers compare the answer with the
// names.
enum Answer { Refused, Accepted };

constexpr const char* WasAskedKey = "WasAskedForNotifications";

void AddAnswers(const Node& dialog, const char* acceptKey, const char* refuseKey) {
    const auto buttons = dialog.Row().ContentX(Align::Stretch).Gap(Space::Medium);
    buttons.SecondaryButton("Refuse", refuseKey).OnClick(&QuestionPopupView::Answer, int{Refused});
    buttons.PrimaryButton("Accept", acceptKey).OnClick(&QuestionPopupView::Answer, int{Accepted});
}

class LocalNotificationPopupHandler final : public QuestionPopupHandler<LocalNotificationPopupView> {
public:
    explicit LocalNotificationPopupHandler(Handler<> closeCallback)
        : _closeCallback(std::move(closeCallback)) {}

    bool CanBackOut() const override { return true; }
    // Sets the mark whatever the answer was, so a refusal counts as asked, too. It is saved before
    // the callback, so a failure there can't lose it.
    void OnClose() override {
        PlayerSettings::SetInt(WasAskedKey, 1);
        PlayerSettings::Save();
        if (_closeCallback) _closeCallback();
    }

private:
    void Fill(LocalNotificationPopupView&) override {}
    void OnAnswered(int answer) override {
        // Not awaited, so the popup doesn't wait for the outcome. The task gets the binder of
        // `AppContext` and not the context that opened the popup.
        if (answer == Accepted) Forget(EnableDeviceNotifications(AppContext::Binder()));
    }

    const Handler<> _closeCallback;
};

class IdfaPermissionPopupHandler final : public QuestionPopupHandler<IdfaPermissionPopupView> {
    bool CanBackOut() const override { return true; }
    void Fill(IdfaPermissionPopupView& view) override {
        view.Initialize(LocalizationUtil::Localize("IDS_IDFA_POP_PROMPT_TITLE"),
                        LocalizationUtil::Localize("IDS_IDFA_POP_PROMPT_DESC"),
                        LocalizationUtil::Localize("IDS_IDFA_POP_PROMPT_YES_BTN"), false, true);
    }
};

class GameDataUpdateConfirmationPopupHandler final
    : public QuestionPopupHandler<GameDataUpdateConfirmationView> {
    void Fill(GameDataUpdateConfirmationView&) override {}
    void OnButton(int answer) override {
        // The popup stays open while the update runs, so another tap may come. Only the first
        // counts, or a second update could start, or a refusal could close the popup during the
        // first.
        if (std::exchange(_isAnswered, true)) return;
        // Both branches have to be void, so the cast drops the result of `Close`.
        answer == Accepted ? Forget(UpdateAndClose()) : static_cast<void>(Close());
    }
    // An `Exception` from the update is logged and goes no further. `Close` stands after the try
    // block, so the popup goes away in that case as well.
    Task<> UpdateAndClose() {
        try {
            co_await RootServices::Get<DatabaseService>()->UpdateOrCacheData();
        } catch (const Exception& failure) {
            HvLogger::LogException(failure);
        }
        Close();
    }

    bool _isAnswered = false;
};

}  // namespace

void LocalNotificationPopupView::Build(Builder<LocalNotificationPopupView>& ui) {
    const auto dialog = ui.Dialog();
    dialog.Title("IDS_NOTIF_POP_TITLE");
    dialog.Icon("bell-ring", IconSize::Large).Tint(Theme::Accent).AlignX(Align::Center);
    dialog.Paragraph("IDS_NOTIF_POP_DESC");
    AddAnswers(dialog, "IDS_NOTIF_POP_YES_BTN", "IDS_NOTIF_POP_NO_BTN");
}

void GameDataUpdateConfirmationView::Build(Builder<GameDataUpdateConfirmationView>& ui) {
    const auto dialog = ui.Dialog();
    dialog.Title("IDS_GAMEDATA_POP_TITLE");
    dialog.Paragraph("IDS_GAMEDATA_POP_DESC");
    AddAnswers(dialog, "IDS_GLOBAL_YES_BTN", "IDS_GLOBAL_NO_BTN");
}

// Asks without the checks of `OfferNotifications`. The callback may be empty, as the handler tests
// it before the call.
void ShowLocalNotificationPopup(Context& context, Handler<> closeCallback) {
    context.GetBinding<NavigationManager>()->ShowPopup<LocalNotificationPopupHandler>(
        &context, std::move(closeCallback));
}

void OfferNotifications(Context& context) {
    // All three have to hold. `HasKey` asks whether the mark exists, not what its value is, so one
    // closed popup is enough to stop further offers. The controller is looked up only when the
    // first two checks have passed.
    if (CoppaGdprUtil::GetCoppaAndGdprDisabled() && !PlayerSettings::HasKey(WasAskedKey) &&
        !context.GetBinding<LocalNotificationController>()->IsNotificationPermissionSet())
        ShowLocalNotificationPopup(context, {});
}

void ShowIdfaPermissionPopup(Context& context) {
    context.GetBinding<NavigationManager>()->ShowPopup<IdfaPermissionPopupHandler>(&context);
}

void ShowGameDataUpdateConfirmation(Context& context) {
    context.GetBinding<NavigationManager>()->ShowPopup<GameDataUpdateConfirmationPopupHandler>(&context);
}

void IdfaPermissionGameNotice::ExecutePopup(AHomeContext& home, GameNoticeManager&) {
    ShowIdfaPermissionPopup(home);
}

}  // namespace Havrel

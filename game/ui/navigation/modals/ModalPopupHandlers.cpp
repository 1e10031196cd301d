/*
 * Opens the modal questions and turns their answers into the callbacks of the info they were
 * given. Each `Show` function hands its info to a handler, which keeps it while the popup lives.
 * `Fill` puts it into the view on showing, a button ends in `OnAnswered`, and `OnClose` covers a
 * closing without an answer. So one showing runs either the callback of a button or that of
 * backing out, not both.
 */
#include "game/ui/navigation/modals/ModalPopupHandlers.h"

#include "data/localization/LocalizationUtil.h"
#include "engine/application/Application.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/home/AHomeContext.h"

namespace Havrel {
namespace {

// Callbacks are optional, so an empty one is passed over.
void Run(const Handler<>& callback) {
    if (callback) callback();
}

class ModalConfirmPopupHandler final : public QuestionPopupHandler<ModalConfirmPopupView> {
public:
    ModalConfirmPopupHandler(ModalConfirmPopupInfo info, bool isOverlayPopup, Handler<> onLoaded)
        : _info(std::move(info)), _isOverlayPopup(isOverlayPopup), _onLoaded(std::move(onLoaded)) {}

    bool CanBackOut() const override { return _info.CanBackOut; }
    bool HideInStack() const override { return false; }
    void OnClose() override {
        // `OnButton` marks the popup as answered before it asks for the close, so a confirmation
        // does not run the back-out callback too.
        if (!IsAnswered()) Run(_info.BackOutCallback);
    }

private:
    void Fill(ModalConfirmPopupView& view) override {
        view.Initialize(_info.Title, _info.Description, _info.ButtonText, _info.CanBackOut, _isOverlayPopup);
        // `OnShow` resets the layer just before `Fill`, so an override holds for this showing
        // alone and has to be set here again.
        if (_info.LayerOverride) view.SetLayer(SortingLayerNamed(*_info.LayerOverride));
        // Runs once the view has its texts and layer, but before the base class handles `OnShow`.
        Run(_onLoaded);
    }
    // There is a single button, so the number tells nothing.
    void OnAnswered(int) override { Run(_info.ConfirmCallback); }

    const ModalConfirmPopupInfo _info;
    const bool _isOverlayPopup;
    const Handler<> _onLoaded;
};

template <class TView, class Info = ModalTwoChoicesPopupInfo>
class ModalTwoChoicesPopupHandler final : public QuestionPopupHandler<TView> {
public:
    explicit ModalTwoChoicesPopupHandler(Info info) : _info(std::move(info)) {}

    bool CanBackOut() const override { return _info.CanBackOut; }
    void OnClose() override {
        // `this->` is needed, as the base class depends on the template parameter.
        if (!this->IsAnswered()) Run(_info.BackoutCallback);
    }

private:
    void Fill(TView& view) override {
        view.Initialize(_info.Title, _info.Description, _info.PrimaryButtonText, _info.SecondaryButtonText);
        // Decided at compile time. For an info without `TextTwo` the call is dropped, so its view
        // needs no `SetSecondaryText`.
        if constexpr (requires { _info.TextTwo; }) view.SetSecondaryText(_info.TextTwo);
        // The cross appears only where backing out is allowed as well: `ShowClose` alone does not
        // bring it up.
        view.ToggleCloseButton(_info.ShowClose && _info.CanBackOut);
        if (_info.LayerOverride) view.SetLayer(SortingLayerNamed(*_info.LayerOverride));
    }
    void OnAnswered(int answer) override {
        // Whatever is not `Primary` counts as the secondary choice.
        Run(answer == TView::Primary ? _info.PrimaryCallback : _info.SecondaryCallback);
    }

    const Info _info;
};

}  // namespace

void ShowConfirmModal(NavigationManager& navigation, ModalConfirmPopupInfo info,
                      Ref<IServiceProvider> injector, bool isOverlayPopup, Handler<> onPopUpLoaded) {
    navigation.ShowPopup<ModalConfirmPopupHandler>(std::move(injector), std::move(info), isOverlayPopup,
                                                   std::move(onPopUpLoaded));
}

std::shared_ptr<IPopupHandler> ShowTwoChoicesModal(NavigationManager& navigation,
                                                   ModalTwoChoicesPopupInfo info,
                                                   Ref<IServiceProvider> injector) {
    return navigation
        .ShowPopup<ModalTwoChoicesPopupHandler<ModalTwoChoicesPopupView>>(std::move(injector),
                                                                          std::move(info))
        .Handler;
}

void ShowTwoChoicesTwoTextsModal(NavigationManager& navigation, ModalTwoChoicesTwoTextsPopupInfo info,
                                 Ref<IServiceProvider> injector) {
    navigation.ShowPopup<
        ModalTwoChoicesPopupHandler<ModalTwoChoicesTwoTextsPopupView, ModalTwoChoicesTwoTextsPopupInfo>>(
        std::move(injector), std::move(info));
}

void ShowQuitGameModal(NavigationManager& navigation) {
    // Without a home context the battle text is taken, which includes the time while the game
    // starts.
    const char* const text = AHomeContext::Current() ? "IDS_QUIT_POP_DESC" : "IDS_QUIT_POP_BATTLE_DESC";
    // "No" is the primary button and has no callback, so it merely closes the popup. "Yes" is the
    // secondary one and quits.
    navigation.ShowPopup<ModalTwoChoicesPopupHandler<ModalTwoChoicesOverloadingPopupView>>(
        nullptr, ModalTwoChoicesPopupInfo{.Title = LocalizationUtil::Localize("IDS_QUIT_POP_TITLE"),
                                          .Description = LocalizationUtil::Localize(text),
                                          .PrimaryButtonText = LocalizationUtil::Localize("IDS_NO_BTN"),
                                          .SecondaryButtonText = LocalizationUtil::Localize("IDS_YES_BTN"),
                                          .SecondaryCallback = [] { Application::Quit(); },
                                          .ShowClose = false});
}

}  // namespace Havrel

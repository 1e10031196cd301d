/*
 * Declares the views of the two name popups: a base with the confirm button, close cross and
 * spinner, and a subclass each for a name that is typed and one that is shown with a button beside
 * it.
 */
#pragma once

#include <string_view>

#include "client-kit/navigation/PopupViewBase.h"
#include "game/ui/players/forms/CheckedField.h"
#include "game/ui/widgets/basic/ButtonComponent.h"

namespace Havrel {

/// What both popups in which the player takes a name have.
class ChangeGamerIdBaseView : public PopupViewBase {
public:
    void Initialize(Handler<> onConfirm, bool showCloseButton) const;
    void SetProcessing(bool isProcessing) const;

protected:
    /// Adds the controls at the end of the dialog.
    static void AddControls(ChangeGamerIdBaseView& view, const Builder<RectTransform>& dialog);

private:
    // Private, so that the subclasses go through `AddControls`, `Initialize` and `SetProcessing`.
    Wired<GameObject> _spinner;
    Wired<ButtonComponent> _confirmButton;
    Wired<Button> _closeButton;
};

class ChangeGamerIdPopupView final : public ChangeGamerIdBaseView {
public:
    static void Build(Builder<ChangeGamerIdPopupView>& ui);

    CheckedField& Alias() const { return *_alias; }

private:
    Wired<CheckedField> _alias;
};

class CoppaChangeGamerIdPopupView final : public ChangeGamerIdBaseView {
public:
    static void Build(Builder<CoppaChangeGamerIdPopupView>& ui);

    void ShowName(std::string_view alias) const { _aliasText->SetText(alias); }
    // Neither `Initialize` nor `SetProcessing` touches this button, so its action and state are up
    // to whoever holds the view.
    ButtonComponent& RerollButton() const { return *_rerollButton; }

private:
    Wired<TextComponent> _aliasText;
    Wired<ButtonComponent> _rerollButton;
};

}  // namespace Havrel

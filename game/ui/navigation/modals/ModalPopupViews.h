/*
 * Declares the views of the modal popups, with one button or with two. They hold only widgets and
 * no callbacks of their own: a handler fills them through `Initialize` and receives the button's
 * number through `QuestionPopupView`. The variants with two choices share one layout and one set
 * of texts by inheritance.
 */
#pragma once

#include "game/ui/navigation/modals/QuestionPopup.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

class ModalConfirmPopupView : public QuestionPopupView {
public:
    static void Build(Builder<ModalConfirmPopupView>& ui);

    /// An overlay is drawn over other popups.
    void Initialize(std::string_view title, std::string_view description, std::string_view buttonText,
                    bool showCloseButton, bool isOverlayPopup);

private:
    Wired<TextComponent> _titleText;
    Wired<TextComponent> _text;
    Wired<TextComponent> _buttonText;
    Wired<GameObject> _closeButton;
    // The canvas's order before any overlay step was added. Empty until the first `Initialize`.
    std::optional<int> _initialOrder;
};

class ModalTwoChoicesPopupView : public QuestionPopupView {
public:
    // These are also the numbers that the buttons answer with, 0 and 1. Template and handler must
    // both go by them.
    enum Choice { Primary, Secondary };

    static void Build(Builder<ModalTwoChoicesPopupView>& ui);

    void Initialize(std::string title, std::string description, std::string primaryText,
                    std::string secondaryText);
    void ToggleCloseButton(bool visible) const;
    void ToggleSecondaryButtonVisibility(bool visible) const;

private:
    Wired<TextComponent> _titleText;
    Wired<TextComponent> _text;
    Wired<TextComponent> _primaryButtonText;
    Wired<TextComponent> _secondaryButtonText;
    Wired<GameObject> _secondaryButton;
    Wired<GameObject> _closeButton;
};

class ModalTwoChoicesTwoTextsPopupView final : public ModalTwoChoicesPopupView {
public:
    static void Build(Builder<ModalTwoChoicesTwoTextsPopupView>& ui);

    // `Initialize` does not touch this text, so it has to be set for each showing, or a view that
    // is used again keeps the old one.
    void SetSecondaryText(std::string text) const { _secondaryText->SetLocalizedText(std::move(text)); }

private:
    Wired<TextComponent> _secondaryText;
};

/// The question whether to quit. It has a pool of its own, so that it can lie over any other.
class ModalTwoChoicesOverloadingPopupView final : public ModalTwoChoicesPopupView {};

}  // namespace Havrel

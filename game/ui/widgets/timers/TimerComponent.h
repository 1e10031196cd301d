#pragma once

#include <cstdint>

#include "game/ui/widgets/basic/ButtonComponent.h"
#include "game/ui/widgets/basic/ImageComponent.h"

namespace Havrel {

/// Shows the time that is left, as its owner tells it.
class TimerComponent : public UIComponent {
public:
    /// A pill with a ring and a text.
    static void Build(Builder<TimerComponent>& ui);

    /// For a template that adds one. It is hidden until there is an action.
    void SetButton(const Builder<Button>& button);

    void SetTimer(std::int64_t msRemaining, std::int64_t msMax) const;
    /// The key's text has the variable "Timer".
    void SetTimer(std::int64_t msRemaining, std::int64_t msMax, std::string_view preText) const;
    void SetTimerEnded(std::string_view endedText) const;

    void SetButtonAction(Handler<> action);
    void ShowButton(bool isShown) const { Activate(_button, isShown); }
    void SetButtonLocKey(std::string_view key) const;
    void OnButtonPress() const;

    void ResetState() override;

protected:
    Linked<TextComponent> _text;
    Linked<ImageComponent> _fillImage;

private:
    void ShowFill(std::int64_t msRemaining, std::int64_t msMax) const;

    Linked<ButtonComponent> _button;
    NotCloned<Handler<>> _buttonAction;
};

}  // namespace Havrel

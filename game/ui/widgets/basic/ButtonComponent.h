#pragma once

#include "client-kit/components/UIComponent.h"
#include "data/presentation/sounds/Sound.h"
#include "game/ui/widgets/basic/TextComponent.h"

namespace Havrel {

/// A button with a label and a sound.
class ButtonComponent : public UIComponent {
public:
    /// Takes the button of its node with the first label in it, else makes it a primary button.
    static void Build(Builder<ButtonComponent>& ui);

    Sound ClickSound = Sound::ButtonTapPositive;

    void SetButtonCallback(Handler<> action);
    /// Also the sound, until there is a callback again.
    void RemoveCallbacks();

    void SetLocalizationKey(std::string_view key) const { _textComponent->SetLocalizationKey(key); }
    void SetLocalizedText(std::string text) const { _textComponent->SetLocalizedText(std::move(text)); }
    void SetText(std::string_view text) const { _textComponent->SetText(text); }
    void SetInteractable(bool isInteractable) const { _button->SetInteractable(isInteractable); }
    void SetBlueBackground() const;
    void SetGreenBackground() const;

    Button& GetButton() const { return *_button; }

    void ResetState() override;
    void OnCreated() override;

protected:
    Linked<TextComponent> _textComponent;
    Wired<Button> _button;

private:
    void ListenForSound();
    void PlaySound() const;

    Linked<Image> _buttonBg;
};

}  // namespace Havrel

/*
 * Gives a button its click sound, callbacks and backgrounds. Build adopts a button that the object
 * already has, or makes one, and the sound is an ordinary listener beside the callbacks.
 */
#include "game/ui/widgets/basic/ButtonComponent.h"

#include "client-kit/sound/HvSoundController.h"
#include "game/ui/widgets/builder/Builder.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

void ButtonComponent::Build(Builder<ButtonComponent>& ui) {
    const GameObject& object = ui.SceneObject();
    // An object with children brings its own face and only becomes pressable; an empty one gets
    // the standard look.
    if (!object.GetComponent<Button>())
        object.GetTransform()->ChildCount() > 0 ? ui.Pressable() : ui.AsButton(Tone::Primary, "");
    ui->_button = ui;
    ui->_buttonBg = object.GetComponent<Image>();
    if (auto* const label = object.GetComponentInChildren<Label>(true)) ui->_textComponent = Builder(*label);
}

void ButtonComponent::OnCreated() {
    ListenForSound();
    UIComponent::OnCreated();
}

// Adds to the earlier callbacks. The sound is hooked up again in case RemoveCallbacks has dropped
// it.
void ButtonComponent::SetButtonCallback(Handler<> action) {
    _button->Clicked += std::move(action);
    ListenForSound();
}

// Removing first keeps it to one sound a click, however often this runs.
void ButtonComponent::ListenForSound() {
    _button->Clicked -= Bind<&ButtonComponent::PlaySound>(this);
    _button->Clicked += Bind<&ButtonComponent::PlaySound>(this);
}

// Takes the click sound away too, until SetButtonCallback brings it back.
void ButtonComponent::RemoveCallbacks() { _button->Clicked.RemoveAllListeners(); }

void ButtonComponent::SetBlueBackground() const {
    _buttonBg->SetSprite(Theme::ButtonSprite(Tone::Secondary));
}

void ButtonComponent::SetGreenBackground() const {
    _buttonBg->SetSprite(Theme::ButtonSprite(Tone::Positive));
}

void ButtonComponent::ResetState() {
    if (_textComponent) _textComponent->ResetState();
}

void ButtonComponent::PlaySound() const {
    if (const auto sounds = RootServices::TryGet<HvSoundController>()) sounds->Play(ClickSound);
}

}  // namespace Havrel

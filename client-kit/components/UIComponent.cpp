#include "client-kit/components/UIComponent.h"

#include "engine/objects/GameObject.h"

namespace Havrel {

void UIComponent::Show() {
    if (!IsDestroyed()) GetGameObject()->SetActive(true);
}

void UIComponent::Hide() {
    if (!IsDestroyed()) GetGameObject()->SetActive(false);
}

void UIComponent::HideAndReset() {
    Hide();
    ResetState();
}

void UIComponent::OnCreated() {
    if (ResetOnAwake) ResetState();
}

}  // namespace Havrel

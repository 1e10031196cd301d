/*
 * Lets a graphic's material be changed and put back. MaterialProxy holds an instance to write to
 * and a reference with the original state, and Setup undoes the last pair before making another.
 * MaterialPropertyProxy finds its proxy among the parents and writes one named value to that
 * instance.
 */
#include "game/services/graphics/shaders/MaterialProxy.h"

#include "engine/graphics/Graphic.h"
#include "engine/objects/GameObject.h"
#include "engine/rendering/Material.h"

namespace Havrel {

void MaterialProxy::Setup() {
    DestroyMaterial();
    CreateMaterial();
}

void MaterialProxy::CreateMaterial() {
    Graphic* const graphic = GetGameObject()->GetComponent<Graphic>();
    if (!graphic || !graphic->GetMaterial()) return;
    _instance = graphic->GetMaterial();
    // Without Instantiates, the instance is the graphic's own material and the reference a copy
    // that remembers its values.
    _reference = std::make_shared<Material>(*_instance);
    if (!Instantiates) return;
    // Here the roles change: the copy is shown and altered, and the original stays untouched as
    // the reference.
    std::swap(_instance, _reference);
    _instance->SetName(_reference->Name() + " Instanced");
    graphic->SetMaterial(_instance);
}

void MaterialProxy::DestroyMaterial() {
    // Moving both out leaves the members empty, so a second call does nothing.
    const std::shared_ptr<Material> instance = std::move(_instance);
    const std::shared_ptr<Material> reference = std::move(_reference);
    if (!instance) return;
    if (!Instantiates) return instance->CopyPropertiesFrom(*reference);
    Graphic* const graphic = GetGameObject()->GetComponent<Graphic>();
    // A material that was set on the graphic in the meantime is left there.
    if (graphic && graphic->GetMaterial() == instance) graphic->SetMaterial(reference);
}

void MaterialPropertyProxy::OnStarted() {
    GetGameObject()->SetName(PropertyName);
    _proxy = GetGameObject()->GetComponentInParent<MaterialProxy>();
}

std::shared_ptr<Material> MaterialPropertyProxy::MaterialTemplate() const {
    const Graphic* const graphic = _proxy ? _proxy->GetGameObject()->GetComponent<Graphic>() : nullptr;
    return graphic ? graphic->GetMaterial() : nullptr;
}

void MaterialPropertyProxy::UpdateProperty() const {
    Material* const material = _proxy ? _proxy->MaterialInstance().get() : nullptr;
    if (!material) return;
    std::visit(
        [&]<class T>(const T& value) {
            if constexpr (std::same_as<T, Vector4>) {
                material->SetVector(PropertyName, value);
            } else if constexpr (std::same_as<T, Color>) {
                material->SetColor(PropertyName, value);
            } else {
                // Any other type that Value can hold must convert to float.
                material->SetFloat(PropertyName, static_cast<float>(value));
            }
        },
        Value);
}

}  // namespace Havrel

/*
 * Puts one puppet at a time on a pedestal and tints the stage around it. Show clears the stage and
 * starts a load, whose callback instantiates the result under the container and has Scale size it.
 * Clear drops the pending load along with the instance, so a late result can't join a newer
 * puppet.
 */
#include "game/ui/puppets/PuppetStage.h"

#include "core/errors/EnumName.h"
#include "data/logging/HvLogger.h"
#include "data/presentation/CharacterBodyTypeViewScaler.h"
#include "data/presentation/palettes/ColorSwatches.h"
#include "engine/objects/Instantiate.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/builder/Prop.h"
#include "game/ui/widgets/theme/BodyTypes.h"

namespace Havrel {

void PuppetStage::Build(Builder<PuppetStage>& ui) {
    ui->ColorizedElements = {
        Prop(ui).Shine("glow", {6, 6}, Color::White()).At({0, 1.5f}).Get<SpriteRenderer>()};
    ui->_pedestal = ui.Object("Pedestal").With<PedestalView>();
    ui->_container = Prop(ui).Child("Puppet").Get<Transform>();
}

void PuppetStage::Show(const GameObjectBundledRef& puppet) {
    Clear();
    _load.Start(this, puppet, [this](const Ref<GameObject>& loaded) {
        if (!loaded) return;
        // Set before Scale runs, because Scale reads _instance without a check.
        _instance = Instantiate(loaded.Get(), _container.Get());
        if (ScalesByBodyType) Scale();
    });
}

void PuppetStage::Clear() {
    _load.Drop();
    DestroyImmediate(_instance);
}

void PuppetStage::Scale() const {
    const auto* const scaler = _instance->GetComponent<CharacterBodyTypeViewScaler>();
    if (!scaler)
        return HvLogger::LogWarning("Missing component CharacterBodyTypeView on " + _instance->Name());
    const CharacterBodyTypeSettings settings = Theme::BodyTypes();
    // The puppet's own offset is added to its body type's scale before the master scale multiplies
    // the sum: (1.0 + 0.1) with a master scale of 2 gives 2.2 on each axis.
    const float body = settings.GetBodyTypeConfig(scaler->CharacterBodyType).Scale + scaler->ScaleOffset;
    _instance->GetTransform()->SetLocalScale(Vector3::One() *
                                             (settings.MasterCharacterManagementScale * body));
}

void PuppetStage::SetColors(ColorType color) const {
    SetColors(ColorSwatches::CharacterPortrait::GetCharacterPortraitColorBg(EnumName(color)));
}

void PuppetStage::SetColors(Color color) const {
    _pedestal->SetColors(color);
    for (const auto& sprite : ColorizedElements)
        sprite->SetColor(color);
    for (const auto& particles : ColorizedParticleSystems)
        particles->Settings.StartColor = {color};
}

}  // namespace Havrel

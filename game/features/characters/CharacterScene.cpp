/*
 * Sets up the stage behind the character screen and its effects. Build wires the animator, the two
 * effects and the spark particles; ApplyStateData then dresses the stage for one character, and
 * the play methods start an effect on it.
 */
#include "game/features/characters/CharacterScene.h"

#include "core/errors/EnumName.h"
#include "data/GameObjectDataRef.h"
#include "data/presentation/palettes/ColorSwatches.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/builder/Prop.h"
#include "models/characters/ICharacterDataWrapper.h"

namespace Havrel {

void CharacterScene::Build(Builder<CharacterScene>& ui) {
    BuildRoom({ui, ui.Self()}, "backdrop city horizon=0.47", -0.7f);
    ui->_animator = ui.Animate(BeautyShotZoom(ui));

    const auto stage = ui.Find("Stage");
    const auto levelUp = stage.Object("LevelUp").With<StageMfx>();
    ui->_levelUpMfx = levelUp;
    ui->_tierUpMfx = stage.Object("TierUp").With<StageMfx>();
    ParticleSettings lines = Rising(Color::White(), 70, 1.2f);
    // Without a loop the sparks end by themselves after half a second.
    lines.Loops = false;
    lines.Duration = 0.5f;
    lines.StartSpeed = {4, 7};
    ui->_trainParticleSystem = Prop(levelUp).Sparks("spark", lines).Get<ParticleSystem>();
}

void CharacterScene::ApplyStateData(const ICharacterDataWrapper& character) const {
    _stage->Show(GameObjectBundledRef(character.BattlePuppet()));
    _stage->SetColors(character.Color());
    const std::string color = EnumName(character.Color());
    // Must be set for each character, since the particle system is shared and would keep the
    // former colors.
    _trainParticleSystem->Settings.StartColor = {
        ColorSwatches::CharacterTrain::GetLessSaturatedLinesUpColor(color),
        ColorSwatches::CharacterTrain::GetSaturatedLinesUpColor(color)};
    // An effect begun for the previous character must not run on over the new one.
    StopMfx();
}

void CharacterScene::PlayLevelUpMfx(Handler<> endCallback) const {
    _levelUpMfx->SetEndAction(std::move(endCallback));
    _levelUpMfx->Play();
}

void CharacterScene::StopMfx() const {
    _levelUpMfx->Stop();
    _tierUpMfx->Stop();
}

}  // namespace Havrel

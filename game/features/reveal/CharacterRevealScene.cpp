/*
 * Builds the stage and plays a build-up before the character on it is shown. SetUp puts the
 * character on the stage and fires one of three triggers by rarity. Each of them plays a clip that
 * hides the stage, shows the omen in its place and then leads to Shown, whose start raises
 * RarityRevealDone. The skip trigger plays Shown directly, so the event comes on that path too.
 */
#include "game/features/reveal/CharacterRevealScene.h"

#include "client-kit/sound/HvSoundController.h"
#include "data/CharacterData.h"
#include "data/GameObjectDataRef.h"
#include "data/constants/GameConstants.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/builder/Prop.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

void CharacterRevealScene::Build(Builder<CharacterRevealScene>& ui) {
    BuildRoom({ui, ui.Self()}, "backdrop crystals horizon=0.42", -2);
    const Prop stage(ui->_stage->GetGameObject());
    const Prop rays = stage.Shine("rays", {9, 9}, Color::White().WithAlpha(0.6f)).At({0, 1.6f});
    // One turn in 30 seconds is 12 degrees a second, and the linear ease keeps that speed even
    // where the loop starts over.
    rays.Plays(ClipBuilder("Turn", 30).Turn(Itself, {0, -360}, {.Ease = Ease::Linear}).Loop());
    ui->_stage->ColorizedElements.emplace_back(rays.Get<SpriteRenderer>());
    ui->_stage->ColorizedParticleSystems = {
        stage.Sparks("spark", Scatter(Color::White(), 50, 14, 0.8f)).At({0, 1.5f}).Get<ParticleSystem>()};

    const Prop omen = Prop(ui).Child("Omen", {0, 0.4f}).Hidden();
    const Prop burst = omen.Shine("burst", {7, 7}, Color::White());
    const Prop star = omen.Picture("Star", "item star", {2, 2}, Color::White(), 1);
    // The length also sets the star's spin: 0.4 seconds turn it by 144 degrees, 2.2 seconds by
    // 792, a little over two turns.
    const auto buildUp = [&](const char* name, float seconds, Color color) {
        return ClipBuilder(name, seconds)
            .Active(stage, {false})
            .Active(omen, {true})
            .Tint(burst, {color})
            .Scale(burst, {0.2f, 2}, {.Ease = Ease::In})
            .Scale(star, {0.2f, 1.4f})
            .Turn(star, {0, -360 * seconds}, {.Ease = Ease::In})
            .Call(0, &CharacterRevealScene::PlayRevealBarsSound);
    };
    const auto shown = ClipBuilder("Shown", 0.35f)
                           .Scale(stage, {0.7f, 1}, {.Ease = Ease::OutBack})
                           .Call(0, &CharacterRevealScene::RarityRevealDone);
    ui->_animator = ui.Animate(ControllerBuilder()
                                   .State(Look("Waiting").Active(stage, {false}))
                                   .On("skipRarityReveal", shown)
                                   .On("getCommon", buildUp("Common", 0.4f, Theme::Info), "Shown")
                                   .On("get4Stars", buildUp("Epic", 1.4f, Color::Hex(0xC07BFF)), "Shown")
                                   .On("get5Stars", buildUp("Legendary", 2.2f, Theme::Accent), "Shown"));
}

void CharacterRevealScene::SetUp(const CharacterData& character) {
    // Kept for PlayRevealBarsSound, which the build-up clip calls and which gets no character
    // passed.
    _characterRarity = character.Rarity;
    _stage->Show(GameObjectBundledRef(character.BattlePuppetPrefab));
    _stage->SetColors(character.Color);
    // The reset has to come before the trigger, so that the new build-up doesn't start from the
    // state the last reveal ended in.
    _animator->Rebind();
    _animator->SetTrigger(_characterRarity == GameConstants::LegendaryStarRating ? "get5Stars"
                          : _characterRarity == GameConstants::EpicStarRating    ? "get4Stars"
                                                                                 : "getCommon");
}

void CharacterRevealScene::PlayRevealBarsSound() {
    const bool isLegendary = _characterRarity == GameConstants::LegendaryStarRating;
    if (const auto sounds = RootServices::TryGet<HvSoundController>())
        sounds->Play(isLegendary ? Sound::GachaLegendaryCharacterReveal : Sound::GachaCharacterReveal);
}

}  // namespace Havrel

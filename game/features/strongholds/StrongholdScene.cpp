/*
 * Builds the room behind the stronghold's screen and plays its effects. ApplyStateData puts a
 * stronghold's puppet, colors, name and stars in place; the rating is kept in _starRating, which
 * the recruit clip reads later through PlayRecruitStarMfx, so the data has to be applied before
 * the recruit animation starts. That clip runs on the animator: it grows the stage, calls in the
 * stars one by one and ends by raising RecruitSequenceDoneAction.
 */
#include "game/features/strongholds/StrongholdScene.h"

#include "data/CharacterFactionData.h"
#include "data/GameObjectDataRef.h"
#include "data/colors/ColorInfos.h"
#include "data/constants/GameConstants.h"
#include "engine/ui/Canvas.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/builder/Prop.h"
#include "models/strongholds/StrongholdModel.h"

namespace Havrel {

void StrongholdScene::Build(Builder<StrongholdScene>& ui) {
    BuildRoom({ui, ui.Self()}, "backdrop harbor horizon=0.47", -0.7f);
    ui->_stage->ScalesByBodyType = false;
    ui->BuildSign(ui);
    const auto stage = ui.Find("Stage");
    ui->_evolveMfx = stage.Object("Evolve").With<StageMfx>();
    ui->_levelUpMfx = stage.Object("LevelUp").With<StageMfx>();
    ui->_tierUpMfx = stage.Object("TierUp").With<StageMfx>();

    const Prop stars = Prop(stage).Child("Stars", {0, 4}).Sorted(SortingLayer::Characters, 20).Hidden();
    auto recruit = ClipBuilder("Recruit", 2)
                       .Active(stars, {true})
                       .Scale(stage, {0.2f, 1}, {.To = 0.6f, .Ease = Ease::OutBack});
    for (int index = 0; index < GameConstants::MaxStrongholdStarRanks; ++index) {
        const auto place = static_cast<float>(index);
        // Index 2 sits at x = 0 and neighbours are 0.7 apart: index 0 is at -1.4 and index 4 at
        // 1.4, so the row is centred for five stars.
        const Prop star =
            stars.Picture("Star", "item star", {0.6f, 0.6f}).At({0.7f * (place - 2), 0}).Hidden();
        ui->_recruitStarMfx.emplace_back(star.Plays(ClipBuilder("Drop", 0.3f).Scale(Itself, {3, 1})));
        // Star 0 is due at 0.6, just as the stage reaches full size, and each next one 0.2 later,
        // so star 3 comes at 1.2. From index 8 on, the call would fall past the clip's length of
        // 2.
        recruit.Call(0.6f + 0.2f * place, &StrongholdScene::PlayRecruitStarMfx, index);
    }
    // Recruit is left when the bool turns false, not when the clip ends, so HideRecruitSequence
    // has to be called before the sequence can play again.
    ui->_animator = ui.Animate(BeautyShotZoom(ui)
                                   .Layer("Recruitment")
                                   .State("Standing")
                                   .State(recruit.Then(&StrongholdScene::RecruitSequenceDoneAction))
                                   .Go("Standing", "Recruit", {When::True("recruit")})
                                   .Go("Recruit", "Standing", {When::False("recruit")}));
}

void StrongholdScene::BuildSign(const Node& room) {
    constexpr float UnitsPerPoint = 0.005f;
    const Node::Box sign(
        *GameObject::CreateRect("Sign", room.SceneObject().GetTransform())->GetRectTransform());
    const auto canvas = sign.With<Canvas>();
    canvas->SetMode(RenderMode::World);
    canvas->SetCamera(_camera.Get());
    canvas->Sorting = SortingLayer::Characters;
    canvas->SortingOrder = 30;
    canvas->TakesInput = false;
    sign->SetSizeDelta({900, 240});
    sign->SetLocalPosition({0, -1.9f, 0});
    // A canvas of 900 by 240 points becomes 4.5 by 1.2 units in the world.
    sign->SetLocalScale(Vector3::One() * UnitsPerPoint);
    const auto lines = sign.Column("Lines").Gap(Space::Small).Centered();
    _strongholdName = lines.Title().Named("Name");
    _stars = lines.Add<StarTierComponent>("Stars");
    _sign = sign.Hidden();
}

void StrongholdScene::ApplyStateData(const StrongholdModel& stronghold) {
    ShowStars(stronghold.StarRating());
    _strongholdName->SetLocalizationKey(stronghold.NameKey());
    _stage->Show(GameObjectBundledRef(stronghold.PuppetPrefab()));
    const auto& faction = stronghold.FactionData();
    _stage->SetColors(faction && faction->UiColor ? GetOstrelColor(*faction->UiColor) : Theme::Dimmed);
    for (const auto& star : _recruitStarMfx)
        star->SetActive(false);
}

void StrongholdScene::ShowStars(int starRating) {
    _starRating = starRating;
    _stars->ShowWithActiveTiers(starRating, GameConstants::MaxStrongholdStarRanks);
}

void StrongholdScene::PlayStarRankUpMfx(int newStarRating) {
    ShowStars(newStarRating);
    _evolveMfx->Play();
}

void StrongholdScene::PlayRecruitStarMfx(int index) {
    // The clip calls this for every rank, so the rating decides here: with 3, indexes 0 to 2 turn
    // on and the rest stay off.
    _recruitStarMfx.at(static_cast<std::size_t>(index))->SetActive(index < _starRating);
}

void StrongholdScene::PlayLevelUpMfx(Handler<> endCallback) const {
    _levelUpMfx->SetEndAction(std::move(endCallback));
    _levelUpMfx->Play();
}

void StrongholdScene::StopMfx() const {
    _evolveMfx->Stop();
    _levelUpMfx->Stop();
    _tierUpMfx->Stop();
}

}  // namespace Havrel

/*
 * Drives what the battle stage shows around its fighters: the marker on the focused enemy, the
 * arrows of the grid columns, the power move banner and the transition between waves. The marker's
 * methods share _focusedModel: ShowFocusMarker sets it and checks it again a frame later, and
 * UnfocusEnemy clears it. Banners are taken from a pool and go back once their routine has ended.
 * A transition prepared as an override stands in for the usual one until its soft completion.
 */
#include "game/features/battle-view/stage/BattleScene.h"

#include <algorithm>
#include <fmt/format.h>

#include "data/logging/HvLogger.h"
#include "engine/objects/Instantiate.h"
#include "game/ui/widgets/builder/Templates.h"

namespace Havrel {

void BattleScene::UpdateFocusedCharacterState(IEnemyModel* model, bool isActive, bool alwaysPlayAnimation) {
    BattleTargetComponent& marker = *Objects.FocusTarget;
    const EnemyInstance* const enemy = GetEnemyInstance(model);
    // Leaves before SetGrayscale, so the look stored in the marker stays as it was.
    if (!enemy) return marker.GetGameObject()->SetActive(false);
    marker.GetTransform()->SetPosition(enemy->VfxTargetSelection ? enemy->VfxTargetSelection->Position()
                                                                 : enemy->GetTransform()->Position());
    // SetGrayscale must stay on the left: it also stores the new state, and || would skip it
    // whenever alwaysPlayAnimation is true.
    if (marker.SetGrayscale(isActive) || alwaysPlayAnimation) StartCoroutine(ShowFocusMarker(model));
}

Routine BattleScene::ShowFocusMarker(IEnemyModel* model) {
    _focusedModel = model;
    Objects.FocusTarget->GetGameObject()->SetActive(false);
    co_yield NextFrame;
    // Another enemy may have been focused, or this one unfocused, during the frame's wait. The
    // later request then decides what the marker does.
    if (_focusedModel != model) co_return;
    Objects.FocusTarget->GetGameObject()->SetActive(true);
    Objects.FocusTarget->Play();
    OnEnemyFocusChanged(model);
}

void BattleScene::UnfocusEnemy(const IEnemyModel* model) {
    if (model != _focusedModel) return;
    // Also stops a ShowFocusMarker that is still waiting for its frame, since its model no longer
    // matches.
    _focusedModel = nullptr;
    Objects.FocusTarget->GetGameObject()->SetActive(false);
}

void BattleScene::UpdateGridArrows(std::span<IEnemyModel* const> enemies) const {
    for (int column = 0; column < std::ssize(Objects.GridArrows); ++column) {
        const auto standsThere = [column](const IEnemyModel* enemy) {
            return enemy->Position.IsOverlappingWithColumn(column);
        };
        Objects.GridArrows[column]->SetTrigger(std::ranges::any_of(enemies, standsThere) ? "Enable"
                                                                                         : "Disable");
    }
}

Routine BattleScene::ShowPowerMovesBanner(std::vector<IBattleCharacterModel*> casters,
                                          const AbilityData* ability, Handler<> onSoftComplete) {
    auto& banners = Settings.PowerMovesBanners;
    if (const std::size_t count = casters.size();
        count >= 1 && count <= banners.size() && !banners[count - 1].empty()) {
        auto& alternatives = banners[count - 1];
        // Takes turns through the entrances by reordering the settings in place: {A, B} becomes
        // {B, A} and A at the back is played, then {A, B} again and B is played.
        std::ranges::rotate(alternatives, alternatives.begin() + 1);
        return PlayBanner(alternatives.back(), std::move(casters), ability, std::move(onSoftComplete));
    }
    HvLogger::LogWarning(fmt::format("No power moves banner for {} characters synergies.", casters.size()));
    return nullptr;
}

Routine BattleScene::PlayBanner(PowerMovesBannerVfx::Entrance entrance,
                                std::vector<IBattleCharacterModel*> casters, const AbilityData* ability,
                                Handler<> onSoftComplete) {
    const Ref<PowerMovesBannerVfx> banner = _banners.Get(*TemplateOf<PowerMovesBannerVfx>(), GetTransform());
    co_yield banner->PlayVfx(this, entrance, std::move(casters), ability, std::move(onSoftComplete));
    _banners.Pool(banner);
}

void BattleScene::PrepareOverrideTransition(const GameObject* original) {
    if (!original) return;
    GameObject* const transition = Instantiate(original, GetTransform());
    transition->SetActive(false);
    _overrideTransition = transition->GetComponent<WaveTransitionView>();
}

Routine BattleScene::PlayWaveTransition(Handler<> callback, bool isFinal) {
    WaveTransitionView& view = *(_overrideTransition ? _overrideTransition : Objects.WaveTransition);
    view.GetGameObject()->SetActive(true);
    // The override is cleared before the callback runs, so one that the callback prepares for the
    // next wave isn't lost. The view is already bound above and plays on.
    const auto softComplete = [this, callback] {
        HandlePersistentRaidBossPartDeletion();
        _overrideTransition = nullptr;
        callback();
    };
    return view.PlayWaveTransition({this, softComplete}, isFinal);
}

bool BattleScene::IsWaveTransitionPlaying() const {
    return (_overrideTransition ? _overrideTransition : Objects.WaveTransition)->IsPlaying();
}

}  // namespace Havrel

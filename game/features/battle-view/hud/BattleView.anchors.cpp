// Where characters are on the screen, for those who show something on them.

#include "game/features/battle-view/hud/BattleView.h"

#include "engine/ui/Canvas.h"
#include "game/features/battle-view/stage/BattleScene.h"
#include "models/battle/enemies/IEnemyModel.h"

namespace Havrel {

Vector2 BattleView::OnScreen(const Transform& place) const {
    return GetCanvas()->WorldToScreenPoint(place.Position());
}

// Tries the model, then whom it was transformed from, then whom it turns into, and asks both teams
// for one body before going on to the next. A transformed enemy without a panel of its own is thus
// found by its former body's panel.
CharacterUi* BattleView::GetCharacterUi(const IBattleCharacterModel* model) const {
    if (!model) return nullptr;
    const IBattleCharacterModel* const bodies[] = {model, model->TransformedFrom,
                                                   model->TransformationTarget};
    for (const auto* const body : bodies) {
        if (CharacterUi* const portrait = _playerTeamView->GetUiForModel(body)) return portrait;
        if (CharacterUi* const panel = _enemyTeamView->GetUiForModel(body)) return panel;
    }
    return nullptr;
}

std::optional<DamageIndicatorAnchorPoints> BattleView::GetDamageIndicatorAndLabelAnchorPoints(
    const IBattleCharacterModel* model) const {
    // The cast lets only player portraits through. An enemy's panel fails it, and the enemy's
    // points are then taken from its figure on the stage. Portraits have no row, hence the empty
    // third value.
    if (const auto* const portrait = dynamic_cast<PlayerCharacterUi*>(GetCharacterUi(model)))
        return {
            {OnScreen(portrait->VfxSource()), OnScreen(portrait->DamageIndicatorVfxAnchor()), std::nullopt}};

    const auto* const enemy = dynamic_cast<const IEnemyElementModel*>(model);
    const EnemyInstance* const instance = enemy ? _scene->GetEnemyInstance(enemy) : nullptr;
    if (!instance) return std::nullopt;
    return {{OnScreen(*instance->VfxTargetChest), OnScreen(*instance->VfxTargetHead),
             _scene->ShownPosition(*enemy).Row}};
}

// Unlike GetCharacterUi, this looks up the speaker itself and not its other bodies. An enemy
// speaks from its stage figure, and a player from the portrait, whose index in the team decides
// how the bubble is turned.
std::optional<SpeechBubbleView::Place> BattleView::LocateSpeaker(IBattleCharacterModel& speaker) const {
    if (const IEnemyModel* const enemy = speaker.AsEnemy()) {
        // A restart takes the stage away first.
        const EnemyInstance* const instance = _scene ? _scene->GetEnemyInstance(enemy) : nullptr;
        if (!instance) return std::nullopt;
        const Transform& mouth =
            instance->DialogueTargetOverride ? *instance->DialogueTargetOverride : *instance->VfxTargetHead;
        return {{OnScreen(mouth), SpeechBubbleView::GetBubbleOrientationForEnemy(enemy->Position)}};
    }
    const PlayerCharacterUi* const portrait = _playerTeamView->GetUiForModel(&speaker);
    if (!portrait) return std::nullopt;
    return {{OnScreen(portrait->DamageIndicatorVfxAnchor()),
             SpeechBubbleView::GetBubbleOrientationForPlayer(_playerTeamView->GetIndex(&speaker))}};
}

std::optional<IBattleHud::PortraitAnchors> BattleView::FindPortraitAnchors(
    const IBattleCharacterModel& character) {
    const auto* const portrait = dynamic_cast<PlayerCharacterUi*>(GetCharacterUi(&character));
    if (!portrait) return std::nullopt;
    // Without a picture, Animated stays null and the materials stay empty, while the anchor itself
    // is still given.
    PortraitAnchors anchors{&portrait->VfxSource(), nullptr, {}};
    if (const Image* const picture = portrait->Portrait()) {
        anchors.Animated = picture->GetGameObject();
        anchors.CharacterMaterials = {picture->GetMaterial()};
    }
    return anchors;
}

Routine BattleView::ShowEnemyPanel(IEnemyModel& enemy, EnemyPosition position) {
    // An enemy that was transformed replaces its former body's panel instead of getting a second
    // one. The empty Routine says that there is nothing to wait for.
    if (enemy.TransformedFrom) {
        _enemyTeamView->ReplaceUi(enemy, enemy.TransformedFrom->AsEnemy(), position);
    } else {
        _enemyTeamView->CreateUi(enemy, position);
    }
    return {};
}

}  // namespace Havrel

/*
 * Builds cards by giving BuildCard a size and a list of parts, and then adjusts what the base has
 * filled in. The cards with an Initialize of their own let the base's Initialize or Show run
 * first, because their changes override what it sets. After that call the parameter may have been
 * moved away, so they read the character through Model().
 */
#include "game/ui/portraits/PlainPortraits.h"

#include "game/ui/widgets/builder/Builder.h"
#include "models/roster/RosterCharacterModel.h"

namespace Havrel {

void CharacterPortraitCampaignBoss::Build(Builder<CharacterPortraitCampaignBoss>& ui) {
    BuildCard({ui, ui.Self()}, {260, 320}, {.Name = true});
}

void CharacterPortraitGear::Build(Builder<CharacterPortraitGear>& ui) {
    BuildCard({ui, ui.Self()}, {200, 280}, {.Name = true, .Level = true, .Power = true, .Stars = true});
    // BuildCard sets this flag from the lock, which this card doesn't have, so the line must come
    // after it. A character who isn't recruited then gets the grey picture without a lock.
    ui->_tellsRecruited = true;
}

void CharacterPortraitGear::Initialize(Character model) {
    CharacterPortrait::Initialize(std::move(model));
    // Writes the bare number over whatever SetLevelText made of it.
    _levelText->SetText(Model()->Level());
}

void PortraitSmall::Build(Builder<PortraitSmall>& ui) { BuildCard({ui, ui.Self()}, {130, 140}, {}); }

void PortraitSmallWithLevel::Build(Builder<PortraitSmallWithLevel>& ui) {
    BuildCard({ui, ui.Self()}, {130, 140}, {.Level = true});
    ui->_countLabel =
        ui.Number("x${Count}").Named("Count").FontSize(32).Pin(Align::End, Align::End, {-8, 4}).Hidden();
}

void PortraitSmallWithLevel::Initialize(Character model, int level, int count) {
    CharacterPortrait::Initialize(std::move(model));
    // The caller's level replaces the character's own, which the base has just written.
    SetLevel(level);
    SetCount(count);
}

void PortraitSmallWithLevel::SetCount(int count) const {
    _countLabel->SetVariable("Count", count);
    _countLabel->UpdateLocalizedText();
}

void CharacterPortraitPrebattleEnemy::Build(Builder<CharacterPortraitPrebattleEnemy>& ui) {
    BuildCard({ui, ui.Self()}, {180, 250},
              {.Name = true, .Level = true, .Power = true, .Stars = true, .Role = true});
}

void CharacterPortraitPrebattleEnemy::Initialize(Character model, bool displayPowerScore, bool displayStars,
                                                 bool displayFrame, bool displayName) {
    CharacterPortrait::Initialize(std::move(model));
    // Emptied as well as hidden, so that a screen which turns the text on through PowerText()
    // doesn't bring the rating back.
    if (!displayPowerScore) _powerText->SetText("");
    // The base has already set the frame by rarity, so it is only ever turned off here.
    if (!displayFrame) Activate(_frame, false);
    Activate(_powerText, displayPowerScore);
    Activate(_stars, displayStars);
    Activate(_characterName, displayName);
}

void CharacterPortraitGroupBonus::Build(Builder<CharacterPortraitGroupBonus>& ui) {
    BuildCard({ui, ui.Self()}, {190, 270},
              {.Name = true, .Level = true, .Power = true, .Stars = true, .Lock = true});
    ui->_checkmarkImage =
        ui.Icon("shape circle fill=#6BE585,#25A244 border=#0C4F20 icon=check", IconSize::Small)
            .Named("Check")
            .Pin(Align::End, Align::Start, {8, 8})
            .Hidden();
    // The card itself is the player. It has no clips of its own, as PlayAnim is handed each one.
    ui->_animationComponent = ui;
}

void CharacterPortraitGroupBonus::Initialize(Character model, bool inTeam) {
    if (!model) return;
    // Being in the team is enough: a member who isn't recruited still counts as at hand and keeps
    // the colours. Show is called directly because the base's Initialize would ask the model
    // alone. The value is worked out before the model is moved away.
    const bool isAtHand = inTeam || model->IsRecruited();
    Show(std::move(model), isAtHand);
    Activate(_checkmarkImage, inTeam);
    if (isAtHand) return;
    ChangeColorToUnrecruited();
    Activate(_frame, false);
    Activate(_levelBG, false);
}

void CharacterPortraitGroupBonus::PlayAnim(std::shared_ptr<const AnimationClip> clip) const {
    _animationComponent->Play(std::move(clip));
}

void GroupBonusCharacterPortrait::Build(Builder<GroupBonusCharacterPortrait>& ui) {
    BuildCard({ui, ui.Self()}, {180, 260}, {.Level = true, .Power = true, .Stars = true, .Lock = true});
    const auto shards = ui.Pill("Shards").Pad(Space::Small, 0);
    shards.Icon("item shard", 30);
    ui->_shardNumber = shards.Number().FontSize(28);
}

void GroupBonusCharacterPortrait::Initialize(Character model) {
    CharacterPortrait::Initialize(std::move(model));
    // Written before the return below, so the shards appear whether or not the character is
    // recruited.
    _shardNumber->SetText(Model()->NbCharacterShards);
    if (Model()->IsRecruited()) return;
    ChangeColorToUnrecruited();
    Activate(_levelBG, false);
    Activate(_powerText, false);
}

}  // namespace Havrel

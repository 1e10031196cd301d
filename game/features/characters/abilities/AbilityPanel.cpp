/*
 * Shows one ability of a character: its present level and description, a track of level capsules,
 * and the cost of the level chosen on that track. Show picks the ability, keeps the character and
 * the view models, fills the upper part and the track, and then selects a level. Pressing a
 * capsule repeats that selection from what Show kept, so Show has to come first. Levels count from
 * one in the character's state and on screen, while capsules and descriptions are indexed from
 * zero, so _currentAbilityLevel is also the index of the next level.
 */
#include "game/features/characters/abilities/AbilityPanel.h"

#include <fmt/core.h>

#include "core/errors/EnumName.h"
#include "data/AbilityData.h"
#include "data/AbilityLevelCost.h"
#include "data/AbilityLevelCostConfig.h"
#include "data/BattleConfig.h"
#include "data/SpriteDataRef.h"
#include "data/abilities/AbilityLevelCosts.h"
#include "data/abilities/AbilityLevels.h"
#include "data/constants/GameConstants.h"
#include "data/logging/HvLogger.h"
#include "data/presentation/palettes/ColorSwatches.h"
#include "game/ui/upgrades/AmountTexts.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/characters/AbilityLocalizationUtils.h"
#include "game/ui/widgets/input/TutorialButton.h"
#include "models/resources/Credits.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterNotificationHelper.h"

namespace Havrel {

namespace {

// Turns an element's uid into the style tag that goes before its amount. The table holds enum
// values, so each is converted to its uid for the comparison. An unknown uid is logged and gives
// an empty string, which leaves the amount without a tag.
std::string ElementStyle(const std::string& uid) {
    using enum PseudoEnums::ElementType;
    constexpr std::pair<PseudoEnums::ElementType, std::string_view> styles[] = {
        {CAU_Special_R1, "elementBasic"},
        {CAU_Special_R2, "elementImproved"},
        {CAU_Special_R3, "elementAdvanced"},
        {CAU_Special_R4, "elementLegendary"},
        {CAU_Synergy_R1, "elementUnique"}};
    for (const auto& [element, style] : styles) {
        if (PseudoEnumConverter::GetUid(element) == uid) return fmt::format("<style={}></style>", style);
    }
    HvLogger::LogError("Element with uid " + uid + " is not supported.");
    return {};
}

}  // namespace

void AbilityPanel::Build(Builder<AbilityPanel>& ui) {
    const auto current = ui.AsColumn().Gap(Space::Medium).Row("Current").Gap(Space::Medium).Height(280);
    const auto wheel = current.Overlay("Wheel").Size(210);
    wheel.Icon("shape ring", 210).Tint(Theme::Dimmed);
    ui->_progressWheel = wheel.FillRing(210);
    ui->_icon = wheel.Icon({}, 112);
    const auto words = current.Column().Grow().Gap(Space::Tiny);
    ui->_moveTitle = words.Heading().Named("Title");
    ui->_currentLevelDescription = words.Paragraph().Named("Description");

    const auto track = ui.Row("Levels").Centered().Gap(Space::Small);
    // The capsules are made once and reused for either ability; ShowTrack hides the spare ones.
    // The bound index starts at zero while the name starts at one, so Level3 passes 2.
    for (int index = 0; index < GameConstants::MaxPowerMoveAbilityLevel; ++index) {
        ui->_capsules.push_back(track.Add<PowerMoveLevelCapsule>(fmt::format("Level{}", index + 1))
                                    .OnClick(&AbilityPanel::InitializeSelectedLevelInfo, index));
    }

    const auto selected = ui.Well("Selected").Grow().Gap(Space::Medium).Pad(Space::Medium);
    const auto subtitle = selected.Row().Centered().Height(72);
    ui->_subtitleBarBg = subtitle.Backdrop("panel fill=#D8D8D8,#707070 radius=20");
    ui->_currentLevelText = subtitle.Number().Named("Level");
    ui->_selectedLevelDescription = selected.Paragraph().Named("Description").Grow().ContentX(Align::Center);
    ui->_fullyUpgradedText = selected.Heading()
                                 .Named("Owned")
                                 .ContentX(Align::Center)
                                 .Tint(Theme::Good)
                                 .Height(Theme::ButtonHeight);

    const auto offer = selected.Column("Offer").Centered();
    ui->_offer = offer;
    ui->_requiredLevelText = offer.Note().Named("Requirement");
    const auto costs = offer.Row().Centered().Gap(Space::Large);
    ui->_creditsAmount = costs.Number().Named("Credits");
    ui->_elementAmount = costs.Number().Named("Element");
    ui->_shardImage = costs.Icon().Named("Shard");
    ui->_shardAmount = costs.Number().Named("Shards");
    const auto upgrade =
        offer.PositiveButton("Upgrade", "IDS_MGMT_UPGRADE_BTN").OnClick(&AbilityPanel::UpgradePressed);
    upgrade.With<TutorialButton>()->TutorialButtonID = "CharacterUpgradeAbility";
    ui->_upgradeButton = upgrade;
    ui->_upgradeImage = upgrade;
    ui->_upgradeNotification = upgrade.Add<InGameNotificationBlip>("Badge");
    // Takes the place of the upgrade button when the level can't be bought;
    // InitializeSelectedLevelInfo shows one or the other.
    const auto disabled = offer.Row("Disabled").AsButton(Tone::Muted, "IDS_MGMT_UPGRADE_BTN");
    disabled.Get<Button>()->SetInteractable(false);
    ui->_disabledButton = disabled;
}

int AbilityPanel::LevelCount() const { return static_cast<int>(_currentAbility->LevelDatas.size()); }

void AbilityPanel::Show(std::shared_ptr<const RosterCharacterModel> character, AbilityType type,
                        const RosterViewModels& models) {
    _character = std::move(character);
    _type = type;
    _models = models;
    const bool isPassive = type == AbilityType::Passive;
    _currentAbility =
        isPassive ? _character->Data()->PassiveAbility() : _character->Data()->PowerMoveAbility();
    // The pointer is tested before LevelCount, which dereferences it. An ability without levels
    // hides the panel and leaves its widgets as they were.
    const bool hasLevels = _currentAbility && LevelCount() > 0;
    GetGameObject()->SetActive(hasLevels);
    if (!hasLevels) return;

    const CharacterState& state = *_character->RemoteCharacterState();
    const int level = isPassive ? state.PassiveAbilityLevel : state.PowerMoveAbilityLevel;
    // The clamp keeps a level above those in the data from pointing past the last one: 9 with 7
    // levels becomes 7. A character who isn't recruited counts as owning them all, so no level is
    // offered.
    _currentAbilityLevel = _character->IsRecruited() ? std::clamp(level, 0, LevelCount()) : LevelCount();
    _moveTitle->SetLocalizationKey(GetAbilityNameLocalizationKey(*_currentAbility));
    // Level 4 reads index 3; at level 0 the first level is described.
    AbilityLocalizationUtils::ShowAbilityDescription(*_currentLevelDescription, *_currentAbility,
                                                     std::max(_currentAbilityLevel - 1, 0),
                                                     isPassive ? nullptr : models.DbService.Get());
    _icon->ShowWithImage(SpriteBundledRef(_currentAbility->Icon));
    const auto costs = models.DbService->GetConfig<AbilityLevelCostConfig>();
    // For a power move the test stops at isPassive, so the blip is told false.
    _upgradeNotification->SetUpNotification(
        {isPassive && RosterNotificationHelper::CanUpgradeAbility(*models.ResourceModel, *_character, *costs,
                                                                  _currentAbility.get(), type, level)});
    ShowTrack();
    // The next level is selected, and its index is the current level unchanged: 3 selects level 4.
    // At the maximum there is no next one, so the index steps back to the last level.
    const int last = isPassive ? GameConstants::MaxPassiveAbilityLevel : LevelCount();
    InitializeSelectedLevelInfo(_currentAbilityLevel == last ? last - 1 : _currentAbilityLevel);
}

void AbilityPanel::ShowTrack() const {
    if (LevelCount() > std::ssize(_capsules))
        HvLogger::LogWarning(
            fmt::format("{} has more levels than can be shown.", OrEmpty(_currentAbility->FriendlyName)));
    const std::string name = EnumName(_character->Data()->Color());
    const Color color = ColorSwatches::CharacterPortrait::GetCharacterPortraitColorBg(name);
    _subtitleBarBg->SetColor(ColorSwatches::SpecialMove::GetGradientBottomColor(name));
    _currentLevelText->SetColor(ColorSwatches::SpecialMove::GetGradientBottomTextColor(name));
    _progressWheel->SetColor(color);
    // Counts the steps between levels, so the first leaves the ring empty and the last fills it:
    // level 4 of 7 gives 3 / 6 = 0.5. The divisor is at least 1, which covers an ability with a
    // single level.
    _progressWheel->SetFillAmount(static_cast<float>(std::max(_currentAbilityLevel - 1, 0)) /
                                  static_cast<float>(std::max(LevelCount() - 1, 1)));
    // At level 3, indices 0 to 2 are owned, index 3 is next and higher ones are blocked. At the
    // full level the next index equals LevelCount, so no visible capsule is marked as next.
    for (int index = 0; const auto& capsule : _capsules) {
        Activate(capsule, index < LevelCount());
        capsule->Initialize(index + 1, index == _currentAbilityLevel, index > _currentAbilityLevel, color);
        ++index;
    }
}

// Marks the capsule, describes the level, and then shows either a note that it is owned or its
// cost and a button. An index equal to LevelCount is accepted: it marks no visible capsule, and
// level is capped at the last.
void AbilityPanel::InitializeSelectedLevelInfo(int zeroBasedLevel) {
    for (int index = 0; const auto& capsule : _capsules)
        capsule->SetSelected(index++ == zeroBasedLevel);
    const int level = std::min(zeroBasedLevel + 1, LevelCount());
    ShowSelectedDescription(level - 1);
    _currentLevelText->SetLocalizedText(fmt::format("loc:IDS_MGMT_LEVEL_TITLE {}", level));
    const bool isOwned = level <= _currentAbilityLevel;
    _offer->SetActive(!isOwned);
    if (isOwned) {
        // Full upgrade is announced for an index just past the last level. The last level selected
        // by its own index gets the other title.
        return _fullyUpgradedText->SetLocalizationKey(
            zeroBasedLevel == LevelCount() ? "IDS_MGMT_FULLUPGRADE_TITLE" : "IDS_MGMT_ALREADYUPGRADED_TITLE");
    }

    _fullyUpgradedText->Hide();
    const auto config = _models.DbService->GetConfig<AbilityLevelCostConfig>();
    const AbilityLevelCost& cost = GetAbilityLevelCost(*config, _type, zeroBasedLevel + 1);
    const bool isPassive = _type == AbilityType::Passive;
    isPassive ? ShowPassiveCost(cost) : ShowPowerMoveCost(cost);
    // Levels are bought in order, so just the next one can be offered. The character's own level
    // counts for a power move, while the passive skips that test.
    const bool canBeBought =
        zeroBasedLevel == _currentAbilityLevel && (isPassive || _character->Level() >= cost.LevelRequirement);
    // Decides the sprite alone. A level that is next but can't be paid for keeps the upgrade
    // button in place, in the secondary tone.
    const bool canPay = RosterNotificationHelper::CanUpgradeAbility(
        *_models.ResourceModel, *_character, *config, _currentAbility.get(), _type, zeroBasedLevel);
    _upgradeImage->SetSprite(Theme::ButtonSprite(canPay ? Tone::Positive : Tone::Secondary));
    Activate(_upgradeButton, canBeBought);
    _disabledButton->SetActive(!canBeBought);
}

void AbilityPanel::ShowSelectedDescription(int zeroBasedLevel) const {
    AbilityLocalizationUtils::ShowAbilityDescription(*_selectedLevelDescription, *_currentAbility,
                                                     zeroBasedLevel, _models.DbService.Get());
    // With overrides in use, levels above the first replace the text just set with one shared key,
    // so this has to come second.
    if (zeroBasedLevel > 0 && _currentAbility->UseLevelDataOverrides)
        _selectedLevelDescription->SetLocalizationKey(
            _models.DbService->GetConfig<BattleConfig>()->DescriptionKeyForLevelDataOverrides);
}

// Both cost methods write into the same offer, so each hides the fields that only the other fills.
void AbilityPanel::ShowPowerMoveCost(const AbilityLevelCost& cost) const {
    const ResourceModel& resources = *_models.ResourceModel;
    const std::string& element = cost.ElementType.Uid;
    _creditsAmount->SetText("<style=coin></style>" +
                            AmountTexts::OwnedOfNeeded(GetCredits(resources), cost.CreditCost));
    _elementAmount->SetText(
        ElementStyle(element) +
        AmountTexts::OwnedOfNeeded(resources.GetResourceAmount(element), cost.ElementCost));
    _requiredLevelText->SetText(
        AmountTexts::WithCharacterLevel("IDS_REQ_CHARLVL_DESC", cost.LevelRequirement));
    _shardImage->HideAndReset();
    _shardAmount->Hide();
}

void AbilityPanel::ShowPassiveCost(const AbilityLevelCost& cost) const {
    const auto shards = _models.ResourceModel->TryGetCharacterShards(_character->Uid());
    _shardImage->ShowWithImage(SpriteBundledRef(_character->Data()->ShardSprite()));
    // Having no entry for this character's shards counts as owning zero.
    _shardAmount->SetText(AmountTexts::OwnedOfNeeded(shards ? shards->second : 0, cost.CharacterShardCost));
    _creditsAmount->Hide();
    _elementAmount->Hide();
    _requiredLevelText->Hide();
}

// _currentAbilityLevel still holds the level from before the upgrade, so as an index it names the
// capsule being gained: from 3 it plays on level 4. Call this before Show takes in the new state,
// or the capsule after that one would play.
void AbilityPanel::PlayUpgradeAnimation(Handler<> onEnd) const {
    if (_currentAbilityLevel < std::ssize(_capsules))
        _capsules[static_cast<std::size_t>(_currentAbilityLevel)]->PlayUpgradeAnimation(std::move(onEnd));
}

}  // namespace Havrel

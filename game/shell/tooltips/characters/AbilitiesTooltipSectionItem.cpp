/*
 * Fills one item with a power move, a passive or a group bonus. All three share the icon, the
 * prefix and the description, while the row with charge and speed belongs to power moves alone.
 * `InitializePowerMove` builds on `InitializePassive` and then sets that row; the other two hide
 * it. Since items are reused, each path has to set whatever another one may have left behind.
 */
#include "game/shell/tooltips/characters/AbilitiesTooltipSectionItem.h"

#include <fmt/core.h>

#include "data/AbilityData.h"
#include "data/CharacterConfig.h"
#include "data/GroupBonusData.h"
#include "data/SpriteDataRef.h"
#include "data/characters/CharacterLimits.h"
#include "data/database/DataExtensionMethods.h"
#include "game/shell/tooltips/characters/StatTexts.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/characters/AbilityLocalizationUtils.h"

namespace Havrel {

void AbilitiesTooltipSectionItem::Build(Builder<AbilitiesTooltipSectionItem>& ui) {
    ui->_abilityIcon = ui.AsRow().On(Surface::Card).Gap(Space::Medium).Add<AbilityIconComponent>().Width(190);
    const auto texts = ui.Column().Gap(Space::Tiny).Grow();
    ui->_abilityPrefix = texts.Note().Named("Kind").Tint(Theme::Accent);
    ui->_abilityDescription = texts.Paragraph().FontSize(32).Tint(Theme::Text);
    const auto stats = texts.Row("Charge").Gap(Space::Tiny);
    // The anchor is the whole row, so that speed and charge appear and vanish together.
    ui->_powerMoveStatAnchor = stats;
    ui->_powerMoveSpeedImage = stats.Icon({}, IconSize::Tiny);
    ui->_powerMoveSpeedDefinition = stats.Text().FontSize(30).Tint(Theme::SoftText);
    ui->_powerMoveSpeed = stats.Text().FontSize(30).Grow();
    stats.Icon("bolt", 32).Tint(Theme::Info);
    ui->_powerMoveCharge = stats.Text().FontSize(30);
}

void AbilitiesTooltipSectionItem::InitializePowerMove(const AbilityData& ability, int abilityLevel,
                                                      const DoubleStatModel& charge,
                                                      const IDatabaseService& database) {
    // This has to come first, because it hides the charge row that the next line may show again.
    InitializePassive(ability, abilityLevel, database, "IDS_CHAR_TOOL_PMOVE_TITLE");
    _powerMoveStatAnchor->SetActive(charge.HasMax());
    // Rounding down keeps 100% for a full charge: a ratio of 0.996 gives 99.6 and is shown as 99%.
    _powerMoveCharge->SetText(fmt::format("{}%", static_cast<int>(std::floor(charge.FilledRatio() * 100))));
    _powerMoveSpeed->SetText(ToText(charge.Max()));
    _powerMoveSpeedDefinition->SetLocalizationKey(SpeedWordKey(charge.Max()));
    _powerMoveSpeedImage->ShowWithImage(SpriteBundledRef(
        GetSpriteForSpeed(*database.GetConfig<CharacterConfig>(), static_cast<int>(charge.Max()))));
}

void AbilitiesTooltipSectionItem::InitializePassive(const AbilityData& ability, int abilityLevel,
                                                    const IDatabaseService& database,
                                                    std::string_view prefixKey) {
    _abilityIcon->Initialize(ability.NameKey.value_or(""), {}, &ability, ability.NameKey.has_value());
    // Levels count from 1 but the description takes an index, so level 3 is passed as 2.
    AbilityLocalizationUtils::ShowAbilityDescription(*_abilityDescription, ability, abilityLevel - 1,
                                                     &database);
    _abilityPrefix->SetLocalizationKey(prefixKey);
    _powerMoveStatAnchor->SetActive(false);
}

void AbilitiesTooltipSectionItem::InitializeGroupBonusPassive(const GroupBonusData& bonus,
                                                              const IDatabaseService& database,
                                                              int nbGroupMembers, bool showAll) {
    std::vector<std::shared_ptr<const AbilityData>> tiers;
    for (const DataReference& reference : bonus.Abilities) {
        // References that yield no data are skipped, so the indices below count the loaded tiers
        // and not the entries of `bonus.Abilities`.
        if (auto tier = GetData<AbilityData>(reference, database)) tiers.push_back(std::move(tier));
    }
    // Two members reach the first tier and each further one the next, up to the last. With 3
    // tiers, 2 members give index 0, 4 give 2, and 6 give min(4, 2) = 2. With `showAll` the icon
    // takes the first tier. Without tiers the result may be -1, which is why the list is checked
    // for being empty before it is indexed.
    const int shown =
        showAll ? 0 : std::min(std::max(nbGroupMembers - 2, 0), static_cast<int>(tiers.size()) - 1);
    _abilityIcon->Initialize(bonus.LocalizationKey.value_or(""), {},
                             tiers.empty() ? nullptr : tiers[static_cast<std::size_t>(shown)].get(), true);
    // The bonus's own sprite, if there is one, has to be set after `Initialize` has set up the
    // icon for the tier.
    if (bonus.IconSprite) _abilityIcon->OverrideIcon(bonus.IconSprite);
    AbilityLocalizationUtils::ShowFullGroupBonusDescription(*_abilityDescription, tiers, nbGroupMembers,
                                                            showAll);
    _abilityPrefix->SetLocalizationKey("IDS_CHAR_GSYNERGY_TITLE");
    _powerMoveStatAnchor->SetActive(false);
}

}  // namespace Havrel

/*
 * Shows a character's further stats on a card above the character's own: the five attacks on a
 * color wheel and a row for each entry of `Slots`. Both `Show` overloads wrap their model in a
 * function that gives a base and a modified value for a stat, and `ShowStats` does the rest for
 * either. A tap on a row unfolds its description. Rows, values and descriptions are tied together
 * by their index in `Slots`.
 */
#include "game/shell/tooltips/characters/SecondaryStatsView.h"

#include <fmt/core.h>

#include "data/CharacterConfig.h"
#include "data/ColorConfig.h"
#include "data/SpriteDataRef.h"
#include "data/characters/CharacterLimits.h"
#include "data/database/IDatabaseService.h"
#include "data/logging/HvLogger.h"
#include "engine/ui/Canvas.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/battle/characters/IBattleCharacterModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "support/text/LetterCase.h"

namespace Havrel {

namespace {

using Type = CharacterStatType;

constexpr Type Attacks[] = {Type::YellowAttack, Type::GreenAttack, Type::RedAttack, Type::PurpleAttack,
                            Type::BlueAttack};

struct Slot {
    Type Stat;
    const char* Name;
    StatFormat Format;
};

// The order here is the order of the rows, and it also indexes `_values` and `_descriptions`.
// Stats without a format of their own use the defaults of `StatFormat`.
constexpr Slot Slots[] = {{Type::Health, "Health", {.HasPlusSign = false}},
                          {Type::Defense, "Defense"},
                          {Type::Speed, "Speed", {.HigherIsBetter = false}},
                          {Type::Dodge, "Dodge", {true, false}},
                          {Type::CriticalDamage, "CriticalDamage", {true}},
                          {Type::Critical, "Critical", {true}},
                          {Type::Block, "Block", {true}},
                          {Type::BlockAmount, "BlockAmount", {true}},
                          {Type::Armor, "Armor"}};

}  // namespace

void SecondaryStatsView::Build(Builder<SecondaryStatsView>& ui) {
    const auto card = BuildCard(Builder(ui.Rectangle())).Gap(Space::Small);
    // `BuildCard` has already set the shared order of 20, so this has to follow it to give 21.
    ui.Get<Canvas>()->SortingOrder = SortingOrder + 1;  // over the character's card
    card.Title("IDS_CHAR_TOOL_STATS_TITLE");
    ui->_colorWheel = card.Well("Attacks").Add<ColorWheel>();
    for (std::size_t index = 0; const Slot& slot : Slots) {
        const auto box = card.Card(slot.Name)
                             .Pad(Space::Medium, Space::Small)
                             .Gap(0)
                             .OnClick(&SecondaryStatsView::StatSlotTapped, index++);
        const auto row = box.Row();
        // The name is part of the text keys: "Dodge" leads to IDS_CHAR_TOOL_STAT_DODGE_TITLE and
        // the same with _DESC. Renaming a slot therefore needs matching keys.
        const std::string key = "IDS_CHAR_TOOL_STAT_" + ToUpper(slot.Name);
        row.Text(key + "_TITLE").Grow();
        if (slot.Stat == Type::Speed) {
            ui->_speedImage = row.Icon({}, IconSize::Tiny);
            ui->_speedText = row.Text().Tint(Theme::SoftText);
        }
        ui->_values.push_back(row.Number().Named("Value"));
        ui->_descriptions.push_back(box.Note(key + "_DESC").Hidden());
    }
}

void SecondaryStatsView::Show(const RosterCharacterModel& model, const IDatabaseService& database) {
    ShowStats(
        [&](Type stat) {
            // Base and modified value are the same, so a roster character shows no change.
            return ShownStat{model.GetComputedStat(stat), model.GetComputedStat(stat)};
        },
        model.Data()->Color(), database);
}

void SecondaryStatsView::Show(const IBattleCharacterModel& model, const IDatabaseService& database) {
    const auto statOf = [&](Type stat) -> ShownStat {
        // Health sets the stat against what is left of it: a stat of 1000 with 800 left gives
        // {1000, 800}.
        if (stat == Type::Health) return {model.GetStat(stat), model.Health().Current()};
        // Armor is given as its current amount on both sides, so it never counts as changed.
        if (stat == Type::Armor) return {model.Armor().Current(), model.Armor().Current()};
        return {model.GetUnmodifiedStat(stat), model.GetStat(stat)};
    };
    ShowStats(statOf, model.Color(), database);
}

// `statOf` is called several times for the same stat, so it has to give the same answer each time
// and change nothing.
void SecondaryStatsView::ShowStats(const std::function<ShownStat(Type)>& statOf, ColorType color,
                                   const IDatabaseService& database) {
    ModifiedAttackByColor attacks;
    for (const Type stat : Attacks)
        attacks.Set(stat, std::pair(statOf(stat).BaseValue, statOf(stat).ModifiedValue));
    _colorWheel->SetupWithStats(*database.GetConfig<ColorConfig>(), color, attacks);
    for (std::size_t i = 0; i < _values.size(); ++i)
        _values[i]->SetText(GetStatStringValue(statOf(Slots[i].Stat), Slots[i].Format));

    // The word and the icon follow the modified speed, so they agree with each other when an
    // effect changes it.
    const int speed = statOf(Type::Speed).ModifiedValue;
    _speedText->SetLocalizationKey(SpeedWordKey(speed));
    if (const auto& sprite = GetSpriteForSpeed(*database.GetConfig<CharacterConfig>(), speed)) {
        _speedImage->ShowWithImage(SpriteBundledRef(sprite));
    } else {
        // A missing sprite is only logged; the rest of the card is still shown.
        HvLogger::LogError(fmt::format("Speed Sprite for speed {} is null", speed));
    }
    // Comes last, so that the card is revealed with all its values set.
    ActivateCanvasGroup();
}

void SecondaryStatsView::StatSlotTapped(std::size_t slotIndex) const {
    // At most one description is open. With row 2 open, a tap on row 4 closes 2 and opens 4; a
    // second tap on row 4 closes it too, because an active description fails the test.
    for (std::size_t i = 0; i < _descriptions.size(); ++i)
        _descriptions[i]->SetActive(i == slotIndex && !_descriptions[i]->IsActiveSelf());
}

}  // namespace Havrel

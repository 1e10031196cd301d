/*
 * Builds one column per attack colour, a gem above a number, and writes the numbers either plain
 * or with their change in battle. The Columns table drives both the building and the lookup of
 * values.
 */
#include "game/ui/widgets/color-wheel/ColorStats.h"

#include <fmt/core.h>

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

namespace {

// The order here is the order on screen. Build adds one label for each entry, so an index means
// the same colour in Columns and in _attacks.
constexpr struct {
    CharacterStatType Stat;
    const char* Name;
    std::string_view Gem;
} Columns[] = {{CharacterStatType::YellowAttack, "Yellow", "gem yellow"},
               {CharacterStatType::GreenAttack, "Green", "gem green"},
               {CharacterStatType::RedAttack, "Red", "gem red"},
               {CharacterStatType::PurpleAttack, "Purple", "gem purple"},
               {CharacterStatType::BlueAttack, "Blue", "gem blue"}};

}  // namespace

void ColorStats::Build(Builder<ColorStats>& ui) {
    ui.AsRow().Gap(Space::Tiny).ContentX(Align::Stretch);
    for (const auto& each : Columns) {
        const auto column = ui.Column(each.Name).Gap(0).Centered();
        column.Icon(each.Gem, IconSize::Small);
        ui->_attacks.push_back(column.Number().FontSize(30));
    }
}

void ColorStats::Setup(const AttackByColor& attacks) const {
    for (std::size_t i = 0; i < _attacks.size(); ++i)
        _attacks[i]->SetText(std::to_string(attacks.TryGet(Columns[i].Stat).value_or(0)));
}

void ColorStats::SetupAttackWithStatModifications(const ModifiedAttackByColor& attacks) const {
    for (std::size_t i = 0; i < _attacks.size(); ++i) {
        // The pair holds the base value first. A missing stat becomes two zeros, which shows as a
        // plain 0.
        const auto [base, modified] = attacks.TryGet(Columns[i].Stat).value_or(std::pair(0, 0));
        _attacks[i]->SetText(GetStatStringValue(base, modified));
    }
}

std::string ColorStats::GetStatStringValue(int baseValue, int modifiedValue) {
    // Widened before subtracting, since two ints far apart, such as 2147483647 and -1, differ by
    // more than an int holds.
    const std::int64_t difference = std::int64_t{modifiedValue} - baseValue;
    if (difference == 0) return std::to_string(baseValue);
    // The plus in the format writes the sign of gains too: 120 and 150 give 120 with +30 in
    // textGreen, 120 and 100 give 120 with -20 in textPenalty.
    return fmt::format("{}<style=\"{}\">{:+}</style>", baseValue,
                       difference > 0 ? "textGreen" : "textPenalty", difference);
}

}  // namespace Havrel

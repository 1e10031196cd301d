/*
 * Shows up to four battle counters in one row and hides the row when none is in use. Each counter
 * owns an anchor, which is switched on and off, and a label, both found by the value of Counter.
 * Most setters write only the text, so a counter also needs Toggle to appear; setting a tile goal
 * does both.
 */
#include "game/features/battle-view/hud/InBattleObjectiveHeader.h"

#include <fmt/format.h>

#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/objectives/BattleObjectiveTexts.h"
#include "game/ui/widgets/texts/ReadableTimeUtil.h"

namespace Havrel {

void InBattleObjectiveHeader::Build(Builder<InBattleObjectiveHeader>& ui) {
    ui.AsRow().On(Surface::Pill).Pad(32, 12).Gap(Space::Medium).Height(84);
    // Appends to both lists at once, so the calls below must keep the order of Counter. Swapping
    // two of them would send texts to the wrong label.
    const auto add = [&](const char* name, std::string_view icon) {
        const auto row = ui.Row(name).Gap(12).Hidden();
        if (!icon.empty()) row.Icon(icon, 46).Tint(Theme::SoftText);
        ui->_anchors.push_back(row);
        ui->_texts.push_back(row.Number().FontSize(44));
    };
    add("Enemies", "skull");
    ui->_separator = ui.Picture("panel fill=#9DA8D8 radius=0").Named("Separator").Size(3, 44).Hidden();
    // Has no icon of its own because its text begins with the gems of the goal.
    add("Tiles", {});
    add("Turns", "swap-horizontal");
    add("Time", "clock");
}

void InBattleObjectiveHeader::Toggle(Counter counter, bool isShown) {
    _anchors[static_cast<std::size_t>(counter)]->SetActive(isShown);
    // Asks for each anchor's own flag, not whether it is visible on screen. While the header is
    // hidden no anchor is visible, so counting those would keep it hidden for good.
    const auto shown =
        std::ranges::count_if(_anchors, [](const auto& anchor) { return anchor->IsActiveSelf(); });
    // The line divides the enemies from the rest, so it needs both sides: enemies plus time show
    // it, enemies alone or tiles plus time don't.
    _separator->SetActive(_anchors.front()->IsActiveSelf() && shown > 1);
    GetGameObject()->SetActive(shown > 0);
}

void InBattleObjectiveHeader::SetEnemiesCount(int count) {
    // The clamped value is stored, so later changes start from zero: 1 enemy changed by -3 gives
    // 0, and +1 then gives 1.
    _enemiesRemaining = std::max(count, 0);
    TextOf(Counter::Enemies).SetText(std::to_string(_enemiesRemaining));
}

void InBattleObjectiveHeader::UpdateTurnCounter(int remaining) {
    // Turns the remaining turns into used ones: with an amount of 20 and 15 remaining it reads
    // 5/20. SetTurnAmount must come first, and more remaining turns than the amount read as 0.
    TextOf(Counter::TurnsLeft)
        .SetText(fmt::format("{}/{}", std::max(_turnAmount - remaining, 0), _turnAmount));
}

void InBattleObjectiveHeader::UpdateTimeLeft(std::int64_t milliseconds, bool timeRunningOut) {
    milliseconds = std::max<std::int64_t>(milliseconds, 0);
    Label& label = TextOf(Counter::TimeLeft);
    label.SetColor(timeRunningOut ? Theme::Bad : Theme::Text);
    // Close to the end it shows seconds and hundredths: 9870 milliseconds become 09.87.
    label.SetText(timeRunningOut
                      ? fmt::format("{:02}.{:02}", milliseconds / 1000 % 60, milliseconds % 1000 / 10)
                      : ReadableTimeUtil::MilisecondsToReadable(milliseconds));
}

void InBattleObjectiveHeader::SetMatchTilesGroups(
    const std::vector<std::shared_ptr<const MatchTilesGroup>>& groups) {
    _goal.reset();
    if (groups.empty()) return;
    _goal.emplace(groups.front());
    Toggle(Counter::MatchTiles, true);
    UpdateTileMatchCountVisuals();
}

void InBattleObjectiveHeader::IncrementTileMatchCountForColor(ColorType color, TileType type) {
    if (!_goal) return;
    _goal->AddMatch(color, type);
    UpdateTileMatchCountVisuals();
}

void InBattleObjectiveHeader::UpdateTileMatchCountVisuals() {
    // Needs a goal; both callers make sure of one. Surplus matches are capped, so 12 of 10 reads
    // 10/10.
    const int required = _goal->MatchesRequired();
    TextOf(Counter::MatchTiles)
        .SetText(fmt::format("{}{}/{}   ", GemIconsOf(_goal->Goal()),
                             std::min(_goal->MatchedTilesCount(), required), required));
}

}  // namespace Havrel

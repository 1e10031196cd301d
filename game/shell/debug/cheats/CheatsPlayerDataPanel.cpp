/*
 * Gathers the cheats that act on the player's own data, and previews a shifted clock. The time
 * buttons only add to _currentTimeOffset, which OnUpdate shows as UTC and local time; no offset is
 * sent until Apply or Reset time. Text fields are parsed on the press, and a text that is no
 * number raises no event. Migration goes past the events and straight to the start-up service.
 */
#include "game/shell/debug/cheats/CheatsPlayerDataPanel.h"

#include "data/time/TimeUtil.h"
#include "game/services/app-core/start-up/IStartUp.h"
#include "game/shell/debug/cheats/FormatLocalTime.h"
#include "game/ui/widgets/builder/Builder.h"
#include "runtime-kit/injection/RootServices.h"
#include "support/text/Numbers.h"
#include "support/time/WallClock.h"

namespace Havrel {

void CheatsPlayerDataPanel::Build(Builder<CheatsPlayerDataPanel>& ui) {
    using namespace std::chrono;
    using Self = CheatsPlayerDataPanel;
    const auto list = ui.AsColumn().ScrollList();

    const auto progress = AddSection(list, "Progress");
    AddButtons(progress, {{"Skip this tutorial", &CheatEvents::SkipCurrentTutorialPressed},
                          {"Skip all tutorials", &CheatEvents::SkipAllTutorialPressed}});
    const auto level = progress.Row();
    ui->_playerLevelInputField = level.TextField("Level", "Level").Grow();
    AddButton(level, "Set level").OnClick(&Self::OnSetPlayerLevel);

    const auto time = AddSection(list, "Time");
    ui->_timeLabel = time.Paragraph().Named("Clock");
    const auto shifts = time.Grid(4);
    // A year counts as 365 days, or 31,536,000,000 milliseconds, which would not fit in 32 bits.
    constexpr std::pair<const char*, milliseconds> Units[] = {
        {"min", 1min}, {"hour", 1h}, {"day", days(1)}, {"year", days(365)}};
    // Four units to a grid of four columns: the first row moves forward, the second back. The sign
    // is always written, as in +1 hour and -1 hour.
    for (const int sign : {1, -1}) {
        for (const auto& [name, length] : Units)
            AddButton(shifts, fmt::format("{:+} {}", sign, name).c_str())
                .OnClick(&Self::Shift, milliseconds(sign * length));
    }
    const auto apply = time.Row();
    ui->_persistenceToggle = apply.CheckBox("Persistent", "Persistent").Grow();
    AddButton(apply, "Apply").OnClick(&Self::OnApplyTime);
    AddButton(apply, "Reset time").OnClick(&Self::OnResetTime);

    const auto invites = AddSection(list, "Invited friends");
    const auto count = invites.Row();
    ui->_friendInviteInputField = count.TextField("Friends", "Count").Grow();
    AddButton(count, "Set count").OnClick(&Self::OnSetFriendInvite);
    AddButtons(invites, {{"Complete", &CheatEvents::CompleteFriendInvite},
                         {"Reset", &CheatEvents::ResetFriendInvite}});

    const auto migration = AddSection(list, "Migration").Row();
    ui->_migratedVersionDropdown = migration.Choice("Version").Grow();
    ui->_migratedVersionDropdown->SetOptions({{"1.0.0", nullptr}});
    AddButton(migration, "Migrate").OnClick(&Self::OnMigrate);
}

void CheatsPlayerDataPanel::OnUpdate() {
    // The device's clock plus the offset, whether or not it has been applied.
    const std::int64_t shown = TimeUtil::GetUtcUnixTimestampMs(WallClock::Now() + _currentTimeOffset);
    _timeLabel->SetText(
        fmt::format("UTC: {}\nLocal: {}", TimeUtil::FormatTimestamp(shown), FormatLocalTime(shown)));
}

void CheatsPlayerDataPanel::OnSetPlayerLevel() {
    if (const auto level = TryParse<int>(_playerLevelInputField->Text()))
        Events().SetPlayerLevelPressed(*level);
}

void CheatsPlayerDataPanel::OnSetFriendInvite() {
    if (const auto count = TryParse<int>(_friendInviteInputField->Text())) Events().SetFriendInvite(*count);
}

void CheatsPlayerDataPanel::OnApplyTime() {
    // Sends the sum of the shifts, not the last one: from zero, two presses of +1 hour send
    // 7,200,000.
    Events().SendTimeOffset(_currentTimeOffset.count(), _persistenceToggle->IsOn());
}

void CheatsPlayerDataPanel::OnResetTime() {
    // Cleared first, because OnApplyTime sends whatever the field holds; the reset goes out with
    // the toggle as it stands.
    _currentTimeOffset = {};
    OnApplyTime();
}

void CheatsPlayerDataPanel::OnMigrate() {
    const auto version = Chosen(*_migratedVersionDropdown);
    if (!version) return;
    const auto startUp = RootServices::Get<IStartUp>();
    // Set before the bootstrap is made to fail, so that the start that follows finds it.
    startUp->OverwriteMigratedVersion = *version;
    startUp->FaultBootstrap();
}

}  // namespace Havrel

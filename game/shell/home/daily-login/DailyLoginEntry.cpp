/*
 * Builds and fills the two small parts of the daily login calendar: the card of a day and the dot
 * of a calendar. Both are told what to show and keep no state of their own beyond their widgets. A
 * card is filled by Populate, and PlayClaimed then adds the stamp as a separate step.
 */
#include "game/shell/home/daily-login/DailyLoginEntry.h"

#include "data/ResourceData.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/rewards/CalendarFimbrelEvent.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/rewards/RewardUtil.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

void DailyLoginEntry::Build(Builder<DailyLoginEntry>& ui) {
    ui.AsColumn().On(Surface::Card).Pad(Space::Tiny, Space::Small).Gap(Space::Tiny).Centered().Size(196, 240);
    ui->_today = ui.Backdrop(Surface::Highlight).Named("Today").Hidden();
    ui->_dayText = ui.Number().Named("Day").FontSize(32);
    const auto reward = ui.Add<RewardComponent>("Reward").Size(150);
    ui->_reward = reward;
    ui->_special = ui.Icon("item star", IconSize::Small)
                       .Named("Special")
                       .Pin(Align::End, Align::Start, {14, 14})
                       .Hidden();
    // Scales the reward alone; the card and its day number stay still.
    ui->_stamp = ui.Clip(ClipBuilder("Claim", 0.4f).Scale(reward, {1, 1.35f, 1}));
}

void DailyLoginEntry::Populate(int day, const CalendarDayObject& data, bool isClaimed, bool isToday) const {
    _dayText->SetVariable("numDay", day);
    _dayText->SetLocalizationKey("IDS_CALENDAR_DAY_TITLE");
    _today->SetActive(isToday);
    _special->SetActive(data.Special);

    const auto database = RootServices::Get<IDatabaseService>();
    // Null both for a day without a reward and for a reward whose resource the database does not
    // give.
    const auto resource = data.Reward ? data.Reward->Resource.GetData(*database) : nullptr;
    // Without a resource the reward is hidden, but the day number and the other marks still show.
    // The check also covers data.Reward below, as a resource is found only through it.
    Activate(_reward, resource != nullptr);
    if (resource)
        RewardUtil::SetupRewardComponent(*_reward, resource, data.Reward->Amount, *database,
                                         {.Claimed = isClaimed});
}

// Only plays the clip. The claimed look of the reward comes from Populate with isClaimed set.
void DailyLoginEntry::PlayClaimed(Handler<> onSelectMarker) const {
    _stamp->Play("Claim", std::move(onSelectMarker));
}

void DailyLoginMarker::Build(Builder<DailyLoginMarker>& ui) {
    ui->_dot = ui.AsOverlay().Icon("shape circle fill=#FFFFFF", IconSize::Tiny);
    ui->_check = ui.Icon("check", 30).Named("Claimed").Tint(Theme::Ink);
}

// The two marks are independent: the colour tells the selection and the check tells the claim, so
// a claimed calendar can be selected as well.
void DailyLoginMarker::SetSelected(bool isSelected, bool isClaimed) const {
    _dot->SetColor(isSelected ? Theme::Accent : Theme::FaintText);
    _check->SetActive(isClaimed);
}

}  // namespace Havrel

/*
 * Gives quests, live events and the battle pass one common panel with a glow, an icon, a title and
 * a button. The three public methods choose the looks and pass them to Show, which first sets the
 * panel back to a plain state. Only an event then adds a picture and a countdown.
 */
#include "game/features/locator/panels/LocatorPanelLink.h"

#include "data/live-events/HubFimbrelEvent.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/events/HubEventModel.h"

namespace Havrel {

void LocatorPanelLink::Build(Builder<LocatorPanelLink>& ui) {
    const auto picture = ui.AsRow().On(Surface::Card).Gap(Space::Small).Overlay("Picture").Size(248, 124);
    ui->_glow = picture.Icon("light glow", 200);
    ui->_icon = picture.Icon({}, 110);
    ui->_eventImage = picture.Backdrop().Named("Event");
    const auto facts = ui.Column("Facts").Grow().Gap(Space::Tiny);
    ui->_title = facts.Heading().Named("Title");
    ui->_countdown = facts.Add<LocatorCountdown>();
    ui.SecondaryButton("Go", "IDS_LOCATE_GO_BTN").Compact().Width(200).OnClick(&LocatorPanelLink::_go);
}

void LocatorPanelLink::Show(std::string name, std::string_view titleKey, std::string_view icon, Color color,
                            Handler<> go) {
    GetGameObject()->SetName(std::move(name));
    // Replaces the handler of the previous use; the button reads this member when pressed.
    _go = std::move(go);
    titleKey.empty() ? _title->SetText("") : _title->SetLocalizationKey(titleKey);
    _glow->SetColor(color.WithAlpha(0.7f));
    _icon->SetSprite(Theme::IconSprite(icon));
    // Picture and countdown of an earlier event are removed here, so a panel reused for quests or
    // the battle pass does not show them.
    _eventImage->Clear();
    _countdown->Show(std::nullopt);
}

void LocatorPanelLink::ShowQuests(QuestType type, Handler<> go) {
    // Moves the handler away, so it may run only once per call. Each case returns straight after
    // it.
    const auto show = [&](std::string_view titleKey, Color color) {
        Show("Quests", titleKey, "item star", color, std::move(go));
    };
    switch (type) {
        case QuestType::Daily:
        // Battle pass quests go under the same title and colour as daily ones.
        case QuestType::BattlePass:
            return show("IDS_QST_DAILY_TITLE", Theme::Good);
        case QuestType::Weekly:
            return show("IDS_QST_WEEKLY_TITLE", Theme::Info);
        case QuestType::Lifetime:
            return show("IDS_QST_LIFETIME_TITLE", Theme::Warning);
        // Other types still get a working panel, with a white glow and no title.
        default:
            return show({}, Color::White());
    }
}

void LocatorPanelLink::ShowEvent(const HubEventModel& event, Handler<> go) {
    Show(event.TrackingId(), event.HubEvent().EventNameLoc, "item trophy", Theme::Accent, std::move(go));
    // Must follow Show, which would clear the picture and hide the countdown again.
    _eventImage->Load(event.HubEvent().EventImage, "Failed to load image with path: {}");
    _countdown->Show(LocatorCountdown::ScheduleOf(event.Event()->Actual));
}

void LocatorPanelLink::ShowBattlePass(Handler<> go) {
    Show("BattlePass", "IDS_LOCATE_BATTLEPASS_TITLE", "item ticket", Theme::Accent, std::move(go));
}

}  // namespace Havrel

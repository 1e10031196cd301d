/*
 * Fills the panel of one event in two steps: Setup prepares the banner, the status and the
 * optional button, and then ShowMilestones or ShowMissions reveals one content and returns it.
 * Calling Setup again hides the content of the former event.
 */
#include "game/features/events/hub/EventPanel.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void EventPanel::Build(Builder<EventPanel>& ui) {
    ui.AsColumn().Gap(Space::Medium);
    ui->_banner = ui.Add<EventHubEntry>("Banner");
    const auto status = ui.Row();
    ui->_statusText = status.Heading().Named("Status").Tint(Theme::Accent).Grow();
    ui->_button = status.SecondaryButton("ScoringRules", "IDS_EVENT_SCORING_TITLE")
                      .Compact()
                      .OnClick(&EventPanel::_buttonPressed);
    ui->_milestoneEventContent = ui.Add<MilestoneEventContent>("Milestones").Grow().Hidden();
    ui->_missionEventContent = ui.Add<MissionEventContent>("Content").Grow().Hidden();
    ui->_ticker = ui;
}

void EventPanel::Setup(const std::shared_ptr<HubEvent>& event, Handler<> buttonPressed) {
    _banner->Setup(event, {.IsFeatured = true});
    // Has to come before the move below, which may leave the handler empty.
    _button->SetActive(static_cast<bool>(buttonPressed));
    _buttonPressed = std::move(buttonPressed);
    Activate(_milestoneEventContent, false);
    Activate(_missionEventContent, false);
    // The lambda shares ownership of the event, so the event lives as long as the ticker keeps the
    // lambda. The status text is read afresh on each run.
    _ticker->Run({this, [this, event] { _statusText->SetLocalizationKey(event->GetStatusText()); }});
}

MilestoneEventContent& EventPanel::ShowMilestones() const {
    Activate(_milestoneEventContent);
    return *_milestoneEventContent;
}

MissionEventContent& EventPanel::ShowMissions() const {
    Activate(_missionEventContent);
    return *_missionEventContent;
}

void EventPanel::UpdateMilestones() const {
    // Hidden content may still hold the milestones of an earlier event, so it is left alone.
    if (_milestoneEventContent->IsActive()) _milestoneEventContent->UpdateMilestones();
}

}  // namespace Havrel

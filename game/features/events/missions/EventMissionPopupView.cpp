/*
 * Shows one mission of an event in the detailed mission popup, and keeps its timer and buttons
 * current while it is open. Initialize stores the event and index, hands the mission to the base
 * class and starts the ticker, which calls CountDown. CountDown, and OnAutoWinRefresh after an
 * auto-win, go through SetButtons, which decides between won, unmet, locked and playable. Reset
 * ends this: it stops the ticker and lets go of the event.
 */
#include "game/features/events/missions/EventMissionPopupView.h"

#include <fmt/format.h>

#include "core/events/Handler.h"
#include "data/ResourceData.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/missions/MissionEvent.h"
#include "game/features/events/entries/ShowWinsRemaining.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/texts/FontUtil.h"
#include "models/battle-definitions/BattleDataWrapper.h"
#include "models/events/ChallengeEventModel.h"
#include "models/events/EventMissionModel.h"
#include "models/events/GetMissionCost.h"
#include "models/requirements/RecordsOf.h"

namespace Havrel {

void EventMissionPopupView::Build(Builder<EventMissionPopupView>& ui) {
    // The base has to be built first, since "Details" and "Buttons" are looked up by name below.
    ui.BuildBase<BaseDetailedMissionNodePopupView>();
    const auto status = ui.Find("Details").Row("Status").Centered().Gap(Space::Large);
    ui->_timer = status.Add<TimerComponent>("Timer");
    ui->_winsRemainingText = status.Text().Named("Wins");

    const auto autoWin = ui.Find("Buttons")
                             .PositiveButton("AutoWin", "IDS_EVENT_AUTOWIN_BTN")
                             .OnClick(&EventMissionPopupView::OnAutoWinButton);
    autoWin.Rectangle().SetAsFirstSibling();
    ui->_autoWinButton = autoWin;
    ui->_autoWinPanel = ui.Add<AutoWinPanel>();
    ui->_ticker = ui;
}

void EventMissionPopupView::Initialize(std::shared_ptr<MissionHubEvent> event, int missionIndex) {
    // Event and index come first, because ShownMission reads both.
    _event = std::move(event);
    _missionIndex = missionIndex;
    _event->InitializeRequirements();
    TitleString = fmt::format("<style=missionSubTitle>{}</style>", ShownMission().NameLoc());
    // The enum is qualified because inside this class the plain name MissionDifficulty means a
    // member, the one StartLabel passes on.
    InternalInitialize(ShownMission().MissionData(), Havrel::MissionDifficulty::Normal,
                       _event->IsChallenge() ? BattleType::Challenge : BattleType::Event);
    _ticker->Run(Bind<&EventMissionPopupView::CountDown>(this));
}

void EventMissionPopupView::CountDown() {
    _event->SetUpTimer(*_timer);
    // The buttons are set again along with the timer, so an event that ends while the popup is
    // open disables the start button.
    SetButtons();
}

void EventMissionPopupView::OnAutoWinRefresh() {
    // An auto-win can finish after the popup was closed, when Reset has already dropped the event.
    if (!_event) return;
    SetButtons();
    TopBar->UpdateResources();
}

void EventMissionPopupView::SetButtons() {
    const EventMissionModel& mission = ShownMission();
    const bool isLive = _event->Model().IsLive();
    const auto* const challenge = dynamic_cast<const ChallengeEventModel*>(&_event->Model());
    Activate(_winsRemainingText, challenge && isLive);
    if (challenge) ShowWinsRemaining(*_winsRemainingText, *challenge);

    // The order matters: a won mission that can't be replayed shows as won before its requirements
    // are looked at, and unmet requirements take precedence over the plain lock.
    if (mission.IsCompleted() && !mission.CanBePlayed(false)) return ShowWon();
    if (!mission.AreRequirementsMet()) return ShowUnmet(RecordsOf(mission.Requirements));
    if (!mission.CanBePlayed(true)) return ShowLocked(_missionIndex);
    ShowUnlocked();
    StartButton->SetInteractable(isLive && _event->HasWinsRemaining());
    StartButton->SetLocalizedText(StartLabel());
    // Offered for challenges alone, as EventMissions::ShowAutoWin does nothing for a story.
    Activate(_autoWinButton, challenge && isLive && _event->Data().AllowAutowin);
    _autoWinButton->Offer(_event->StarsEarned(_missionIndex), _event->HasWinsRemaining());
}

std::string EventMissionPopupView::StartLabel() const {
    if (!_event->Model().IsLive()) return fmt::format("loc:{}", _event->GetStatusText());

    // What names no resource costs one of the wins.
    const EntryCost cost = GetMissionCost(_event->Data(), _missionIndex,
                                          *ShownMission().GetContentForDifficulty(MissionDifficulty));
    // A resource the database doesn't find is treated like an unnamed one: the label shows a price
    // of one token, whatever the amount.
    const auto resource = cost.ResourceUid.empty() ? nullptr : DBService->Get<ResourceData>(cost.ResourceUid);
    if (!resource) return fmt::format("loc:IDS_PRE_START_BTN   {}1", FontUtil::GetChallengeTokenFontStyle());
    // A named resource with amount 0 is free and shows no price; an amount of 6 puts the
    // resource's symbol and "6" after the start text.
    if (cost.Amount == 0) return "loc:IDS_PRE_START_BTN";
    return fmt::format("loc:IDS_PRE_START_BTN   {}{}", FontUtil::GetStyleStringForResource(resource.get()),
                       cost.Amount);
}

// Goes by the auto-win setting for challenges too, whereas the map node shows a challenge's stars
// on unlocked missions regardless of it.
void EventMissionPopupView::SetStars() {
    Stars->ResetView();
    Activate(Stars, _event->Data().AllowAutowin);
    if (!_event->Data().AllowAutowin) return;
    const MissionHubEvent::Stars stars = _event->SeeStars(_missionIndex);
    Stars->Show(stars.Earned, stars.Seen);
}

void EventMissionPopupView::SetRewards() {
    for (const auto& [resource, amount] : ShownMission().GetPotentialRewards(*DBService))
        Rewards->AddPotential(resource, amount, {.Claimed = ShownMission().IsCompleted()});
}

void EventMissionPopupView::OnBackOut() {
    // Backing out closes the auto-win panel first; a second time closes the popup.
    _autoWinPanel->IsActive() ? _autoWinPanel->Close() : ClosePressed();
}

void EventMissionPopupView::Reset() {
    // ShowMissionPopup adds a handler on each opening, so an old one left here would start the
    // earlier mission as well.
    MissionStartPressed.Clear();
    // Stopped before the event is dropped, since CountDown uses the event without a null check.
    _ticker->Stop();
    Activate(_autoWinPanel, false);
    _event = nullptr;
    BaseDetailedMissionNodePopupView::Reset();
}

}  // namespace Havrel

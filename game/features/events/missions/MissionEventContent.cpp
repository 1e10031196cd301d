/*
 * Fills the panel of a mission event: a row of nodes and, below it, the name, enemy power,
 * rewards, requirements and buttons of the focused mission. Build makes the widgets, OnCreated
 * listens to the row, and Initialize takes an event and sets up its nodes. After that a tap on a
 * node only scrolls the row; the row's change of index leads to SetFocusedMissionIndex, which
 * redraws the details. Presses leave through the Actions that the owner passed in.
 */
#include "game/features/events/missions/MissionEventContent.h"

#include <fmt/format.h>

#include "data/BattleData.h"
#include "data/CharacterRequirement.h"
#include "data/Mission.h"
#include "data/MissionDifficulty.h"
#include "data/database/IDatabaseService.h"
#include "data/localization/LocalizationUtil.h"
#include "data/logging/HvLogger.h"
#include "engine/ui/layout/Layout.h"
#include "game/services/hub-events/HubEvent.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/battle-definitions/BattleDataWrapper.h"
#include "models/battle-definitions/MissionStrength.h"
#include "models/events/EventMissionModel.h"
#include "models/requirements/RequirementTexts.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

void EventMissionNode::Build(Builder<EventMissionNode>& ui) {
    ui.BuildBase<MissionNodeView>();
    const auto stars = ui.Add<CampaignStars>("Stars");
    CampaignStars::Resize(stars, IconSize::Tiny);
    ui->_stars = stars;
}

void EventMissionNode::Initialize(MissionHubEvent& event, int missionIndex) {
    const bool isCompleted = event.MissionAt(missionIndex).IsCompleted();
    // A node may come from the pool with the look of another mission, so the base view and the
    // stars are both reset before they are filled.
    ResetView();
    MissionIndex = missionIndex;
    // The index counts from 0 and the name from 1, so index 0 is "Mission1".
    SetName(fmt::format("Mission{}", missionIndex + 1));
    // Off for the last mission: of 3 missions, indices 0 and 1 have it and 2 does not.
    Segment->SetActive(missionIndex < event.MissionCount() - 1);
    ShowRewardBox(isCompleted);
    _stars->ResetView();
    Activate(_stars, event.IsChallenge());
    // Only challenges go further. Other events have their stars hidden and set no trigger here.
    if (!event.IsChallenge()) return;

    const MissionHubEvent::Stars stars = event.SeeStars(missionIndex);
    _stars->Show(stars.Earned, stars.Seen);
    StateMachine->SetTrigger(isCompleted ? ClaimedTrigger : LockedTrigger);
}

void MissionEventContent::Build(Builder<MissionEventContent>& ui) {
    ui.AsColumn().Gap(Space::Medium);
    const auto row = ui.Add<MissionScrollable>("Missions");
    ui->_missionScrollable = row;
    ui->_nodes.Parent = row.Content();
    ui->_nodes.Parking = ui.Object("Pool");

    const auto details = ui.Panel("Mission").Gap(Space::Medium);
    const auto head = details.Row();
    ui->_missionName = head.Heading().Named("Name").Grow();
    ui->_enemyPowerText = head.Pill("Power").Number();
    ui->_rewards = details.ScrollRow(190, "Rewards").Content().With<RewardTiles>();
    ui->_requirementButton = details.SecondaryButton("Requirements", ui->_requirementButtonText)
                                 .Compact()
                                 .OnClick(&MissionEventContent::OnRequirementPressed);

    const auto buttons = details.Row().ContentX(Align::Stretch).Gap(Space::Medium);
    ui->_autoWinButton = buttons.PositiveButton("AutoWin", "IDS_EVENT_AUTOWIN_BTN")
                             .OnClick(&MissionEventContent::OnAutoWinPressed);
    ui->_startButton =
        buttons.PrimaryButton("Start", "IDS_PRE_START_BTN").OnClick(&MissionEventContent::OnStartPressed);
    // Shares its handler with the requirement button, so a press here never starts the mission.
    ui->_startButtonRequirementNotMet = buttons.DangerButton("NotMet", "IDS_EVENT_NOT_MET_BTN")
                                            .OnClick(&MissionEventContent::OnRequirementPressed);
}

void MissionEventContent::OnCreated() {
    // Subscribed here and not in Initialize, which may run again for another event and would then
    // add a second handler.
    _missionScrollable->OnSelectedIndexChange += Bind<&MissionEventContent::SetFocusedMissionIndex>(this);
}

void MissionEventContent::Initialize(std::shared_ptr<MissionHubEvent> event, Actions actions) {
    _event = std::move(event);
    _actions = std::move(actions);
    _event->InitializeRequirements();
    // One empty text per mission, which also drops the powers of the previous event.
    // SetUpEnemyTeamPower indexes this without a check, so it needs its size before the first
    // focus.
    _enemyAveragePowers.assign(_event->MissionCount(), {});

    _nodes.Clear();
    for (int index = 0; index < _event->MissionCount(); ++index) {
        EventMissionNode& node = _nodes.Get();
        node.Initialize(*_event, index);
        node.MissionTapped += {this, [this](int tapped) { _missionScrollable->SnapToIndex(tapped, false); }};
    }
    // The row is counted and laid out only when all the nodes are in it, since the snap below
    // depends on their places.
    _missionScrollable->UpdateElementCount();
    Layout::UpdateCanvases();

    const int first = _event->GetActiveMissionIndex();
    // Called directly, so that the details are filled even if the row is already at this index and
    // reports no change.
    SetFocusedMissionIndex(first);
    _missionScrollable->SnapToIndex(first, true);
}

void MissionEventContent::SetFocusedMissionIndex(int index) {
    // The range is that of the nodes in use, so with an event that has no missions every index
    // ends here and the details stay as they were.
    if (index < 0 || index >= std::ssize(_nodes.InUse()))
        return HvLogger::LogError(fmt::format("Mission Index out of range. Index: {}", index));
    // Set before the helpers run: SetUpEnemyTeamPower and SetUpButtons read _focused, not the
    // index.
    _focused = index;
    const EventMissionModel& mission = _event->MissionAt(index);
    _missionName->SetText(mission.NameLoc());
    SetUpRequirements(mission);
    SetupRewards(mission);
    SetUpEnemyTeamPower(mission);
    SetUpButtons(mission);
    for (int each = 0; const auto& node : _nodes.InUse())
        node->SetIsSelected(each++ == index);
}

void MissionEventContent::SetUpRequirements(const EventMissionModel& mission) const {
    const auto& requirements = mission.Requirements;
    _requirementButton->SetActive(!requirements.empty());
    if (requirements.empty()) return;
    const auto& lines = requirements.front().SubRequirements;
    // The button names the requirement itself only if there is exactly one, with a single line.
    // Two requirements, or one with three lines, get a general title instead.
    if (requirements.size() == 1 && lines.size() == 1 && lines.front().SubRequirement) {
        _requirementButtonText->SetLocalizedText(GetSubRequirementLocalizedText(
            *lines.front().SubRequirement, *RootServices::Get<IDatabaseService>()));
    } else {
        _requirementButtonText->SetLocalizedText(
            LocalizationUtil::Localize(requirements.size() > 1 ? "Requirements" : "IDS_REQ_TITLE"));
    }
}

void MissionEventContent::SetupRewards(const EventMissionModel& mission) const {
    _rewards->Clear();
    for (const auto& [resource, amount] : mission.GetPotentialRewards(*RootServices::Get<IDatabaseService>()))
        _rewards->Add(resource, amount, {.Claimed = mission.IsCompleted()});
}

void MissionEventContent::SetUpEnemyTeamPower(const EventMissionModel& mission) {
    // A reference into the cache, so the assignment below fills it. A text once found is reused at
    // later focuses; while it is empty, because the content or the battle wasn't found, the lookup
    // is tried again.
    std::string& power = _enemyAveragePowers[_focused];
    if (const auto content =
            power.empty() ? mission.GetContentForDifficulty(MissionDifficulty::Normal) : nullptr) {
        const auto database = RootServices::Get<IDatabaseService>();
        if (const auto battle = database->Get<BattleData>(content->BattleId.Uid))
            power = BattleDataWrapper(battle, *database, BattleType::Event)
                        .GetEnemyTeamPowerRatingText(GetMissionEnemyStrength(*content));
    }
    _enemyPowerText->SetText("<style=enemy></style>" + power);
}

void MissionEventContent::SetUpButtons(const EventMissionModel& mission) const {
    // Decides whether Start responds, not whether it is seen. Visibility follows from hasButtons
    // and the requirements.
    const bool isPlayable = _event->HasWinsRemaining() && mission.CanBePlayed(true) && _event->IsRunning();
    // A challenge has its buttons even in Preview. Any other event in Preview shows neither Start
    // nor its counterpart; outside Preview exactly one of the two is visible.
    const bool hasButtons = _event->IsChallenge() || _event->State() != EventState::Preview;
    _startButton->SetInteractable(isPlayable);
    Activate(_startButton, hasButtons && mission.AreRequirementsMet());
    _startButtonRequirementNotMet->SetActive(hasButtons && !mission.AreRequirementsMet());
    _autoWinButton->Offer(_event->StarsEarned(_focused), isPlayable);
    Activate(_autoWinButton, _event->IsChallenge());
}

}  // namespace Havrel

/*
 * Puts a quest's thresholds on a RewardTrack as stops and decides what a press on one of them
 * does. Initialize takes the quest and hides the object when there is none. After that UpdateView
 * pushes the points and states again. Both get them through Stops, which reads the quest afresh,
 * so no copy of the progress is kept here.
 */
#include "game/features/quests/lists/MasterQuestRewardTrackView.h"

#include "data/live-events/objectives/TaskObject.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/tooltips/ITooltipService.h"
#include "game/ui/widgets/tooltips/TooltipDirection.h"
#include "models/objectives/ObjectiveProgressModel.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

void MasterQuestRewardTrackView::Build(Builder<MasterQuestRewardTrackView>& ui) {
    ui.AsColumn().On(Surface::Panel).Pad(Space::Large, Space::Medium).Gap(Space::None);
    ui->_description = ui.Heading();
    ui->_track = ui.Add<RewardTrack>("Track");
}

void MasterQuestRewardTrackView::Initialize(std::shared_ptr<QuestModel> quest,
                                            Handler<std::string> claimAction) {
    _questModel = std::move(quest);
    _claimAction = std::move(claimAction);
    GetGameObject()->SetActive(_questModel != nullptr);
    // Returns before the quest is read. The track is emptied so that it keeps nothing of an
    // earlier quest.
    if (!_questModel) return _track->Reset();
    _description->SetText(_questModel->GetLocalizedDescription());
    _track->Initialize(_questModel->Progress().GetPoints(), Stops(),
                       Bind<&MasterQuestRewardTrackView::OnChestPressed>(this));
}

void MasterQuestRewardTrackView::UpdateView() const {
    if (_questModel) _track->Update(_questModel->Progress().GetPoints(), Stops());
}

std::vector<RewardTrack::Stop> MasterQuestRewardTrackView::Stops() const {
    const ObjectiveProgressModel& progress = _questModel->Progress();
    std::vector<RewardTrack::Stop> stops;
    // Stops go in threshold order with none skipped, so stop 2 is threshold 2. OnChestPressed
    // relies on this when it uses the pressed index to look up rewards.
    for (int index = 0; const ObjectiveThresholdObject& threshold : progress.Thresholds())
        stops.push_back({threshold.MaxValue, progress.GetThresholdState(index++)});
    return stops;
}

void MasterQuestRewardTrackView::OnChestPressed(int index) {
    const ObjectiveStateType state = _questModel->GetStateType();
    // This is the state of the quest, not of the pressed chest, and the action gets no index.
    if (state == ObjectiveStateType::Claimable) return _claimAction(std::string(_questModel->Id()));
    if (state == ObjectiveStateType::Claimed) return;
    RuntimeHook::StartCoroutine(RootServices::Get<ITooltipService>()->ShowMultipleRewardTooltip(
        _questModel->Progress().Thresholds()[index].Rewards, _track->RectOf(index),
        TooltipDirection::PointingUp));
}

}  // namespace Havrel

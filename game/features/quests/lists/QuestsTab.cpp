/*
 * Splits a set of quests into the master quest, which goes to the reward track, and the rest,
 * which become rows. Initialize does the split and resets the list, and UpdateTab then filters,
 * sorts and shows. _quests holds all but the master, and _listed holds what the rows were last
 * given.
 */
#include "game/features/quests/lists/QuestsTab.h"

#include <algorithm>
#include <memory>

#include "data/ObjectiveStateType.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/objectives/QuestModel.h"

namespace Havrel {
namespace {

/// The greater comes first.
std::pair<bool, float> RankOf(const std::shared_ptr<QuestModel>& quest) {
    // Claimable quests rank above the others, then the share of the goal decides: 4 of 10 points
    // gives 0.4. A missing or zero goal counts as 1, which also avoids dividing by zero.
    const auto* const threshold = quest->GetCurrentThreshold();
    const bool hasGoal = threshold && threshold->MaxValue > 0;
    return {quest->IsClaimable(), hasGoal ? static_cast<float>(quest->Progress().GetPoints()) /
                                                static_cast<float>(threshold->MaxValue)
                                          : 1};
}

}  // namespace

void QuestsTab::Build(Builder<QuestsTab>& ui) {
    ui.AsColumn().Gap(Space::Medium);
    ui->_masterQuest = ui.Add<MasterQuestRewardTrackView>("Master");
    const auto rest = ui.Overlay("Rest").Grow();
    ui->_questsVirtualCanvasPanel = rest.Add<QuestsVirtualCanvasPanel>("Rows").Grow();

    const auto done = rest.Column("AllDone").Gap(Space::Medium).Centered();
    done.Icon("item trophy", IconSize::Huge);
    done.Heading("IDS_QST_ALL_DONE_TITLE").Centered();
    ui->_allQuestsCompletedPanel = done;
}

void QuestsTab::Initialize(QuestsModel::Quests quests, const Handler<std::string>& questButtonAction) {
    _quests = std::move(quests);
    const auto master = std::ranges::find_if(_quests, &QuestModel::IsMasterQuest);
    _masterQuest->Initialize(master == _quests.end() ? nullptr : *master, questButtonAction);
    // Comes after the track has been given the quest, since erasing invalidates the iterator.
    if (master != _quests.end()) _quests.erase(master);

    // With nothing listed, UpdateTab takes whatever is visible as new and builds the rows from it.
    _listed.clear();
    _questsVirtualCanvasPanel->QuestButtonAction = questButtonAction;
    _questsVirtualCanvasPanel->InitVirtualCanvas();
    _questsVirtualCanvasPanel->SetEntriesFromDatas(_listed);
    UpdateTab();
}

QuestsModel::Quests QuestsTab::VisibleQuests() const {
    QuestsModel::Quests visible;
    std::ranges::copy_if(_quests, std::back_inserter(visible), &QuestModel::IsVisible);
    // Stable, so quests of equal rank keep the order they came in.
    std::ranges::stable_sort(visible, std::greater(), RankOf);
    return visible;
}

void QuestsTab::UpdateTab() {
    _masterQuest->UpdateView();
    QuestsModel::Quests visible = VisibleQuests();
    _allQuestsCompletedPanel->SetActive(visible.empty());
    // Compares the same quest objects regardless of order. If A and B are listed and the ranking
    // is now B, A, the rows are only refreshed and don't jump about under the player's finger.
    if (std::ranges::is_permutation(visible, _listed)) return _questsVirtualCanvasPanel->UpdateEntries();
    _listed = std::move(visible);
    _questsVirtualCanvasPanel->SetEntriesFromDatas(_listed);
}

bool QuestsTab::HasClaimableQuests() const {
    return std::ranges::any_of(_listed, &QuestModel::IsClaimable) || _masterQuest->HasClaimableTier();
}

}  // namespace Havrel

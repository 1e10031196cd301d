/*
 * Keeps one pooled item for each milestone event. Initialize replaces them all, the update methods
 * pass a call on to the items in use, and the counts are read from those items' models, so the
 * pool is the only record of what is listed.
 */
#include "game/features/quests/milestones/MilestoneEventList.h"

#include <algorithm>

#include "data/ObjectiveStateType.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void MilestoneEventList::Build(Builder<MilestoneEventList>& ui) {
    const auto list = ui.AsOverlay().ScrollList();
    ui->_scrollRect = list;
    ui->_milestoneViews.Parent = list.Content();
    ui->_emptyText = ui.Heading("IDS_EVENT_CHECK_BACK_TITLE").Named("Empty");
}

void MilestoneEventList::Initialize(std::span<const std::shared_ptr<MilestoneHubEvent>> events,
                                    const MilestoneActions& actions) {
    _milestoneViews.Clear();
    for (const auto& event : events)
        _milestoneViews.Get().Setup(event, actions);
    _emptyText->SetActive(events.empty());
    _scrollRect->SetVerticalPosition(1);
}

void MilestoneEventList::UpdateMilestones() const {
    for (const auto& item : _milestoneViews.InUse())
        item->UpdateMilestone();
}

// Lasts only until an item shows a threshold again, which sets its button from the state.
void MilestoneEventList::DisableClaims() const {
    for (const auto& item : _milestoneViews.InUse())
        item->DisableClaimButton();
}

// Takes out just the expired item and leaves the others as they are. An id that isn't listed
// changes nothing.
void MilestoneEventList::RefreshMilestonesAfterEventExpired(std::string_view eventId) {
    const auto items = _milestoneViews.InUse();
    const auto expired =
        std::ranges::find(items, eventId, [](const auto& item) { return item->Model().Id(); });
    if (expired != items.end()) _milestoneViews.Pool(**expired);
    _emptyText->SetActive(_milestoneViews.InUse().empty());
}

// An event with three claimable thresholds adds one.
int MilestoneEventList::ClaimableCount() const {
    return static_cast<int>(std::ranges::count_if(_milestoneViews.InUse(), [](const auto& item) {
        return item->Model().Progress().GetThresholdClaimableCount() > 0;
    }));
}

// False for an empty list, and also when each listed event is claimed.
bool MilestoneEventList::HasContent() const {
    return std::ranges::any_of(_milestoneViews.InUse(), [](const auto& item) {
        return item->Model().GetStateType() != ObjectiveStateType::Claimed;
    });
}

}  // namespace Havrel

#pragma once

#include <memory>
#include <span>
#include <string_view>

#include "engine/objects/Component.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Wired.h"
#include "engine/ui/controls/ScrollView.h"
#include "game/features/quests/milestones/MilestoneEventListItem.h"
#include "game/services/hub-events/HubEventKinds.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/lists/ChildPool.h"

namespace Havrel {

/// The milestone tab of the quests screen.
class MilestoneEventList final : public Component {
public:
    static void Build(Builder<MilestoneEventList>& ui);

    /// In place of those that it lists.
    void Initialize(std::span<const std::shared_ptr<MilestoneHubEvent>> events,
                    const MilestoneActions& actions);
    void UpdateMilestones() const;
    /// Until the next update.
    void DisableClaims() const;
    void RefreshMilestonesAfterEventExpired(std::string_view eventId);

    /// Of events, not of thresholds.
    int ClaimableCount() const;
    bool HasClaimableMilestones() const { return ClaimableCount() > 0; }
    bool HasContent() const;

private:
    Wired<ScrollView> _scrollRect;
    Wired<GameObject> _emptyText;
    ChildPool<MilestoneEventListItem> _milestoneViews;
};

}  // namespace Havrel

#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "core/tasks/Task.h"
#include "data/ObjectiveResponse.h"
#include "data/QuestType.h"
#include "game/services/economy/spending/Receipt.h"
#include "models/events/MilestoneEventModel.h"
#include "models/objectives/QuestModel.h"

namespace Havrel {

class Context;
class Spending;

/// Claims what quests and milestone events have earned. What is claimed is marked so at once, ahead of the
/// server, and the mark is taken back when the command fails. With nothing to claim, nothing is sent.
class ClaimService final : public Trackable {
public:
    ClaimService(Ref<Context> root, Ref<Spending> spending)
        : _root(std::move(root)), _spending(std::move(spending)) {}

    /// Its current threshold, or all that a master quest has reached.
    Task<Receipt> ClaimQuest(std::shared_ptr<QuestModel> quest);
    /// But for the master quest.
    Task<Receipt> ClaimQuestsOfType(QuestType type);

    Task<Receipt> ClaimMilestone(std::shared_ptr<MilestoneEventModel> event, int threshold);
    Task<Receipt> ClaimAllMilestones();

private:
    /// Marks the objectives, unless the claim hasn't gone out, and waits for its end.
    template <class State, class Model, class Mark>
    Task<Receipt> Anticipate(Task<Receipt> claim, std::vector<std::shared_ptr<Model>> objectives, Mark mark);

    Receipt ApplyQuestClaim(const ObjectiveResponse& reply, QuestType type, const std::string& details);

    const Ref<Context> _root;
    const Ref<Spending> _spending;
};

}  // namespace Havrel

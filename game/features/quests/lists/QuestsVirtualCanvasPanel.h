#pragma once

#include <memory>
#include <string>

#include "core/events/Handler.h"
#include "core/life/Ref.h"
#include "engine/objects/NotCloned.h"
#include "game/features/quests/lists/QuestItemViews.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/lists/VirtualCanvasPanel.h"
#include "models/objectives/QuestModel.h"

namespace Havrel {

class QuestsVirtualCanvasPanel final
    : public VirtualCanvasPanel<std::shared_ptr<QuestModel>, ListQuestItemView> {
public:
    /// With the id of the row's quest.
    NotCloned<Handler<std::string>> QuestButtonAction;

    void UpdateEntries() const {
        for (const auto& row : UnpooledEntries())
            row->UpdateQuestItem();
    }

private:
    void InitializeEntry(const std::shared_ptr<QuestModel>& quest, ListQuestItemView& row, int) override {
        row.Initialize(quest, {this, [this](const std::string& id) { QuestButtonAction(id); }});
    }

    // The tutorial mustn't find its quest's button on a row that waits in the pool.
    void PoolEntry(ListQuestItemView& row) override { Activate(Ref(&row), false); }
};

}  // namespace Havrel

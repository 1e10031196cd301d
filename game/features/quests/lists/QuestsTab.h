#pragma once

#include <string>

#include "core/events/Handler.h"
#include "data/QuestType.h"
#include "engine/objects/Component.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Wired.h"
#include "game/features/quests/lists/MasterQuestRewardTrackView.h"
#include "game/features/quests/lists/QuestsVirtualCanvasPanel.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "models/objectives/QuestsModel.h"

namespace Havrel {

/// The quests of one type: the track of their master quest, above a row for each of the others that isn't
/// claimed.
class QuestsTab final : public Component {
public:
    static void Build(Builder<QuestsTab>& ui);

    QuestType Type = QuestType::None;

    /// All of that type. The action gets a quest's id.
    void Initialize(QuestsModel::Quests quests, const Handler<std::string>& questButtonAction);
    /// The rows keep their places unless a quest has come or gone.
    void UpdateTab();

    bool HasClaimableQuests() const;
    bool HasContent() const { return !_listed.empty() || _masterQuest->HasOnGoingTiers(); }

private:
    QuestsModel::Quests VisibleQuests() const;

    Wired<MasterQuestRewardTrackView> _masterQuest;
    Wired<QuestsVirtualCanvasPanel> _questsVirtualCanvasPanel;
    Wired<GameObject> _allQuestsCompletedPanel;
    QuestsModel::Quests _quests;
    QuestsModel::Quests _listed;
};

}  // namespace Havrel

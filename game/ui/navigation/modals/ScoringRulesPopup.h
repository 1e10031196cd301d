#pragma once

#include <memory>

#include "engine/objects/Component.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Wired.h"
#include "game/ui/navigation/modals/QuestionPopup.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/lists/ChildPool.h"
#include "models/events/MilestoneEventModel.h"

namespace Havrel {

class IDatabaseService;
class NavigationManager;
class ObjectiveScoringRuleModel;

/// What one kind of action is worth.
class MilestoneEventScoringRuleView final : public Component {
public:
    static void Build(Builder<MilestoneEventScoringRuleView>& ui);

    /// Of a rule that has its parameter. Every other one is shaded.
    void Initialize(const IDatabaseService& database, const ObjectiveScoringRuleModel& rule,
                    bool isEven) const;

private:
    Wired<GameObject> _shade;
    Wired<TextComponent> _parameter;
    Wired<TextComponent> _count;
};

/// How the points of a milestone event are earned.
class MilestoneEventScoringRulesPopupView final : public QuestionPopupView {
public:
    static void Build(Builder<MilestoneEventScoringRulesPopupView>& ui);

    void SetupRules(const IDatabaseService& database, const MilestoneEventModel& model);

private:
    Wired<TextComponent> _objectiveDescription;
    ChildPool<MilestoneEventScoringRuleView> _rules;
};

void ShowMilestoneEventScoringRulesPopup(NavigationManager& navigation,
                                         std::shared_ptr<const MilestoneEventModel> model);

}  // namespace Havrel

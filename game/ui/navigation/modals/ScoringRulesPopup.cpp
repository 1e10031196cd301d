/*
 * Shows how a milestone event awards its points, as a list of rules with their worth.
 * `ShowMilestoneEventScoringRulesPopup` gives the model to a handler, whose `Fill` has the view
 * set the description and make one row for each rule that can be described. Nothing depends on the
 * answer: button, cross and backing out all just close the popup.
 */
#include "game/ui/navigation/modals/ScoringRulesPopup.h"

#include "data/database/IDatabaseService.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/objectives/TaskModel.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {
namespace {

class MilestoneEventScoringRulesPopupHandler final
    : public QuestionPopupHandler<MilestoneEventScoringRulesPopupView> {
public:
    explicit MilestoneEventScoringRulesPopupHandler(std::shared_ptr<const MilestoneEventModel> model)
        : _model(std::move(model)) {}

    bool CanBackOut() const override { return true; }

private:
    void Fill(MilestoneEventScoringRulesPopupView& view) override {
        // The database is fetched at each showing and only lent to the view, which does not keep
        // it.
        view.SetupRules(*RootServices::Get<IDatabaseService>(), *_model);
    }

    // Shared, so that the model outlives the call that asked for the popup: it is read only when
    // the popup shows.
    const std::shared_ptr<const MilestoneEventModel> _model;
};

}  // namespace

void MilestoneEventScoringRuleView::Build(Builder<MilestoneEventScoringRuleView>& ui) {
    ui.AsRow().Height(80).Pad(Space::Medium, 0);
    ui->_shade = ui.Backdrop(Surface::Well);
    ui->_parameter = ui.Text().Named("Parameter").Grow();
    ui->_count = ui.Number().Named("Points").Tint(Theme::Accent);
}

void MilestoneEventScoringRuleView::Initialize(const IDatabaseService& database,
                                               const ObjectiveScoringRuleModel& rule, bool isEven) const {
    // Set both ways, since a row from the pool may have been shaded before.
    _shade->SetActive(isEven);
    _parameter->SetText(rule.Parameter()->GetScoringRuleLocalizedString(database));
    _count->SetText(rule.Points);
}

void MilestoneEventScoringRulesPopupView::Build(Builder<MilestoneEventScoringRulesPopupView>& ui) {
    const auto dialog = ui.Dialog();
    dialog.Title("IDS_EVENT_SCORING_TITLE");
    ui->_objectiveDescription = dialog.Paragraph().Named("Description");
    // The pool puts its rows into this column.
    ui->_rules.Parent = dialog.Column("Rules").Gap(Space::None);
    dialog.PrimaryButton("Confirm", "IDS_EVENT_SCORING_BTN").OnClick(&QuestionPopupView::Answer, 0);
    // The same answer as the button, so the cross closes through `OnButton` too.
    dialog.CloseCross().OnClick(&QuestionPopupView::Answer, 0);
}

void MilestoneEventScoringRulesPopupView::SetupRules(const IDatabaseService& database,
                                                     const MilestoneEventModel& model) {
    _objectiveDescription->SetText(model.GetLocalizedDescription());
    // A view that is shown again still has the rows of the last showing.
    _rules.Clear();
    for (int index = 0; const ObjectiveScoringRuleModel& rule : model.Task().ScoringRules) {
        // A rule without a parameter gets no row, because the row's `Initialize` follows that
        // pointer unchecked.
        if (rule.Parameter()) _rules.Get().Initialize(database, rule, index % 2 == 0);
        ++index;
    }
}

void ShowMilestoneEventScoringRulesPopup(NavigationManager& navigation,
                                         std::shared_ptr<const MilestoneEventModel> model) {
    navigation.ShowPopup<MilestoneEventScoringRulesPopupHandler>(nullptr, std::move(model));
}

}  // namespace Havrel

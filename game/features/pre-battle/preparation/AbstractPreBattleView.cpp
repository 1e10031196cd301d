/*
 * Builds the screen shown before a battle and fills it from the model. Build wires the widgets
 * into the view's fields, Initialize then takes the model and draws the battle's name, backdrop
 * and objectives, and from there on the view answers taps. Initialize has to come before
 * CloseEditTeam, which reads the model for the price on the button. The bottom button either saves
 * the team or starts the battle, and which of the two is decided at the moment of the tap.
 */
#include "game/features/pre-battle/preparation/AbstractPreBattleView.h"

#include "data/BattleDetailsBase.h"
#include "data/PhaseData.h"
#include "data/SpriteDataRef.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/IDatabaseService.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/texts/FontUtil.h"
#include "models/battle-definitions/IBattleDataWrapper.h"
#include "models/teams/AbstractPreBattleModel.h"

namespace Havrel {

namespace {

/// That of the first phase, else the battle's own.
std::shared_ptr<const SpriteDataRef> BackgroundOf(const IBattleDataWrapper& battle) {
    const auto& phases = battle.PhasesData();
    // The list has to be checked before front() is called. The result is null if neither the phase
    // nor the battle has a backdrop.
    return !phases.empty() && phases.front()->Background ? phases.front()->Background : battle.Background();
}

}  // namespace

void AbstractPreBattleView::Build(Builder<AbstractPreBattleView>& ui) {
    ui->Music = Music::PreBattleBackground;
    ui.BuildBase<AbstractTeamSelectionView>();
    ui->_stageName = ui.Find("Header").Title().Named("StageName");

    const auto stage = ui.Find("Stage");
    // Backdrops are as tall as a screen, and all but their top is floor.
    const auto backdrop = stage.Backdrop().Named("Background").Pin(Align::Stretch, Align::Start).Height(1700);
    backdrop->SetCrops(true, {0.5f, 0.7f});  // at the horizon, which a wide window would lose
    ui->_battleBg = backdrop;

    const auto enemies = stage.Column("Enemies").AlignY(Align::End).Pad(Space::Medium).Centered();
    const auto power = enemies.Pill("EnemyPower").AlignX(Align::Center);
    power.Icon("swords", IconSize::Tiny).Tint(Theme::Bad);
    ui->_enemyTeamPowerText = power.Number("IDS_PRE_ENEMY_POWER_TITLE");

    // Starts hidden. Initialize shows it if the battle has objectives to tell.
    const auto objectives =
        stage.Column("Objectives").AlignX(Align::Stretch).AlignY(Align::Start).Pad(Space::Medium).Hidden();
    ui->_battleObjectivesAnchor = objectives;
    objectives.IconButton("ObjectivesTab", "flag-checkered", Tone::Primary)
        .AlignX(Align::Start)
        .OnClick(&AbstractPreBattleView::OnObjectiveTabPressed);
    const auto card = objectives.Card().Hidden();
    ui->_battleObjectivesSection = card.Add<BattleObjectivesSection>();
    // The two names are also the triggers that OnObjectiveTabPressed sets, so they must stay the
    // same in both places.
    ui->_battleObjectivesAnimator =
        objectives.Animate(Switch("ObjectivesClose", Look("ObjectivesOpen").Active(card, {true})));
    // _objectiveTabOpen outlives a time in which the anchor is inactive. The animator has to
    // remember its state too, or the next tap would ask for the look that already shows.
    ui->_battleObjectivesAnimator->KeepsStateWhileInactive = true;
}

void AbstractPreBattleView::Initialize(Ref<const AbstractPreBattleModel> model) {
    _model = std::move(model);
    const PreBattleSetup& battle = _model->Battle();
    // SetPlayerTeams in the controller asks for this setting, and draws just the current team
    // where scrolling is off.
    PlayerTeams().SetScrollEnabled(!_model->HasTeamRestrictions());
    SetStageName(OrEmpty(battle.BattleDetails->LocalizedBattleName));
    if (const auto background = BackgroundOf(*battle.Data))
        _battleBg->ShowWithImage(SpriteBundledRef(background));
    // Init has to come first, since HasContent depends on what it was given.
    _battleObjectivesSection->Init(*battle.Data, *_database);
    _battleObjectivesAnchor->SetActive(_battleObjectivesSection->HasContent());
}

void AbstractPreBattleView::SetEnemyTeamPower(std::string power) const {
    _enemyTeamPowerText->SetVariable("TeamPower", std::move(power));
    _enemyTeamPowerText->UpdateLocalizedText();
}

void AbstractPreBattleView::CloseEditTeam() {
    const BattleDetailsBase& details = *_model->Battle().BattleDetails;
    const auto currency = GetData<ResourceData>(details.BattleCostResourceUid, *_database);
    // A cost whose resource isn't found in the database counts as free, like a cost of 0.
    const bool isFree = !currency || details.BattleCost == 0;
    SetBottomButtonText("IDS_PRE_START_BTN",
                        isFree ? "" : FontUtil::GetCostString(currency.get(), details.BattleCost));
    // Last, because the base class raises EditTeamClosedEvent and then checks anew whether the
    // button may be pressed.
    AbstractTeamSelectionView::CloseEditTeam();
}

bool AbstractPreBattleView::CanPressBottomButton() const {
    if (!_model) return false;
    // While editing, the button saves, so it can be pressed whatever the team. Without
    // restrictions and requirements even an empty team passes here, whereas restrictions alone
    // still demand at least one character below.
    if (EditTeamIsOpen() || (!_model->HasTeamRestrictions() && _model->RequirementModels.empty()))
        return true;
    return AreAllMet(_model->RequirementModels) && _model->CurrentTeamCount() > 0;
}

void AbstractPreBattleView::OnBottomButtonPressed() {
    // Keeps a second tap from raising the event twice. It stays off until someone enables it
    // again, as CheckForPlayerTeamConditionsMet does.
    SetBottomButtonEnabled(false);
    IsEditing() ? SaveTeamEvent() : StartBattleClickedEvent();
}

void AbstractPreBattleView::OnObjectiveTabPressed() {
    _objectiveTabOpen = !_objectiveTabOpen;
    // The flag has been flipped already, so it names the new state: the first tap turns false into
    // true and opens the card.
    _battleObjectivesAnimator->SetTrigger(_objectiveTabOpen ? "ObjectivesOpen" : "ObjectivesClose");
}

}  // namespace Havrel

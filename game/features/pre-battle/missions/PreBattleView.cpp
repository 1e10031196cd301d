/*
 * Builds the mission screen on top of the abstract one: the notes on team requirements or bonus
 * rewards, the row of battle item slots and the panel that edits them. ShowMission stores the
 * model and picks the note to show; later checks read back which note is visible to know what to
 * tick. Clicks leave as events for a listener to act on, and the model is only read here. Build
 * and Inject have to come before ShowMission, which uses their widgets and services.
 */
#include "game/features/pre-battle/missions/PreBattleView.h"

#include <fmt/core.h>

#include "data/Mission.h"
#include "data/RewardBonusData.h"
#include "data/constants/StaticDataUids.h"
#include "data/database/DataExtensionMethods.h"
#include "data/live-events/missions/MissionObject.h"
#include "game/features/pre-battle/selection/MembersOf.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/requirements/RequirementService.h"
#include "models/requirements/RequirementTexts.h"
#include "models/teams/PreBattleModel.h"
#include "models/tutorial/ITutorial.h"
#include "models/tutorial/TutorialModel.h"

namespace Havrel {

namespace {

// Unwraps the requirements from their models, since the text and the check take a plain list of
// shared pointers.
std::vector<std::shared_ptr<const Requirement>> RequirementsOf(const PreBattleModel& model) {
    std::vector<std::shared_ptr<const Requirement>> requirements;
    std::ranges::transform(model.RequirementModels, std::back_inserter(requirements),
                           &RequirementModel::Requirement);
    return requirements;
}

}  // namespace

void PreBattleView::Build(Builder<PreBattleView>& ui) {
    ui.BuildBase<AbstractPreBattleView>();
    ui.Find("Enemies")
        .SecondaryButton("EnemyTeam", "IDS_PRE_ENEMY_TEAM_BTN")
        .Compact()
        .AlignX(Align::Center)
        .OnClick(&PreBattleView::EnemyTeamPopupPressed);

    // A hidden row with an icon, a text and a tick. The braces are evaluated left to right, so the
    // text is added before the tick, and their order must match the members of Note.
    const auto note = [&](std::string name, std::string_view icon, Color color) -> Note {
        const auto row =
            ui.Find("Notes").Row(std::move(name)).On(Surface::Well).Pad(Space::Medium, Space::Tiny).Hidden();
        row.Icon(icon, IconSize::Tiny).Tint(color);
        return {row, row.Text().Grow(),
                row.Icon("check-circle", IconSize::Small).Named("Check").Tint(Theme::Good)};
    };
    ui->_battleRestrictions = note("Restrictions", "alert", Theme::Warning);
    ui->_bonusRewards = note("BonusRewards", "gift", Theme::Accent);

    // Stays hidden until ToggleBattleItems(true).
    const auto items = ui.Find("Extras").Row("BattleItems").Centered().Gap(Space::Medium).Hidden();
    ui->_battleItemsButtonsContainer = items;
    // The position in _battleItems is the slot number that SetBattleItem and HighlightSlot count
    // with.
    for (int slot = 0; slot < GameConstants::MaxBattleItems; ++slot)
        ui->_battleItems.push_back(items.Add<PrebattleBattleItemButton>(fmt::format("Item{}", slot)));
    ui->_editBattleItemPanel = ui.Find("Upper").Add<BattleItemSelection>().Grow().On(Surface::Panel).Hidden();
}

void PreBattleView::Inject(IServiceProvider& services) {
    AbstractPreBattleView::Inject(services);
    Fill(services, _requirementService, _tutorialModel, _tutorial);
}

void PreBattleView::ShowMission(Ref<const PreBattleModel> model, std::string enemyPower) {
    _model = std::move(model);
    // A team without a member of the player's own, such as one of guests alone, gets no edit
    // button.
    _editTeamButton->SetActive(_model->CurrentNonGuestTeamCount() > 0);
    _editBattleItemPanel->OnIndexVisible += Bind<&PreBattleView::OnEditBattleItemIndexVisible>(this);
    SetEnemyTeamPower(std::move(enemyPower));
    SetRequirements();
}

void PreBattleView::OnIntroAnimationDone() {
    IntroAnimationDone();
    // The step takes over, and the player's touches stay off.
    if (_tutorial && _tutorial->OnAnimationDone()) return;
    // The ticks are brought up to date before the overlay goes, so the first touch meets a current
    // screen.
    CheckForPlayerTeamConditionsMet();
    _blockInputOverlay->SetActive(false);
}

// ---- What is asked of the team

void PreBattleView::SetRequirements() const {
    const auto show = [](const Note& note, const std::string& text) {
        note.Container->SetActive(true);
        note.Text->SetText(text);
    };
    const PreBattleSetup& battle = _model->Battle();
    // At most one note is shown: restrictions come first, then the battle's own bonus, then the
    // bonus of the mission. Requirements without HasTeamRestrictions give no note here, although
    // CanPressBottomButton still holds the team to them.
    if (_model->HasTeamRestrictions() && !_model->RequirementModels.empty()) {
        const std::string text = GetRequirementsLocalization(RequirementsOf(*_model), *_database, false);
        show(_battleRestrictions, text);
        GetEditTeamPanel().SetRestrictions(text);
    } else if (battle.RewardBonusOverride) {
        show(_bonusRewards, GetLocalizedRewardBonus(*battle.RewardBonusOverride, *_database));
    } else if (_model->HasRewardBonus()) {
        show(_bonusRewards,
             GetLocalizedRewardBonus(
                 *GetNeededData<RewardBonusData>(battle.Mission->RewardBonusData, *_database), *_database));
    }
}

void PreBattleView::UpdateCheckmarks() const {
    const CharacterList members = MembersOf(*_model);
    const auto tick = [&](const Note& note, const auto& requirements) {
        // Nobody is no hero either, but no team to fight with.
        note.Checkmark->SetActive(!members.empty() &&
                                  _requirementService->AreRequirementsMet(requirements, &members, true));
    };
    const PreBattleSetup& battle = _model->Battle();
    // The visible container tells which branch SetRequirements took. The order of the branches has
    // to stay the same in both methods, or the tick would judge other requirements than the text
    // names.
    if (_battleRestrictions.Container->IsActiveSelf()) {
        tick(_battleRestrictions, RequirementsOf(*_model));
    } else if (battle.RewardBonusOverride) {
        tick(_bonusRewards, battle.RewardBonusOverride->Requirements);
    } else if (_model->HasRewardBonus()) {
        tick(_bonusRewards,
             OrEmpty(
                 GetNeededData<RewardBonusData>(battle.Mission->RewardBonusData, *_database)->Requirements));
    }
}

void PreBattleView::CheckForPlayerTeamConditionsMet() {
    AbstractPreBattleView::CheckForPlayerTeamConditionsMet();
    // There is no model before ShowMission, and UpdateCheckmarks dereferences it.
    if (_model) UpdateCheckmarks();
}

bool PreBattleView::CanPressBottomButton() const {
    // The first tutorial starts its battles itself.
    if (_tutorialModel->IsSwitchedOn() && _tutorialModel->IsInTutorial(StaticDataUids::Tutorial::FtueMain))
        return false;
    if (!_model || _model->CurrentTeamCount() == 0) return false;
    // While something is edited the button saves, so a team of one is enough whatever the
    // requirements say. Otherwise both the flag and the list must be clear to skip the checks
    // below: a single requirement without the flag is still checked.
    if (IsEditing() || (!_model->HasTeamRestrictions() && _model->RequirementModels.empty())) return true;

    // Empty slots and guests pass. With one empty slot, one guest and one hero, only the hero is
    // looked up among those who meet the requirements. The null test comes first, so an empty slot
    // doesn't reach the lookup.
    const auto mayJoin = [this](const TeamCharacter& slot) {
        return !slot.Character || slot.IsGuest ||
               std::ranges::count(_model->RequirementsMetCharacters, slot.Character,
                                  &TeamCharacter::Character) > 0;
    };
    return AreAllMet(_model->RequirementModels) &&
           std::ranges::all_of(_model->CurrentTeamCharacters(), mayJoin);
}

// ---- Battle items

void PreBattleView::SetBattleItem(int slot, std::shared_ptr<BattleItemModel> item, bool equipping,
                                  bool asGuest) {
    // A slot outside the range built in Build makes at() throw.
    PrebattleBattleItemButton& button = *_battleItems.at(slot);
    button.Reset();
    button.Initialize(std::move(item), slot);
    if (equipping) button.PlayEquipAnimation();
    // Returns before the click handler is attached, so a guest's item neither opens the list nor
    // selects anything through this view.
    if (asGuest) return button.ShowAsGuest();
    button.ClickAction += Bind<&PreBattleView::OnBattleItemClicked>(this);
}

void PreBattleView::SetEditBattleItemPanel(std::vector<std::shared_ptr<BattleItemModel>> items,
                                           int slotIndex) {
    _animator->SetBool("BattleItem", true);
    HighlightSlot(slotIndex);
    Activate(_editBattleItemPanel);
    _editBattleItemPanel->InitVirtualCanvas();
    _editBattleItemPanel->UpdateBattleItems(std::move(items), slotIndex);
    _editBattleItemPanel->SetData();
    // The bottom button now saves. It is enabled outright, without asking CanPressBottomButton.
    SetBottomButtonText("IDS_GLOBAL_SAVE_BTN");
    SetBottomButtonEnabled(true);
}

void PreBattleView::OnEditBattleItemIndexVisible(const std::shared_ptr<BattleItemModel>& item,
                                                 BattleItemListItem& entry, int slotIndex) {
    // The entry is marked as equipped when the model finds a slot for the item; an index below 0
    // means that it has none.
    entry.Initialize(item, slotIndex, _model && _model->GetIndexForBattleItem(item->Uid()).Index >= 0);
    entry.OnClickAction += Bind<&PreBattleView::OnBattleItemClicked>(this);
}

// Slots and list entries both end here. With nothing being edited, a click asks for the list, even
// from an empty slot where the item is null. With the list open, it reports the item's uid. While
// the team is being edited, it does nothing.
void PreBattleView::OnBattleItemClicked(int /*slot*/, BattleItemModel* item) {
    if (!IsEditing()) {
        EditBattleItemClickedEvent();
    } else if (item && IsEditBattleItemPanelActive()) {
        BattleItemSelectedEvent(item->Uid());
    }
}

void PreBattleView::HighlightSlot(int slotIndex) const {
    // Counting starts at 0, so 1 lights the second button alone and -1 clears the highlight
    // everywhere.
    for (int slot = 0; const auto& button : _battleItems)
        button->ShowEditHighlight(slot++ == slotIndex);
}

// Undoes SetEditBattleItemPanel and then closes the team editor, so one call ends either kind of
// editing. It also runs with nothing open, as when InitializePreBattle resets the screen. The item
// panel goes first, so IsEditing no longer counts it when the base method runs.
void PreBattleView::CloseEditTeam() {
    _animator->SetBool("BattleItem", false);
    _editBattleItemPanel->Clear();
    Activate(_editBattleItemPanel, false);
    HighlightSlot(-1);
    AbstractPreBattleView::CloseEditTeam();
}

}  // namespace Havrel

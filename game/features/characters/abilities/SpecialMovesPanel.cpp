/*
 * Shows a character's header above two tabs, which share a single AbilityPanel. Show stores the
 * character and the ability type and has the panel redrawn; a tab press merely raises TabPressed,
 * so the content changes once Show is called with the new type. An upgrade is likewise raised as
 * an event, together with a handler that starts the animation.
 */
#include "game/features/characters/abilities/SpecialMovesPanel.h"

#include "core/errors/EnumName.h"
#include "data/AbilityData.h"
#include "data/GameObjectDataRef.h"
#include "data/presentation/palettes/ColorSwatches.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/roster/RosterCharacterModel.h"

namespace Havrel {

namespace {

// The index in this array is the tab's index, so the order must match the AddTab calls in Build
// and the list of abilities in ShowCharacter.
constexpr AbilityType TabTypes[] = {AbilityType::PowerMove, AbilityType::Passive};

}  // namespace

void SpecialMovesPanel::Build(Builder<SpecialMovesPanel>& ui) {
    ui.AsColumn().On(Surface::Panel).Cover(Space::Tiny).Gap(Space::Medium).Hidden().Plays(Pop(0.2f));
    const auto head = ui.Row().Gap(Space::Large).Pad(Space::Small);
    ui->_gradientTop = head.Backdrop("panel fill=#C8C8C8,#505050 radius=26");
    ui->_portrait = head.Add<PortraitImage>("Portrait").Size(200);
    const auto names = head.Column().Grow().Gap(0);
    ui->_characterName = names.Title().Named("Name").Tint(Theme::Text).ContentX(Align::Start);
    ui->_realName = names.Text().Named("RealName");
    ui->_tabs = ui.Add<TabsComponent>("Tabs");
    ui->_tabs->AddTab("PowerMove", "IDS_CHAR_TOOL_PMOVE_TITLE", nullptr);
    ui->_tabs->AddTab("Passive", "IDS_CHAR_PASSIVE_TITLE", nullptr);
    ui->_ability = ui.Add<AbilityPanel>("Ability").Grow();
}

void SpecialMovesPanel::OnCreated() {
    _tabs->TabButtonPressedAction += {this, [this](int index, bool) { TabPressed(TabTypes[index]); }};
    _ability->UpgradePressed += Bind<&SpecialMovesPanel::OnUpgradePressed>(this);
}

void SpecialMovesPanel::Show(std::shared_ptr<const RosterCharacterModel> character, AbilityType type) {
    GetGameObject()->SetActive(true);
    // Compares the former pointer with the new one, so the header and the tabs' states are redrawn
    // only for another model object. The argument is copied, not moved, as it is still needed for
    // the comparison.
    if (std::exchange(_character, character) != character) ShowCharacter();
    _currentAbilityType = type;
    UpdateSpecialMovesPanel();
}

void SpecialMovesPanel::ShowCharacter() const {
    const ICharacterDataWrapper& data = *_character->Data();
    _gradientTop->SetColor(ColorSwatches::SpecialMove::GetGradientTopColor(EnumName(data.Color())));
    _characterName->SetText(data.LocalizedName());
    data.RealNameKey().empty() ? _realName->Hide() : _realName->SetLocalizationKey(data.RealNameKey());
    _portrait->Clear();
    _portrait->Load(GameObjectBundledRef(data.RosterPortrait()));
    // A tab is active only if its ability exists and has levels.
    for (int tab = 0; const auto& ability : {data.PowerMoveAbility(), data.PassiveAbility()})
        _tabs->SetTabActiveState(tab++, ability && !ability->LevelDatas.empty());
}

void SpecialMovesPanel::UpdateSpecialMovesPanel() {
    // Show activates the object before it gets here. The test also keeps a call made while the
    // panel is hidden from drawing.
    if (!IsOpen()) return;
    const auto* const tab = std::ranges::find(TabTypes, _currentAbilityType);
    if (tab == std::end(TabTypes)) return Activate(_ability, false);
    _tabs->SetCurrentTab(static_cast<int>(tab - TabTypes), true);
    _ability->Show(_character, _currentAbilityType, _models);
}

void SpecialMovesPanel::OnUpgradePressed() {
    // Runs when the receiver of UpgradeAction calls it, not on the press. The end of the animation
    // then raises UpgradeAnimationEnded.
    const auto feedback = [this] {
        _ability->PlayUpgradeAnimation({this, [this] { UpgradeAnimationEnded(); }});
    };
    UpgradeAction(AbilityType(_currentAbilityType), {this, feedback});
}

}  // namespace Havrel

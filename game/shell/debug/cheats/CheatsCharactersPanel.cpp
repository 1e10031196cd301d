/*
 * Shows the roster as a grid of portraits and swaps it for a form once one is clicked.
 * GoToCharacter copies the state of the clicked character into the form's controls, and saving
 * copies them back into that same state object before the event goes out. Between the two, edits
 * live only in the controls, so closing the form drops them. Initialize has to come before either,
 * as it stores the roster model that GoToCharacter asks. _currentCharacter ties the steps
 * together: it is set when the form opens and null again when it closes.
 */
#include "game/shell/debug/cheats/CheatsCharactersPanel.h"

#include "data/AbilityData.h"
#include "data/CharacterState.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/characters/ICharacterDataWrapper.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "support/text/Numbers.h"

namespace Havrel {
namespace {

constexpr int GearSlotCount = 6;

// Counts the level entries, which gives the highest level a row accepts; an absent ability counts
// as 0.
int LevelCountOf(const std::shared_ptr<const AbilityData>& ability) {
    return ability ? static_cast<int>(ability->LevelDatas.size()) : 0;
}

Builder<NumericProgressBarComponent> AddSlider(const Node& parent, const char* name) {
    const auto row = parent.Row();
    row.Text(name).Width(240).ContentX(Align::Start);
    const auto slider = row.SliderBar(name).Grow();
    slider->WholeNumbers = true;
    return slider.With<NumericProgressBarComponent>();
}

/// They begin at 1, however far the slider is pulled.
int ValueOf(const NumericProgressBarComponent& slider) {
    return std::max(1, static_cast<int>(slider.CurrentValue));
}

}  // namespace

void CheatsAbilityLevel::Build(Builder<CheatsAbilityLevel>& ui) {
    ui->_name = ui.AsRow().Text().Grow().ContentX(Align::Start);
    ui->_field = ui.TextField("Level").Width(240).OnChange(&CheatsAbilityLevel::OnLevelChanged);
}

void CheatsAbilityLevel::Initialize(std::string_view name, int level, int lowest, int highest) {
    _name->SetText(std::string(name));
    _lowest = lowest;
    // std::clamp needs a lower bound that is not above the upper one. An absent ability arrives as
    // 1 and 0, which becomes the range 1 to 1.
    _highest = std::max(lowest, highest);
    // Written without notice, so the stored level stands as it is until someone types; only
    // OnLevelChanged applies the bounds.
    _field->SetTextWithoutNotice(std::to_string(level));
}

std::optional<int> CheatsAbilityLevel::Level() const { return TryParse<int>(_field->Text()); }

void CheatsAbilityLevel::OnLevelChanged(const std::string&) {
    if (const auto level = Level()) {
        // With bounds 1 and 10, a typed 15 turns into 10 at once. Writing without notice keeps
        // this handler from calling itself.
        _field->SetTextWithoutNotice(std::to_string(std::clamp(*level, _lowest, _highest)));
    } else if (!CharacterUid.empty()) {
        // A synergy row is blanked, which saving counts as 0. The other two rows have no
        // CharacterUid and keep their text, which then blocks saving.
        _field->SetTextWithoutNotice({});
    }
}

void CheatsCharactersPanel::Build(Builder<CheatsCharactersPanel>& ui) {
    const auto list = ui.AsColumn().Column("Roster").Grow();
    ui->_list = list;
    const auto buttons = AddButtons(list, {{"Get all materials", &CheatEvents::GetAllMaterials}});
    AddButton(buttons, "Recruit all").OnClick(&CheatsCharactersPanel::RecruitAllCharactersPressed);
    ui->_characterSelection = list.ScrollGrid(3).With<CharacterSelection<CharacterPortraitRoster>>();

    const auto scroll = ui.ScrollList("Form").Hidden();
    ui->_characterInfoPanel = scroll;
    const auto form = scroll.Card().Gap(Space::Small);
    ui->_characterName = form.Heading();
    ui->_levelSlider = AddSlider(form, "Level");
    ui->_gearTierSlider = AddSlider(form, "Gear tier");
    const auto gear = form.Grid(3);
    for (int slot = 1; slot <= GearSlotCount; ++slot) {
        const std::string name = fmt::format("Gear {}", slot);
        ui->_gears.push_back(gear.CheckBox(name, std::string_view(name)));
    }
    ui->_powerMove = form.Add<CheatsAbilityLevel>("PowerMove");
    ui->_passive = form.Add<CheatsAbilityLevel>("Passive");
    ui->_synergies.Parent = form.Column("Synergies");
    ui->_recruitedToggle = form.CheckBox("Recruited", "Recruited");
    form.PositiveButton("Save", "Save").OnClick(&CheatsCharactersPanel::SaveCharacterStatePressed);
}

void CheatsCharactersPanel::Initialize(std::span<const CharacterPortrait::Character> characterModels,
                                       Ref<const ResourceModel> resourceModel, Ref<RosterModel> rosterModel) {
    // Stored before the selection gets its data, because InitializePortrait reads both models.
    _resourceModel = std::move(resourceModel);
    _rosterModel = std::move(rosterModel);
    _characterSelection->SetOnIndexVisibleAction(Bind<&CheatsCharactersPanel::InitializePortrait>(this));
    _characterSelection->InitVirtualCanvas();
    _characterSelection->UpdateCharacters(characterModels);
    _characterSelection->SetData();
}

void CheatsCharactersPanel::InitializePortrait(const CharacterPortrait::Character& model,
                                               CharacterPortraitRoster& portrait) {
    portrait.ResetView();
    portrait.Initialize(model, *_resourceModel, _rosterModel.Get(), false);
    portrait.SetOnClickAction(Bind<&CheatsCharactersPanel::GoToCharacter>(this));
}

void CheatsCharactersPanel::GoToCharacter(const std::string& characterUid) {
    _currentCharacter = _rosterModel->GetCharacter(characterUid);
    // An unknown character leaves _currentCharacter null, so IsVisible is false and the views are
    // not swapped.
    if (!_currentCharacter) return;
    const ICharacterDataWrapper& data = *_currentCharacter->Data();
    const CharacterState& state = *_currentCharacter->RemoteCharacterState();
    Activate(_list, false);
    Activate(_characterInfoPanel);

    _characterName->SetText(data.FriendlyName());
    _levelSlider->SetProgress(static_cast<float>(state.Level), MaxCharacterLevel);
    _gearTierSlider->SetProgress(static_cast<float>(state.GearTier),
                                 static_cast<float>(data.GearSets().size()));
    for (std::size_t slot = 0; slot < _gears.size(); ++slot) {
        // With four entries in the state, the first four boxes show and the last two are hidden
        // and off.
        const bool exists = slot < state.GearItemsEquipped.size();
        Activate(_gears[slot], exists);
        _gears[slot]->SetOn(exists && state.GearItemsEquipped[slot]);
    }
    _powerMove->Initialize("Power move", state.PowerMoveAbilityLevel, 1,
                           LevelCountOf(data.PowerMoveAbility()));
    _passive->Initialize("Passive", state.PassiveAbilityLevel, 1, LevelCountOf(data.PassiveAbility()));
    for (const auto& [partnerUid, ability] : data.CharacterSynergyAbilities()) {
        const auto partner = _rosterModel->GetCharacter(partnerUid, false);
        // A partner the roster does not return gets no row, so saving leaves its stored level
        // alone.
        if (!partner) continue;
        CheatsAbilityLevel& row = _synergies.Get();
        row.CharacterUid = partnerUid;
        // No stored level reads as 0, which is allowed here; the two abilities above start at 1.
        row.Initialize(partner->Data()->FriendlyName(),
                       state.CharacterSynergyAbilityLevels.TryGet(partnerUid).value_or(0), 0,
                       LevelCountOf(ability));
    }
    _recruitedToggle->SetOn(state.Recruited);
}

void CheatsCharactersPanel::SaveCharacterStatePressed() {
    // Both are read before anything is written, so a field without a number leaves the whole state
    // untouched.
    const auto powerMoveLevel = _powerMove->Level();
    const auto passiveLevel = _passive->Level();
    if (!powerMoveLevel || !passiveLevel) return;

    CharacterState& state = *_currentCharacter->RemoteCharacterState();
    state.Level = ValueOf(*_levelSlider);
    state.GearTier = ValueOf(*_gearTierSlider);
    // The state may hold fewer slots than the six boxes; the smaller size keeps both indexes in
    // range.
    for (std::size_t slot = 0; slot < std::min(_gears.size(), state.GearItemsEquipped.size()); ++slot)
        state.GearItemsEquipped[slot] = _gears[slot]->IsOn();
    state.PowerMoveAbilityLevel = *powerMoveLevel;
    state.PassiveAbilityLevel = *passiveLevel;
    for (const auto& row : _synergies.InUse())
        state.CharacterSynergyAbilityLevels.Set(row->CharacterUid, row->Level().value_or(0));
    state.Recruited = _recruitedToggle->IsOn();
    // Follows the last change and precedes the event, so whoever handles the event does not meet
    // values computed from the old state.
    _currentCharacter->ClearCachedComputedValues();
    Events().SaveCharacterPressed(_currentCharacter);
}

void CheatsCharactersPanel::HideCharacterInfoPanel() {
    _currentCharacter = nullptr;
    _synergies.Clear();
    Activate(_characterInfoPanel, false);
    Activate(_list);
    _characterSelection->SetData();
}

void CheatsCharactersPanel::RecruitAllCharactersPressed() {
    Events().RecruitAllCharacters();
    _characterSelection->SetData();
}

}  // namespace Havrel

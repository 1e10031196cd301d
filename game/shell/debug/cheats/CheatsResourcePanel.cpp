/*
 * Lets a developer search the resources of a type, pick one, and read or set its amount. The outer
 * panel creates an inner panel at each AddPanel and finds it again by its type. Within an inner
 * panel, _listed mirrors the dropdown's options index by index, so a choice is translated through
 * it. Amounts are not looked up here: a request goes out as an event with a callback that fills
 * the current-amount field.
 */
#include "game/shell/debug/cheats/CheatsResourcePanel.h"

#include "client-kit/assets/BundledReference.h"
#include "data/ResourceData.h"
#include "data/SpriteDataRef.h"
#include "engine/objects/Instantiate.h"
#include "game/shell/debug/cheats/StoredSwitchToggle.h"
#include "game/ui/widgets/builder/Templates.h"
#include "support/collections/Empty.h"
#include "support/text/CompareNames.h"
#include "support/text/LetterCase.h"
#include "support/text/Numbers.h"
#include "support/text/Text.h"

namespace Havrel {
namespace {

const std::string& NameOf(const CheatEvents::Resource& resource) { return OrEmpty(resource->FriendlyName); }

}  // namespace

void CheatsResourceTypePanel::Build(Builder<CheatsResourceTypePanel>& ui) {
    ui.AsColumn().On(Surface::Card).Gap(Space::Small);
    ui->_resourceTypeLabel = ui.Heading().ContentX(Align::Start);
    const auto search = ui.Row();
    ui->_keywordsField = search.TextField("Keywords", "Keywords").Grow();
    AddButton(search, "Populate").OnClick(&CheatsResourceTypePanel::OnPopulateButtonPressed);
    ui->_resourceDropdown = ui.Choice("Resource").OnChange(&CheatsResourceTypePanel::OnSelected);
    const auto amounts = ui.Row();
    ui->_currentAmountField = amounts.TextField("Current", "Has").Grow();
    ui->_newAmountField = amounts.TextField("New", "New amount").Grow();
    AddButton(amounts, "Set").OnClick(&CheatsResourceTypePanel::OnSetButtonPressed);
    ui->_hideLevelUpPopupToggle =
        StoredSwitchToggle::AddTo(ui, "Hide the level-up popup", {"HIDE_LEVEL_UP_POPUP"});
}

void CheatsResourceTypePanel::Initialize(std::string_view type,
                                         std::vector<CheatEvents::Resource> resourceList, bool autoPopulate) {
    _resourceList = std::move(resourceList);
    // Sorted once here, so each later search yields its hits by name without sorting again.
    // Resources with equal names keep the order they came in.
    std::ranges::stable_sort(
        _resourceList,
        [](const std::string& left, const std::string& right) { return CompareNames(left, right) < 0; },
        NameOf);
    SetName(std::string(type));
    _resourceTypeLabel->SetText(std::string(type));
    Activate(_hideLevelUpPopupToggle, type == "MilestoneResource");
    if (autoPopulate) OnPopulateButtonPressed();
}

void CheatsResourceTypePanel::OnPopulateButtonPressed() {
    const auto keywords = Split(_keywordsField->Text(), ' ');
    const auto qualifies = [&](const CheatEvents::Resource& resource) {
        // Each word must occur somewhere in the name, in any order and letter case, so red gem
        // also finds Gem of Redness.
        return std::ranges::all_of(
            keywords, [&](std::string_view word) { return ContainsIgnoreCase(NameOf(resource), word); });
    };
    _listed.clear();
    std::vector<std::string> names;
    // The limit is applied after the filter, so it counts matches: of 45 hits the first 30 are
    // listed.
    for (const auto& resource :
         _resourceList | std::views::filter(qualifies) | std::views::take(OptionsLimit)) {
        _listed.push_back(resource);
        names.push_back(NameOf(resource));
    }
    SetOptions(*_resourceDropdown, names);
    // Starts only once the options are in place, as ShowIcon writes into them.
    for (const auto& resource : _listed) {
        SpriteBundledRef(resource->IconSprite)
            .Load()
            ->AddFulfilled({this, [this, resource](const auto& icon) { ShowIcon(resource, icon); }});
    }
    // Asks for the amount of the first entry. With no matches it does nothing, and the old amount
    // stays in its field.
    OnSelected(0);
}

void CheatsResourceTypePanel::ShowIcon(const CheatEvents::Resource& resource,
                                       std::shared_ptr<const Sprite> icon) {
    // The list may have been filled anew meanwhile.
    const auto listed = std::ranges::find(_listed, resource);
    if (listed == _listed.end()) return;
    std::vector<DropdownOption> options = _resourceDropdown->Options();
    options[static_cast<std::size_t>(listed - _listed.begin())].Picture = std::move(icon);
    // The options are replaced as a whole, so the choice is read before and put back after,
    // without notice, to avoid another request for the amount.
    const int chosen = _resourceDropdown->Value();
    _resourceDropdown->SetOptions(std::move(options));
    _resourceDropdown->SetValueWithoutNotice(chosen);
}

void CheatsResourceTypePanel::OnSelected(int option) {
    if (!_listed.empty())
        Events().ResourceDropdownValueChanged(_listed[static_cast<std::size_t>(option)], AmountCallback());
}

void CheatsResourceTypePanel::OnSetButtonPressed() {
    const auto amount = TryParse<int>(_newAmountField->Text());
    if (!amount || _listed.empty()) return;
    Events().ResourceSetNewValuePressed(_listed[static_cast<std::size_t>(_resourceDropdown->Value())],
                                        *amount, AmountCallback());
}

void CheatsResourcePanel::Build(Builder<CheatsResourcePanel>& ui) {
    ui->_panelsAnchor = ui.AsColumn().ScrollList().Content();
}

void CheatsResourcePanel::AddPanel(std::string resourceType, std::vector<CheatEvents::Resource> resourceList,
                                   bool autoPopulate) {
    CheatsResourceTypePanel* const panel =
        Instantiate(TemplateOf<CheatsResourceTypePanel>(), _panelsAnchor.Get());
    // The key is moved into the list last, because the panel is still reading it here.
    panel->Initialize(resourceType, std::move(resourceList), autoPopulate);
    _panelList.Set(std::move(resourceType), panel);
}

void CheatsResourcePanel::UpdateResource(std::string_view resourceName, std::int64_t amount) const {
    // An unknown key is ignored. The keys are the types given to AddPanel.
    if (const auto* const panel = _panelList.Find(resourceName))
        (*panel)->UpdateResourceAmount(static_cast<int>(amount));
}

void CheatsResourcePanel::Clear() {
    // The list is emptied before the first panel is destroyed, so it never holds one that is gone.
    for (const auto& [type, panel] : std::exchange(_panelList, {}))
        Destroy(panel->GetGameObject());
}

}  // namespace Havrel

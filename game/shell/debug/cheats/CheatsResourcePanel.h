/*
 * Declares the panel for the resources of one type and the container that creates, finds and
 * destroys such panels by type. The container reaches a panel from outside to show a new amount,
 * while the panel hands the same method to its events as a callback.
 */
#pragma once

#include <vector>

#include "game/shell/debug/cheats/CheatsPanel.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

/// The resources of one class: pick one, see its amount and ask for another.
class CheatsResourceTypePanel final : public CheatsPanel {
public:
    // Caps one search, not the resources held: the rest can be reached with narrower keywords.
    static constexpr std::size_t OptionsLimit = 30;

    static void Build(Builder<CheatsResourceTypePanel>& ui);

    void Initialize(std::string_view type, std::vector<CheatEvents::Resource> resourceList,
                    bool autoPopulate);
    // Writes only the field that shows the amount held; the new-amount field keeps what was typed.
    void UpdateResourceAmount(int amount) { _currentAmountField->SetText(std::to_string(amount)); }

private:
    void OnPopulateButtonPressed();
    void OnSetButtonPressed();
    void OnSelected(int option);
    void ShowIcon(const CheatEvents::Resource& resource, std::shared_ptr<const Sprite> icon);
    Handler<int> AmountCallback() { return Bind<&CheatsResourceTypePanel::UpdateResourceAmount>(this); }

    Wired<Label> _resourceTypeLabel;
    Wired<Dropdown> _resourceDropdown;
    Wired<InputField> _currentAmountField;
    Wired<InputField> _newAmountField;
    Wired<InputField> _keywordsField;
    Wired<GameObject> _hideLevelUpPopupToggle;
    // All that Initialize was given, sorted by name; each search reads it and leaves it whole.
    std::vector<CheatEvents::Resource> _resourceList;
    /// Those of the dropdown's options.
    std::vector<CheatEvents::Resource> _listed;
};

class CheatsResourcePanel final : public CheatsPanel {
public:
    static void Build(Builder<CheatsResourcePanel>& ui);

    void AddPanel(std::string resourceType, std::vector<CheatEvents::Resource> resourceList,
                  bool autoPopulate);
    void UpdateResource(std::string_view resourceName, std::int64_t amount) const;
    void Clear();

private:
    Wired<RectTransform> _panelsAnchor;
    OrderedDictionary<std::string, Ref<CheatsResourceTypePanel>> _panelList;
};

}  // namespace Havrel

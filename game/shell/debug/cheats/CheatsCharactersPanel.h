#pragma once

#include <vector>

#include "engine/ui/controls/Toggle.h"
#include "game/shell/debug/cheats/CheatsPanel.h"
#include "game/ui/portraits/CharacterPortraitRoster.h"
#include "game/ui/portraits/lists/CharacterSelection.h"
#include "game/ui/widgets/lists/ChildPool.h"
#include "game/ui/widgets/progress/NumericProgressBarComponent.h"

namespace Havrel {

class ResourceModel;
class RosterModel;

/// The level of one ability, which is kept between its bounds as it is typed.
class CheatsAbilityLevel final : public Component {
public:
    static void Build(Builder<CheatsAbilityLevel>& ui);

    void Initialize(std::string_view name, int level, int lowest, int highest);
    /// None for a text that is no number.
    std::optional<int> Level() const;

    /// For a synergy: the partner's.
    std::string CharacterUid;

private:
    void OnLevelChanged(const std::string& text);

    Wired<Label> _name;
    Wired<InputField> _field;
    int _lowest = 0;
    int _highest = 0;
};

/// The roster, and a form that edits the client's copy of one character's state.
class CheatsCharactersPanel final : public CheatsPanel {
public:
    static constexpr int MaxCharacterLevel = 50;

    static void Build(Builder<CheatsCharactersPanel>& ui);

    void Initialize(std::span<const CharacterPortrait::Character> characterModels,
                    Ref<const ResourceModel> resourceModel, Ref<RosterModel> rosterModel);
    void GoToCharacter(const std::string& characterUid);
    /// Whether the form is open.
    bool IsVisible() const noexcept { return _currentCharacter != nullptr; }
    void HideCharacterInfoPanel();

private:
    void InitializePortrait(const CharacterPortrait::Character& model, CharacterPortraitRoster& portrait);
    void SaveCharacterStatePressed();
    void RecruitAllCharactersPressed();

    Wired<GameObject> _list;
    Wired<CharacterSelection<CharacterPortraitRoster>> _characterSelection;
    Wired<GameObject> _characterInfoPanel;
    Wired<Label> _characterName;
    Wired<NumericProgressBarComponent> _levelSlider;
    Wired<NumericProgressBarComponent> _gearTierSlider;
    std::vector<Wired<Toggle>> _gears;
    Wired<CheatsAbilityLevel> _powerMove;
    Wired<CheatsAbilityLevel> _passive;
    ChildPool<CheatsAbilityLevel> _synergies;
    Wired<Toggle> _recruitedToggle;

    Ref<const ResourceModel> _resourceModel;
    Ref<RosterModel> _rosterModel;
    CharacterPortrait::Character _currentCharacter;
};

}  // namespace Havrel

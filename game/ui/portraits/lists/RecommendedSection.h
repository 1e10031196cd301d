#pragma once

#include <map>
#include <span>
#include <string>
#include <vector>

#include "core/events/SetListener.h"
#include "data/DataReference.h"
#include "game/ui/portraits/CharacterPortraitPrebattlePlayer.h"
#include "game/ui/portraits/PlainPortraits.h"
#include "game/ui/widgets/lists/VirtualCanvasPanel.h"

namespace Havrel {

/// A row of characters that are recommended to the player.
template <class TEntry>
class RecommendedSection : public VirtualCanvasPanel<CharacterPortrait::Character, TEntry> {
public:
    using Character = CharacterPortrait::Character;

    static void Build(Builder<RecommendedSection>& ui) {
        ui->Scroll = ui.ScrollRow(TemplateOf<TEntry>()->GetRectTransform()->SizeDelta().Y + 2 * Space::Small);
    }

    /// With the character's uid.
    Event<std::string> CharacterPressedAction;

    void Initialize(std::span<const Character> characters) { this->SetEntriesFromDatas(characters); }
    void Show() {
        this->GetGameObject()->SetActive(true);
        this->InitVirtualCanvas();
    }
    void Hide() const { this->GetGameObject()->SetActive(false); }
    void SetOnCharacterPressedAction(Handler<std::string> action) {
        SetListener(CharacterPressedAction, std::move(action));
    }

protected:
    void ResetEntry(TEntry& entry) {
        entry.ResetView();
        entry.SetOnClickAction({this, [this](const std::string& uid) { CharacterPressedAction(uid); }});
    }
};

/// Those who would suit the team that is being edited.
class PrebattleRecommendedSection : public RecommendedSection<CharacterPortraitPrebattlePlayer> {
public:
    void SetCurrentTeam(std::vector<DataReference> members) { _currentTeamMembers = std::move(members); }
    /// Whether each would add a synergy to the team.
    void SetSynergiesMap(std::map<Character, bool> synergies) {
        _characterToSynergizesMap = std::move(synergies);
    }

private:
    void InitializeEntry(const Character& character, CharacterPortraitPrebattlePlayer& entry,
                         int index) override;

    std::vector<DataReference> _currentTeamMembers;
    std::map<Character, bool> _characterToSynergizesMap;
};

/// Those who need an item of gear.
class GearNeededSection : public RecommendedSection<CharacterPortraitGear> {
public:
    /// Hides it until it is shown.
    void Initialize(std::span<const Character> characters);

private:
    void InitializeEntry(const Character& character, CharacterPortraitGear& entry, int index) override;
};

}  // namespace Havrel

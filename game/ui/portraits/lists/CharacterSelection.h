#pragma once

#include <memory>
#include <span>
#include <vector>

#include "game/ui/portraits/CharacterPortraitRoster.h"
#include "game/ui/portraits/PlainPortraits.h"
#include "game/ui/widgets/lists/VirtualCanvasPanel.h"

namespace Havrel {

/// A long list of cards. Whoever owns it fills each as it comes into view. It is a list from top to bottom;
/// for another shape derive from it, or give its node a scroll view first:
///
///     ui->_list = ui.ScrollGrid(4).With<CharacterSelection<PortraitSmall>>();
template <class TElement, class TEntry>
class RosterElementSelectionPanel : public VirtualCanvasPanel<TElement, TEntry> {
public:
    static void Build(Builder<RosterElementSelectionPanel>& ui) {
        if (ui.SceneObject().template GetComponent<ScrollView>()) {
            ui->Scroll = ui;
        } else {
            ui.template BuildBase<VirtualListPanel>();
        }
    }

    Event<const TElement&, TEntry&> OnIndexVisible;

    /// The first that is set stays.
    void SetOnIndexVisibleAction(Handler<const TElement&, TEntry&> action) {
        if (OnIndexVisible.Count() == 0) OnIndexVisible += std::move(action);
    }

    /// They show after `SetData`.
    void UpdateElements(std::span<const TElement> elements) {
        _allElements.assign(elements.begin(), elements.end());
    }
    /// All rows are bound anew.
    void SetData() { this->SetEntriesFromDatas(_allElements); }

protected:
    void InitializeEntry(const TElement& element, TEntry& entry, int) override {
        OnIndexVisible(element, entry);
    }

private:
    std::vector<TElement> _allElements;
};

template <class TEntry>
class CharacterSelection : public RosterElementSelectionPanel<CharacterPortrait::Character, TEntry> {
public:
    void UpdateCharacters(std::span<const CharacterPortrait::Character> characters) {
        this->UpdateElements(characters);
    }
};

using CharacterSelectionGroupBonus = CharacterSelection<GroupBonusCharacterPortrait>;

}  // namespace Havrel

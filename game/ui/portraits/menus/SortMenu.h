#pragma once

#include <algorithm>
#include <span>
#include <string>
#include <utility>
#include <vector>

#include "core/events/SetListener.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/lists/VirtualCanvasPanel.h"
#include "models/roster/CharacterSort.h"

namespace Havrel {

/// One order that can be picked.
class SortMenuEntry : public Component {
public:
    static void Build(Builder<SortMenuEntry>& ui);

    void Initialize(std::string titleKey, Handler<std::string> onTap, bool isActive);
    void OnClick();
    void ResetState() const { Activate(_image, false); }

private:
    Wired<TextComponent> _title;
    Wired<GameObject> _image;
    Event<std::string> _tap;
    std::string _titleKey;
};

/// What all sort menus share: rows that go by the keys of their titles, of which one is chosen.
class SortMenuBase : public VirtualCanvasPanel<std::string, SortMenuEntry> {
public:
    /// Covers its parent, so it is added last.
    static void Build(Builder<SortMenuBase>& ui);

    void Show();
    void Hide() { GetGameObject()->SetActive(false); }
    bool IsShown() const { return GetGameObject()->IsActiveSelf(); }

protected:
    virtual void OnPicked(const std::string& titleKey) = 0;

    std::string _activeEntryName;

private:
    void InitializeEntry(const std::string& titleKey, SortMenuEntry& entry, int index) override;
    void OnPanelTapped(std::string titleKey);
};

/// Lets the player pick one of an enumeration's orders. The first is the chosen one until then.
template <class Strategy>
class SortMenu : public SortMenuBase {
public:
    /// The strategies of the first call stay, and so does the choice.
    void Initialize(std::span<const std::pair<std::string_view, Strategy>> strategies,
                    Handler<std::string, Strategy> onSort) {
        Hide();
        Clear();
        SetListener(_sort, std::move(onSort));
        if (!Entries.empty()) return;
        for (const auto& [titleKey, strategy] : strategies) {
            Entries.push_back({std::string(titleKey)});
            _strategies.Set(std::string(titleKey), strategy);
        }
        _activeEntryName = Entries.at(0).Data;
    }

    /// Ticks the order that the list has, and gives the key of its title. One that isn't offered changes
    /// nothing.
    const std::string& Choose(Strategy present) {
        const auto found =
            std::ranges::find(_strategies, present, [](const auto& each) { return each.second; });
        if (found != _strategies.end() && std::exchange(_activeEntryName, found->first) != found->first)
            Clear();
        return _activeEntryName;
    }

private:
    void OnPicked(const std::string& titleKey) override { _sort(titleKey, _strategies[titleKey]); }

    OrderedDictionary<std::string, Strategy> _strategies;
    Event<std::string, Strategy> _sort;
};

using CharacterSortMenu = SortMenu<CharacterSortingStrategy>;

}  // namespace Havrel

#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/ui/CanvasGroup.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/lists/VirtualCanvasPanel.h"
#include "models/roster/ITag.h"

namespace Havrel {

/// A filter that can be ticked.
struct TagData {
    std::shared_ptr<const ITag> Tag;
    bool Active = false;
    /// While one of its kind is ticked, be it itself.
    bool Disabled = false;
};

class FilterMenuEntry : public Component {
public:
    static void Build(Builder<FilterMenuEntry>& ui);

    Event<> OnTap;

    void Show(const TagData& data) const;

private:
    Wired<TextComponent> _title;
    Wired<ImageComponent> _image;
    Wired<GameObject> _checkmark;
    Wired<CanvasGroup> _look;
};

/// Offers the colours, factions and group bonuses that some characters have. One of each kind can be ticked.
class FilterMenu : public VirtualCanvasPanel<TagData, FilterMenuEntry> {
public:
    using Tag = std::shared_ptr<const ITag>;

    /// Covers its parent, so it is added last.
    static void Build(Builder<FilterMenu>& ui);

    /// Its former owner is told to drop all filters.
    void Initialize(Handler<Tag> onAddFilter, Handler<Tag> onRemoveFilter, Handler<> onClear);
    /// The filters that are applied stay ticked, and remain the very objects that the owner holds.
    void UpdateWithPlayerState(std::span<const std::shared_ptr<RosterCharacterModel>> characters,
                               std::span<const Tag> applied);

    void Show();
    void Hide() { GetGameObject()->SetActive(false); }
    bool IsShown() const { return GetGameObject()->IsActiveSelf(); }

    /// Unticks all without telling anybody.
    void ResetFilterMenu();
    void ClearFilters();

private:
    void InitializeEntry(const TagData& data, FilterMenuEntry& entry, int index) override;
    void OnPanelTapped(int index);
    void Refresh();

    Event<Tag> _onAddFilter;
    Event<Tag> _onRemoveFilter;
    Event<> _onClear;
};

}  // namespace Havrel

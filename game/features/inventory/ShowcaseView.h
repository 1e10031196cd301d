/*
 * Declares a screen that displays one inventory item and reports input through events. Its user
 * subscribes to these, then calls Initialize for each item and SetArrowsInteractive for the item's
 * place in the list, since the view knows neither list nor index. The methods that show data are
 * const: they change the wired widgets, not the members.
 */
#pragma once

#include "core/events/Event.h"
#include "engine/ui/controls/Button.h"
#include "game/features/inventory/InventoryEntry.h"
#include "game/services/app-core/diagnostics/TrackedView.h"
#include "game/ui/portraits/lists/RecommendedSection.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

class Context;
class IDatabaseService;
struct BattleItemResource;

/// One thing of the inventory in full, between two arrows.
class ShowcaseView final : public TrackedView {
public:
    // Unscoped, so that a value converts to the int of OnArrowPressedAction.
    enum Direction { Left, Right };

    static void Build(Builder<ShowcaseView>& ui);

    Event<int> OnArrowPressedAction;
    Event<> FindButtonPressed;
    /// One of those who need the item, by uid.
    Event<std::string> CharacterPressed;
    Event<> GainFocus;
    Event<> BackOut;

    void Initialize(InventoryItemType type, const InventoryEntry& entry, Context& context) const;
    void OnCreated() override;
    void SetArrowsInteractive(bool isFirst, bool isLast) const;

    Routine OnGainFocus() override;
    void OnBackOut() override { BackOut(); }

private:
    // Both helpers rely on Initialize having hidden the optional parts first.
    void ShowGear(const InventoryEntry& gear, Context& context) const;
    void ShowAbility(const BattleItemResource& item, const IDatabaseService& database) const;

    Wired<TextComponent> _title;
    Wired<TextComponent> _gearRarityText;
    Wired<ImageComponent> _iconImage;
    Wired<Button> _leftArrow;
    Wired<Button> _rightArrow;
    Wired<TextComponent> _quantityText;
    Wired<TextComponent> _description;
    Wired<TextComponent> _abilityDescription;
    Wired<GameObject> _neededBy;
    Wired<GearNeededSection> _gearNeededSection;
    Wired<GameObject> _findButton;
};

}  // namespace Havrel

/*
 * Declares the card that shows one character, for the roster and for battle alike. The widgets are
 * wired once in `Build`, and each `Show` refills them, so state from an earlier character has to
 * be reset or overwritten.
 */
#pragma once

#include <array>

#include "engine/ui/controls/ScrollView.h"
#include "game/shell/tooltips/TooltipView.h"
#include "game/shell/tooltips/characters/AbilitiesTooltipSection.h"
#include "game/shell/tooltips/characters/EquipmentTooltipSection.h"
#include "game/shell/tooltips/characters/TooltipPortrait.h"
#include "game/ui/widgets/characters/RolesComponent.h"
#include "game/ui/widgets/progress/StarTierComponent.h"
#include "game/ui/widgets/status-effects/StatusEffectsContainer.h"
#include "game/ui/widgets/switches/TabsComponent.h"

namespace Havrel {

// The order is that of the sections in the list, of their tabs and of the flags in `ShowSections`.
// They are matched by index alone, so a change here has to be made in all of them.
enum class TooltipSectionType { StatusEffect, Equipment, Abilities, Tags };

/// A character's card, and below it sections whose tabs follow the scrolling.
class CharacterTooltipView : public TooltipView {
public:
    // The tabs appear only when more sections than this are shown.
    static constexpr int HiddingTabThreshold = 2;

    static void Build(Builder<CharacterTooltipView>& ui);

    Event<> StatsPressed;

    void Show(const RosterCharacterModel& model, const IDatabaseService& database);
    void Show(const IBattleCharacterModel& model, const IDatabaseService& database, bool showArrows,
              int nbSynergyGroupMembers);

protected:
    // Protected so that `RaidBossTooltipView` can write the tier over the level that `Show` has
    // set.
    Wired<Label> _characterLevel;

private:
    // Has to match the number of values in `TooltipSectionType`.
    static constexpr int SectionCount = 4;

    void ShowIdentity(const ICharacterDataWrapper& data, ColorType color, int level, int gearTier, int power);
    // The last step of a showing: it reads the filled sections and measures the content.
    void ShowSections(bool hasEffects, bool hasEquipment);
    void OnTabButtonSelected(int index, bool);
    void OnScrollValueChanged() const;
    Routine ScrollTo(float target);

    Wired<TooltipPortrait> _portrait;
    Wired<Image> _colorized;
    Wired<RolesComponent> _role;
    Wired<TextComponent> _characterName;
    Wired<TextComponent> _realName;
    Wired<StarTierComponent> _starTiers;
    Wired<GameObject> _gearTierObject;
    Wired<Label> _tierLevel;
    Wired<Label> _power;
    Wired<Label> _health;
    Wired<Label> _defense;
    Wired<Label> _attack;
    Wired<TabsComponent> _tabsComponent;
    Wired<ScrollView> _scrollView;
    /// By `TooltipSectionType`.
    std::array<Wired<RectTransform>, SectionCount> _sections;
    Wired<StatusEffectsContainer> _statusEffects;
    Wired<EquipmentTooltipSection> _equipment;
    Wired<AbilitiesTooltipSection> _abilities;
    Wired<TextComponent> _tagsText;
    // The scroll that a tab started last. It is stopped before another begins, and while it runs
    // the tabs don't follow the list.
    NotCloned<std::shared_ptr<Coroutine>> _scrolling;
};

}  // namespace Havrel

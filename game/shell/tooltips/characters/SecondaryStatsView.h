/*
 * Declares a tooltip that can show stats from either a roster character or a battle character. The
 * model types appear just in the two public overloads of Show, while ShowStats takes a function
 * from a stat type to its base and modified values.
 */
#pragma once

#include <functional>
#include <vector>

#include "data/CharacterStatType.h"
#include "game/shell/tooltips/TooltipView.h"
#include "game/shell/tooltips/characters/StatTexts.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/color-wheel/ColorWheel.h"

namespace Havrel {

// Forward declarations are enough, since the header names these types just as reference
// parameters.
class IBattleCharacterModel;
class IDatabaseService;
class RosterCharacterModel;

/// All stats of a character. A tap on one tells what it means.
class SecondaryStatsView : public TooltipView {
public:
    static void Build(Builder<SecondaryStatsView>& ui);

    void Show(const RosterCharacterModel& model, const IDatabaseService& database);
    /// With what the battle has changed.
    void Show(const IBattleCharacterModel& model, const IDatabaseService& database);

private:
    // `statOf` hides where the numbers come from, so this signature depends on neither model.
    void ShowStats(const std::function<ShownStat(CharacterStatType)>& statOf, ColorType color,
                   const IDatabaseService& database);
    void StatSlotTapped(std::size_t slotIndex) const;

    Wired<ColorWheel> _colorWheel;
    std::vector<Wired<Label>> _values;
    std::vector<Wired<GameObject>> _descriptions;
    Wired<ImageComponent> _speedImage;
    Wired<TextComponent> _speedText;
};

}  // namespace Havrel

#pragma once

#include <functional>
#include <vector>

#include "data/CharacterStatType.h"
#include "game/shell/tooltips/TooltipView.h"
#include "game/shell/tooltips/characters/StatTexts.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/TextComponent.h"

namespace Havrel {

class IBattleCharacterModel;
class RosterCharacterModel;
struct CharacterConfig;

/// All stats of a character. A tap on one tells what it means.
class SecondaryStatsView : public TooltipView {
public:
    static void Build(Builder<SecondaryStatsView>& ui);

    void Show(const RosterCharacterModel& model, const CharacterConfig& config);
    /// With what the battle has changed.
    void Show(const IBattleCharacterModel& model, const CharacterConfig& config);

private:
    void ShowStats(const std::function<ShownStat(CharacterStatType)>& statOf, const CharacterConfig& config);
    void StatSlotTapped(std::size_t slotIndex) const;

    std::vector<Wired<Label>> _attacks;
    std::vector<Wired<Label>> _values;
    std::vector<Wired<GameObject>> _descriptions;
    Wired<ImageComponent> _speedImage;
    Wired<TextComponent> _speedText;
};

}  // namespace Havrel

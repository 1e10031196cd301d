#pragma once

#include <span>

#include "game/ui/widgets/basic/TextComponent.h"

namespace Havrel {

class IDatabaseService;
struct AbilityData;

/// Puts the descriptions of abilities, with their numbers, into texts.
namespace AbilityLocalizationUtils {

void ShowAbilityDescription(TextComponent& text, const AbilityData& ability, int zeroBasedLevel,
                            const IDatabaseService* database);

/// The first tier's description with the numbers of all tiers, those for so many characters standing out; or,
/// from two characters on and without `showAll`, with theirs alone. More than the last tier asks for count as
/// that.
void ShowFullGroupBonusDescription(TextComponent& text,
                                   std::span<const std::shared_ptr<const AbilityData>> tiers,
                                   int nbCharacters, bool showAll);

/// The names of text styles.
struct GroupBonusStyles {
    std::string_view TextValues;
    std::string_view TextValuesHighlighted;
    std::string_view TextFull;
    std::string_view TextFullHighlighted;
};

/// A line for each tier that a group of `totalCharacters` can reach, that of `nbCharacters` standing out.
void ShowHighlightedGroupBonusList(TextComponent& text,
                                   std::span<const std::shared_ptr<const AbilityData>> tiers,
                                   const GroupBonusStyles& styles, int nbCharacters, int totalCharacters);

}  // namespace AbilityLocalizationUtils

}  // namespace Havrel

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

}  // namespace AbilityLocalizationUtils

}  // namespace Havrel

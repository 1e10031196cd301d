/*
 * Writes how many wins of a challenge remain, out of the tokens given, into a text.
 */
#pragma once

#include <fmt/format.h>

#include "game/ui/widgets/basic/TextComponent.h"
#include "models/events/ChallengeEventModel.h"

namespace Havrel {

inline void ShowWinsRemaining(TextComponent& text, const ChallengeEventModel& challenge) {
    // With 3 remaining of 10 this is 3/10.
    text.SetVariable("NumWinsRemaining",
                     fmt::format("{}/{}", challenge.GetWinsRemaining(), challenge.TokensGiven()));
    text.SetLocalizationKey("IDS_LOCATE_WINSREM_TITLE");
}

}  // namespace Havrel

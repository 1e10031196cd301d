/*
 * Finds the scale settings of a body type by a linear search, so the order of the entries decides
 * between duplicates.
 */
#include "data/presentation/CharacterBodyTypeSettings.h"

#include <algorithm>
#include <fmt/format.h>

#include "core/errors/EnumName.h"
#include "data/logging/HvLogger.h"

namespace Havrel {

CharacterBodyTypeConfig CharacterBodyTypeSettings::GetBodyTypeConfig(CharacterBodyType bodyType) const {
    const auto found = std::ranges::find(ScaleByBodyTypes, bodyType, &CharacterBodyTypeConfig::BodyType);
    if (found != ScaleByBodyTypes.end()) return *found;
    HvLogger::LogWarning(fmt::format("Body Type of {} not found in the settings {}! Using a default one",
                                     EnumName(bodyType), Name()));
    // This entry says `Homunculus`, whatever type was asked for, and has a scale of 1.
    return {};
}

}  // namespace Havrel

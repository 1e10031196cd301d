#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "data/DataReference.h"

namespace Havrel {

class RosterCharacterModel;
struct CharacterRequirement;
struct CharacterSubRequirement;

using CharacterList = std::vector<std::shared_ptr<RosterCharacterModel>>;

struct CharacterMatches {
    CharacterList Meeting;
    /// Those that are asked for stars or gear, and so might get there.
    CharacterList Candidates;
};

/// Each condition is joined to all before it by its own link. Without conditions, all of them meet it.
CharacterMatches GetCharactersMeetingAllSubRequirements(const CharacterRequirement& requirement,
                                                        const CharacterList& characters);

/// Regardless of its `Inverse`. Only the specific character is considered, if one is named.
CharacterMatches GetCharactersMeetingSubRequirement(const CharacterSubRequirement& condition,
                                                    const std::optional<DataReference>& specificCharacter,
                                                    const CharacterList& characters);

/// Whether its line in a list gets a tick. Of a character that it names one is enough.
bool IsSubRequirementMet(const CharacterSubRequirement& condition, int requiredCount, bool ignoreCount,
                         const CharacterList& characters);

}  // namespace Havrel

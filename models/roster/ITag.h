#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/Namespaces.h"

namespace Havrel {

class RosterCharacterModel;

/// A filter of lists of characters.
class ITag {
public:
    virtual ~ITag() = default;

    virtual bool Matches(const RosterCharacterModel& character) const = 0;
    virtual std::string GetLocalizationKey() const = 0;

    /// Leaves those that match.
    void Filter(std::vector<std::shared_ptr<RosterCharacterModel>>& characters) const {
        std::erase_if(characters, [this](const auto& character) { return !Matches(*character); });
    }
};

}  // namespace Havrel

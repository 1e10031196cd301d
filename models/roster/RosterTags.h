/*
 * Tests roster characters against one record of game data and supplies that record's localization
 * key. One template serves colours, factions and group bonuses: the getter passed as Trait decides
 * what is read from the character.
 */
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "core/errors/Errors.h"
#include "data/CharacterFactionData.h"
#include "data/ColorInfo.h"
#include "data/GroupBonusData.h"
#include "models/characters/ICharacterDataWrapper.h"
#include "models/roster/ITag.h"
#include "models/roster/RosterCharacterModel.h"

namespace Havrel {

/// Matches the characters that have this record as their colour, faction or group bonus.
template <class T, std::shared_ptr<const T> (ICharacterDataWrapper::*Trait)() const>
class RecordTag final : public ITag {
public:
    explicit RecordTag(std::shared_ptr<const T> data) : _data(std::move(data)) { ThrowIfNull(_data, "data"); }

    const std::shared_ptr<const T>& Data() const noexcept { return _data; }

    bool Matches(const RosterCharacterModel& character) const override {
        const auto own = (*character.Data().*Trait)();
        // A character without such a record never matches. Comparing the pointers first settles a
        // shared record without comparing contents; an equal record held in another object still
        // matches.
        return own && (own == _data || *own == *_data);
    }
    std::string GetLocalizationKey() const override {
        // Going through an optional lets one body take a plain key or an optional one; an absent
        // key gives an empty string.
        return std::optional<std::string>(_data->LocalizationKey).value_or("");
    }

private:
    std::shared_ptr<const T> _data;
};

using ColorTag = RecordTag<ColorInfo, &ICharacterDataWrapper::ColorInfo>;
using FactionTag = RecordTag<CharacterFactionData, &ICharacterDataWrapper::Faction>;
using GroupBonusTag = RecordTag<GroupBonusData, &ICharacterDataWrapper::GroupBonus>;

}  // namespace Havrel

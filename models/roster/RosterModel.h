#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "models/roster/CharacterSort.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

class CharacterDataWrapper;
class IDatabaseService;
class ITag;
class RosterCharacterModel;
struct CharacterState;
struct ResourceState;
struct RosterState;

/// The player's characters, recruited or not, and the order and filters in which screens list them.
class RosterModel : public Trackable {
public:
    using Character = std::shared_ptr<RosterCharacterModel>;

    explicit RosterModel(Ref<const IDatabaseService> database) : _database(std::move(database)) {}

    /// Reads the design. Comes before the first state.
    void SetConfigs();

    void ApplyStateData(const RosterState& state);
    void ApplyStateData(std::string_view characterUid, std::shared_ptr<CharacterState> state);
    /// Counts the shards.
    void ApplyStateData(const ResourceState& resources);

    /// By uid: all that have a state or have been asked for.
    const OrderedDictionary<std::string, Character>& CharacterModels() const noexcept { return _characters; }
    /// Null when there is no such character. One that needn't be `ownable` is made anew each time, unless the
    /// roster has it.
    Character GetCharacter(std::string_view uid, bool ownable = true);
    /// The player's own, or else one as strong as the first battles need it.
    Character GetFtueCharacter(std::string_view uid) const;
    /// The uids of those whose shards are among the resources.
    std::vector<std::string> GetUnrecruitedCharacters(
        const OrderedDictionary<std::string, std::int64_t>& resourceDeltas);

    void SortCharacters();
    /// Of the sorted ones.
    void FilterCharacters();
    const std::vector<std::string>& SortedCharacters() const noexcept { return _sorted; }
    const std::vector<Character>& FilteredCharacters() const noexcept { return _filtered; }
    // Among the filtered ones, going round
    Character GetNextCharacter(const Character& current, bool skipLocked) const;
    Character GetPreviousCharacter(const Character& current, bool skipLocked) const;

    const std::vector<CharacterSortingStrategy> AllowedStrategies = CharacterSort::AllowedStrategies();
    CharacterSortingStrategy SortingStrategy = CharacterSortingStrategy::Level;
    /// The uids that the tutorial puts first.
    std::vector<std::string> FtueSortingOverride;
    /// All of them have to match.
    std::vector<std::shared_ptr<const ITag>> FilteredTags;

    // What screens hand over to each other
    Character CharacterToShowOnContextSwitch;
    int TabToFocusOnContextSwitch = 0;
    std::string GachaEventToFocusOnContextSwitch;
    Character CurrentlyManagedCharacter;

private:
    std::shared_ptr<const CharacterDataWrapper> FindWrapper(std::string_view uid) const;

    Ref<const IDatabaseService> _database;
    OrderedDictionary<std::string, std::shared_ptr<const CharacterDataWrapper>> _ownable;
    OrderedDictionary<std::string, Character> _characters;
    std::vector<std::string> _sorted;
    std::vector<Character> _filtered;
};

}  // namespace Havrel

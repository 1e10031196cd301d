/*
 * Keeps one shared model for each ownable character and derives from them the lists that screens
 * show. `SetConfigs` fills the table of ownable characters, without which `GetCharacter` can't
 * make a roster model; states then reach their models through `GetCharacter`, which makes them on
 * first use. `SortCharacters` has to run before `FilterCharacters`, because filtering starts from
 * the sorted uids, and stepping to a neighbour moves within the filtered list. Neither list
 * follows by itself when a model is added or a state changes.
 */
#include "models/roster/RosterModel.h"

#include <algorithm>
#include <fmt/format.h>

#include "data/CharacterShardResource.h"
#include "data/CharacterState.h"
#include "data/DataReference.h"
#include "data/ResourceData.h"
#include "data/ResourceState.h"
#include "data/RosterState.h"
#include "data/database/UidOf.h"
#include "data/logging/HvLogger.h"
#include "data/resources/ResourceAmounts.h"
#include "models/characters/CharacterDataWrapper.h"
#include "models/characters/CharacterStrength.h"
#include "models/roster/ITag.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/StepAround.h"
#include "runtime-kit/extensions/DictionaryExtensions.h"
#include "serialization/records/RecordCast.h"

namespace Havrel {
namespace {

constexpr CharacterStrength FtueStrength{
    .Level = 10, .PowerMoveAbilityLevel = 5, .PassiveAbilityLevel = 5, .GearTier = 2};
constexpr int FtueSynergyLevel = 5;

// Without `skipLocked` it accepts every character, so one predicate serves both ways of stepping.
auto RecruitedOnly(bool skipLocked) {
    return [=](const RosterModel::Character& character) { return !skipLocked || character->IsRecruited(); };
}

}  // namespace

// Clearing first lets a repeated call drop entries that the design no longer has. Models already
// made keep the wrapper they were made with.
void RosterModel::SetConfigs() {
    CharacterDataWrapper::SetConfig(*_database);
    _ownable.clear();
    for (const auto& wrapper : CharacterDataWrapper::CreateCharacterDataWrappers(*_database))
        _ownable.TryAdd(wrapper->Uid(), wrapper);
}

void RosterModel::ApplyStateData(const RosterState& state) {
    for (const auto& [uid, characterState] : state.CharacterStates)
        ApplyStateData(uid, characterState);
}

// Looking the character up also makes its model if there is none yet, so a first state is enough
// to bring it into the roster. A uid that isn't ownable logs a warning and its state is dropped.
void RosterModel::ApplyStateData(std::string_view characterUid, std::shared_ptr<CharacterState> state) {
    if (const auto character = GetCharacter(characterUid)) character->ApplyStateData(std::move(state));
}

// Resets every model before counting, so that one without a shard resource ends with null and 0
// instead of its former values. Reaches just the models that exist now; one made later has no
// shards until the next call.
void RosterModel::ApplyStateData(const ResourceState& resources) {
    for (const auto& [uid, character] : _characters) {
        character->CharacterShardResource = nullptr;
        character->NbCharacterShards = 0;
    }
    for (auto& shard : _database->GetAll<CharacterShardResource>()) {
        auto* character = _characters.FindObject(shard->Character.Uid);
        // The null pointer from the reset doubles as a mark for "not counted yet": if two shard
        // resources name one character, the first wins.
        if (!character || character->CharacterShardResource) continue;
        // Has to come before the move below, which leaves `shard` empty.
        character->NbCharacterShards = GetResourceAmount(resources, UidOf(*shard));
        character->CharacterShardResource = std::move(shard);
    }
}

std::shared_ptr<const CharacterDataWrapper> RosterModel::FindWrapper(std::string_view uid) const {
    if (const auto* wrapper = _ownable.Find(uid)) return *wrapper;
    return CharacterDataWrapper::CreateCharacterDataWrapper(*_database, DataReference(std::string(uid)));
}

// An ownable character is stored, so later calls return the same model with its state. Others are
// built from the database and not stored, which keeps them out of sorting and filtering.
RosterModel::Character RosterModel::GetCharacter(std::string_view uid, bool ownable) {
    if (uid.empty()) return nullptr;
    if (const auto* known = _characters.Find(uid)) return *known;

    auto wrapper = ownable ? GetValueOrDefault(_ownable, uid) : FindWrapper(uid);
    if (!wrapper) {
        const char* hint = ownable ? " Make sure it's not a transformable character like Tumbrik Bear" : "";
        HvLogger::LogWarning(fmt::format("Failed to find character data wrapper for ref {}.{}", uid, hint));
        return nullptr;
    }
    auto character = std::make_shared<RosterCharacterModel>(std::move(wrapper), _database);
    if (ownable) _characters.Set(uid, character);
    return character;
}

// Unlike `GetCharacter` it leaves the roster as it is: a model made here isn't stored, and each
// further call makes another. A known character is returned with its own state, recruited or not.
RosterModel::Character RosterModel::GetFtueCharacter(std::string_view uid) const {
    if (uid.empty()) return nullptr;
    if (const auto* known = _characters.Find(uid)) return *known;
    if (auto wrapper = FindWrapper(uid))
        return std::make_shared<RosterCharacterModel>(std::move(wrapper), FtueStrength, FtueSynergyLevel,
                                                      _database);
    HvLogger::LogError(fmt::format("Failed to find character data for ref {}.", uid));
    return nullptr;
}

std::vector<std::string> RosterModel::GetUnrecruitedCharacters(
    const OrderedDictionary<std::string, std::int64_t>& resourceDeltas) {
    std::vector<std::string> uids;
    for (const auto& [uid, delta] : resourceDeltas) {
        // Resources that aren't shards give null here and are passed over. For shards, the lookup
        // below may add the character to the roster, which is why this method isn't const.
        const auto shard = RecordCast<CharacterShardResource>(_database->Get<ResourceData>(uid));
        const auto character = shard ? GetCharacter(shard->Character.Uid) : nullptr;
        if (character && !character->IsRecruited()) uids.push_back(character->Uid());
    }
    return uids;
}

void RosterModel::SortCharacters() {
    std::vector<const RosterCharacterModel*> characters;
    characters.reserve(_characters.size());
    for (const auto& [uid, character] : _characters)
        characters.push_back(character.get());
    const auto& sort = CharacterSort::GetCharacterSorting(SortingStrategy);
    std::ranges::stable_sort(characters,
                             [&](const auto* left, const auto* right) { return sort(*left, *right); });

    _sorted.clear();
    for (const auto* character : characters)
        _sorted.push_back(character->Uid());
    // Goes backwards because each uid found is moved to the very front. With the override A, B and
    // the order C, B, A, moving B gives B, C, A and moving A gives A, B, C. The rotation keeps the
    // order of the rest, and uids that aren't in the list are skipped.
    for (auto uid = FtueSortingOverride.rbegin(); uid != FtueSortingOverride.rend(); ++uid) {
        if (const auto found = std::ranges::find(_sorted, *uid); found != _sorted.end())
            std::rotate(_sorted.begin(), found, found + 1);
    }
}

// Starts again from the full sorted list, so removing a tag brings its characters back. Each tag
// then narrows what the tags before it left. Characters added since the last sort are missing
// until `SortCharacters` runs again.
void RosterModel::FilterCharacters() {
    _filtered.clear();
    for (const std::string& uid : _sorted)
        _filtered.push_back(_characters[uid]);
    for (const auto& tag : FilteredTags)
        tag->Filter(_filtered);
}

RosterModel::Character RosterModel::GetNextCharacter(const Character& current, bool skipLocked) const {
    return StepAround(_filtered, current, StepDirection::Forward, RecruitedOnly(skipLocked));
}

RosterModel::Character RosterModel::GetPreviousCharacter(const Character& current, bool skipLocked) const {
    return StepAround(_filtered, current, StepDirection::Backward, RecruitedOnly(skipLocked));
}

}  // namespace Havrel

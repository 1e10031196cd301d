#pragma once

#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "data/live-events/RequirementObject.h"
#include "models/requirements/CharacterMatching.h"

namespace Havrel {

class ArmoryModel;
class EventsModel;
class IDatabaseService;
class LivingWorldModel;
class PlayerInfoModel;
class PlayerStateService;
class ResourceModel;
class RosterCharacterModel;
class RosterModel;
class TutorialModel;
struct CharacterEventRequirement;
struct CharacterRequirement;
struct NodeRequirement;
struct Requirement;

/// A character to show for a requirement.
struct CharacterRecommendation {
    std::shared_ptr<RosterCharacterModel> Character;
    bool IsNamed = false;
    bool Meets = false;
};

/// Tells whether the player meets requirements, from the models as they are at that moment.
///
/// What asks for characters looks at the roster, unless it is given some. With `isCheckingTeam`, a
/// requirement that ignores its count asks for all of these.
class RequirementService : public Trackable {
public:
    using Requirements = std::span<const std::shared_ptr<const Requirement>>;

    RequirementService(Ref<const EventsModel> events, Ref<const ResourceModel> resources,
                       Ref<const RosterModel> roster, Ref<const TutorialModel> tutorial,
                       Ref<const ArmoryModel> armory, Ref<const LivingWorldModel> world,
                       Ref<const PlayerStateService> playerState, Ref<const PlayerInfoModel> player,
                       Ref<const IDatabaseService> database);

    /// Each is joined to all before it by its own link, without precedence. A null one is reported and not
    /// met.
    bool AreRequirementsMet(Requirements requirements, const CharacterList* charactersToCheck = nullptr,
                            bool isCheckingTeam = false) const;
    bool AreRequirementsMet(std::span<const RequirementObject> requirements,
                            const CharacterList* charactersToCheck = nullptr,
                            bool isCheckingTeam = false) const;

    /// Regardless of its link and its `Inverse`. Null is met.
    bool IsRequirementMet(const Requirement* requirement, const CharacterList* charactersToCheck = nullptr,
                          bool isCheckingTeam = false) const;
    bool IsRequirementMet(const RequirementObject& requirement) const;
    bool IsCharacterRequirementMet(const CharacterRequirement& requirement,
                                   const CharacterList* charactersToCheck = nullptr,
                                   bool isCheckingTeam = false) const;

    /// Of the whole roster: the recruited first, then those that aren't named, then those that don't meet it.
    std::vector<CharacterRecommendation> GetRecommendationsForRequirement(Requirements requirements) const;

private:
    CharacterList RosterCharacters(bool onlyRecruited) const;
    bool IsRecruited(std::string_view uid, const CharacterList* charactersToCheck) const;
    bool IsNodeCompleted(const NodeRequirement& requirement) const;
    bool IsEventCompleted(const CharacterEventRequirement& requirement) const;

    Ref<const EventsModel> _events;
    Ref<const ResourceModel> _resources;
    Ref<const RosterModel> _roster;
    Ref<const TutorialModel> _tutorial;
    Ref<const ArmoryModel> _armory;
    Ref<const LivingWorldModel> _world;
    Ref<const PlayerStateService> _playerState;
    Ref<const PlayerInfoModel> _player;
    Ref<const IDatabaseService> _database;
};

}  // namespace Havrel

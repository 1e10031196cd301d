#pragma once

#include <string>
#include <string_view>

#include "core/tasks/Task.h"
#include "data/AbilityType.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/economy/characters/CharacterChange.h"

namespace Havrel {

class CharacterDi2Analytics;
class Context;
class ResourceModel;
class RosterCharacterModel;
class Spending;
class UpsellService;

/// Makes characters stronger. Each command is checked against its price, sent once at a time for a character,
/// and applied to the character that its reply names. One that isn't sent has ended when the call returns.
class CharacterService final : public Trackable {
public:
    using Character = const RosterCharacterModel&;

    CharacterService(Ref<Context> root, Ref<ResourceModel> resources, Ref<Spending> spending,
                     Ref<UpsellService> upsells);

    Task<CharacterChange> Train(Character character, int level);
    Task<CharacterChange> Craft(Character character, std::string_view itemUid);
    Task<CharacterChange> Equip(Character character, int slotIndex);
    /// Crafts what is missing, too.
    Task<CharacterChange> EquipAll(Character character);
    Task<CharacterChange> GoUpGearTier(Character character);
    /// A synergy goes by the uid of the partner.
    Task<CharacterChange> UpgradeAbility(Character character, AbilityType type,
                                         std::string_view partnerUid = {});

private:
    /// A reply on its way into a character.
    struct Update;

    template <class Request>
    Task<CharacterChange> Send(Request request, void (*apply)(Update&, const ResponseTo<Request>&));
    bool CanPay(std::int64_t credits) const;

    const Ref<Context> _root;
    const Ref<ResourceModel> _resources;
    const Ref<Spending> _spending;
    const Ref<UpsellService> _upsells;
};

}  // namespace Havrel

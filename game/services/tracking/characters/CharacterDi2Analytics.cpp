/*
 * Sends the events that show a character before and after a change. The update methods share
 * SendUpdate, which pairs both states with a reason and one number. Where a change has a cost, the
 * item action is sent while the arguments of SendUpdate are evaluated, so it goes out first and
 * its id is at hand for the link. If that send yields no id, the update is still sent, without a
 * link.
 */
#include "game/services/tracking/characters/CharacterDi2Analytics.h"

#include "game/services/tracking/characters/CharacterItems.h"
#include "sdk/events/UpiManage.h"
#include "support/text/LetterCase.h"

namespace Havrel {

using ItemChange = Tracked::UniquePlayerItemChangeType;

CharacterDi2Analytics::CharacterDi2Analytics(Ref<TrackingChannel> channel,
                                             Ref<ItemActionDi2Analytics> itemActions,
                                             Ref<CharacterItems> items)
    : TrackingFacade(std::move(channel)), _itemActions(std::move(itemActions)), _items(std::move(items)) {}

auto CharacterDi2Analytics::CreateUniquePlayerItemFromRosterCharacterModel(
    const RosterCharacterModel& character) const -> Item {
    Item item;
    // Attempt hands back an event id, so the item leaves through the captured variable and the
    // lambda returns none. If no service is open or the work throws, the item stays as it was
    // default-made.
    _channel->Attempt([&] {
        item = _items->CreateUniquePlayerItemFromRosterCharacterModel(character);
        return std::nullopt;
    });
    return item;
}

// The item's id is taken from the earlier state, so previous and next must describe the same
// character.
EventId CharacterDi2Analytics::SendUpdate(const Item& previous, const Item& next, Text reason, Text key,
                                          std::optional<int> value, const EventId& itemAction) {
    return _channel->Send(
        Tracked::UpiManage{
            .InvolvedUniquePlayerItems = {{previous.UpiUUID, ItemChange::Update, previous, next}},
            .ItemActionUUID = itemAction},
        CustomData().Set("reason_for_trigger", reason).SetNumber(key, value));
}

EventId CharacterDi2Analytics::SendCharacterTrainEvent(const Item& previous, const Item& next,
                                                       Text friendlyName, Deltas deltas) {
    // Going from level 12 to 15 gives 3. If either level is unknown, the number is empty and
    // "n_level_ups" is left out.
    const auto levels =
        previous.Level && next.Level ? std::optional(*next.Level - *previous.Level) : std::nullopt;
    return SendUpdate(previous, next, "character_level_up", "n_level_ups", levels,
                      _itemActions->SendCharacterTrainEvent(ToLower(friendlyName), deltas));
}

EventId CharacterDi2Analytics::SendEquipGearEvent(const Item& previous, const Item& next, int gearIndex,
                                                  Deltas deltas, Text details) {
    // Slots count from 0 in the game and from 1 in reports, so index 0 is sent as 1.
    return SendUpdate(previous, next, "gear_equipped", "gear_position", gearIndex + 1,
                      _itemActions->SendEquipGearEvent(details, deltas));
}

EventId CharacterDi2Analytics::SendGearTierUpEvent(const Item& previous, const Item& next, int gearTier) {
    // No item action is sent for a tier-up, hence the empty link.
    return SendUpdate(previous, next, "tier_up", "tier_reached", gearTier, std::nullopt);
}

EventId CharacterDi2Analytics::SendUpgradeCharacterPowerUpEvent(const Item& previous, const Item& next,
                                                                int powerUpLevel, Deltas deltas,
                                                                Text friendlyName) {
    return SendUpdate(previous, next, "powerup_upgrade", "powerup_lvl_reached", powerUpLevel,
                      _itemActions->SendCharacterSkillUpgradeEvent(friendlyName, deltas));
}

EventId CharacterDi2Analytics::SendUpgradeCharacterPassiveUpEvent(const Item& previous, const Item& next,
                                                                  int passiveLevel, Deltas deltas,
                                                                  Text friendlyName) {
    // Passives use the same kind of item action as power-ups; the reason and key of the update
    // tell them apart.
    return SendUpdate(previous, next, "passive_upgrade", "passive_lvl_reached", passiveLevel,
                      _itemActions->SendCharacterSkillUpgradeEvent(friendlyName, deltas));
}

// A new character has no earlier state, so the change is a creation with just the later item
// filled in.
EventId CharacterDi2Analytics::SendCharacterRecruitmentEvent(const Item& recruit, const EventId& itemAction) {
    return _channel->Send(
        Tracked::UpiManage{
            .InvolvedUniquePlayerItems = {{recruit.UpiUUID, ItemChange::Create, std::nullopt, recruit}},
            .ItemActionUUID = itemAction},
        CustomData().Set("reason_for_trigger", "new_character"));
}

}  // namespace Havrel

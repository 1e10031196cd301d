/*
 * Declares the reporter for changes to characters, built on top of the item action reporter. A
 * caller takes an item before the change and another after it, then passes both to the method for
 * that change. That method sends the cost, if there is one, and the update linked to it. The
 * inline methods at the end forward to the item actions and send no character update.
 */
#pragma once

#include "game/services/tracking/facades/ItemActionDi2Analytics.h"
#include "sdk/events/UniquePlayerItem.h"

namespace Havrel {

class CharacterItems;
class RosterCharacterModel;

/// Reports a change of a character: first what it has cost, then the character before and after, linked to
/// that. Take the earlier item before the server's answer is applied.
class CharacterDi2Analytics final : public TrackingFacade {
public:
    using Item = Tracked::UniquePlayerItem;
    using Text = std::string_view;
    using Deltas = const AmountsByUid&;

    CharacterDi2Analytics(Ref<TrackingChannel> channel, Ref<ItemActionDi2Analytics> itemActions,
                          Ref<CharacterItems> items);

    /// Empty while nothing is tracked.
    Item CreateUniquePlayerItemFromRosterCharacterModel(const RosterCharacterModel& character) const;

    // The friendly name is put in lower case for the item action. The number of levels gained is
    // worked out from the two items.
    EventId SendCharacterTrainEvent(const Item& previous, const Item& next, Text friendlyName, Deltas deltas);
    // The index counts from 0.
    EventId SendEquipGearEvent(const Item& previous, const Item& next, int gearIndex, Deltas deltas,
                               Text details);
    // Takes no amounts, since it sends no item action and links to none.
    EventId SendGearTierUpEvent(const Item& previous, const Item& next, int gearTier);
    EventId SendUpgradeCharacterPowerUpEvent(const Item& previous, const Item& next, int powerUpLevel,
                                             Deltas deltas, Text friendlyName);
    EventId SendUpgradeCharacterPassiveUpEvent(const Item& previous, const Item& next, int passiveLevel,
                                               Deltas deltas, Text friendlyName);
    // Links to an item action that the caller has already sent; this method sends none itself.
    EventId SendCharacterRecruitmentEvent(const Item& recruit, const EventId& itemAction);

    // Item actions alone
    EventId SendBuyGachaItemActionEvent(std::span<const std::string> pulledCharacters, Text subContext,
                                        Text details, Deltas spent) {
        return _itemActions->SendBuyGachaEvent(subContext, details, pulledCharacters, spent);
    }
    EventId SendOpenGachaChestActionEvent(Deltas deltas, int numberOfGacha) {
        // As the collector's reports spell it
        return _itemActions->SenOpenGachaChestEvent(deltas, "gacha_trasure_" + ToText(numberOfGacha));
    }
    EventId SendGainTokensItemActionEvent(Text subContext, Deltas tokens) {
        return _itemActions->SendGainTokensEvent(subContext, tokens);
    }

private:
    // Key names the number that goes with the reason; it is left out of the event when value is
    // empty.
    EventId SendUpdate(const Item& previous, const Item& next, Text reason, Text key,
                       std::optional<int> value, const EventId& itemAction);

    const Ref<ItemActionDi2Analytics> _itemActions;
    const Ref<CharacterItems> _items;
};

}  // namespace Havrel

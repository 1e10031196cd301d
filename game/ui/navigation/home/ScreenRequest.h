#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/events/Handler.h"
#include "data/QuestType.h"
#include "engine/objects/Component.h"

namespace Havrel {

class RosterCharacterModel;
struct BattleOffer;
struct ResourceData;

/// What opens on top of the current feature context, and beside it in the tree of contexts.
enum class HomeScreen {
    BattlePass,
    Challenge,
    CharacterManagement,
    CharacterReveal,
    EventHub,
    Inventory,
    Locator,
    Mailbox,
    OfferShop,
    PlayerProfile,
    PreBattle,
    Quests,
    ThematicEvent
};

enum class LocatorSource { Inventory, CharacterMenu, GearMenu, Requirements };

/// What the player wants to know where to find.
struct LocatorQuery {
    /// Shards, a gear item or a battle item.
    std::shared_ptr<const ResourceData> Resource;
    /// The gear item of which that is an ingredient, or that itself.
    std::shared_ptr<const ResourceData> MainGearItem;
    /// Whom it is for, and the `CharacterScene` that shows them, where there is one.
    std::shared_ptr<RosterCharacterModel> Character;
    Ref<Component> CharacterScene;
    LocatorSource Source = LocatorSource::Inventory;
};

/// A screen, and what it is opened with. Each reads only what concerns it.
struct ScreenRequest {
    HomeScreen Screen;
    /// Uids: the one to manage, or those to reveal.
    std::vector<std::string> Characters;
    QuestType QuestTab = QuestType::None;
    /// The live event to open on, if any.
    std::string EventId;
    bool ForceOpenSettingsTab = false;
    LocatorQuery Locator;
    /// For which a team is to be picked.
    std::shared_ptr<const BattleOffer> Battle;
    /// The shell runs it once the screen has been left; not when a switch of context sweeps it away.
    Handler<> OnLeave;
};

}  // namespace Havrel

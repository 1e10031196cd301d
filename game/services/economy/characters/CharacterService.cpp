/*
 * Checks a character's upgrades on the client, sends those that pass and writes the server's
 * answer into the character's state. The commands refuse what can't be done or paid, then give
 * Send a request and a function without captures that applies the matching reply. Send finds the
 * character that the reply names, books the resources, runs that function on an Update and stores
 * the roster again. The Update shares the growing change and the last analytics snapshot between
 * the steps. Their order matters: the stats are read before anything is applied, and the deltas
 * are in place before an event reports them.
 */
#include "game/services/economy/characters/CharacterService.h"

#include <fmt/format.h>

#include "core/errors/EnumName.h"
#include "data/AbilityLevelCost.h"
#include "data/AbilityLevelCostConfig.h"
#include "data/CharacterAbilityUpgradeRequest.h"
#include "data/CharacterAbilityUpgradeResponse.h"
#include "data/CharacterGearCraftRequest.h"
#include "data/CharacterGearCraftResponse.h"
#include "data/CharacterGearEquipAllRequest.h"
#include "data/CharacterGearEquipAllResponse.h"
#include "data/CharacterGearEquipRequest.h"
#include "data/CharacterGearEquipResponse.h"
#include "data/CharacterGearTierUpRequest.h"
#include "data/CharacterGearTierUpResponse.h"
#include "data/CharacterShardResource.h"
#include "data/CharacterTrainRequest.h"
#include "data/CharacterTrainResponse.h"
#include "data/ColorInfo.h"
#include "data/GearItemResource.h"
#include "data/RosterState.h"
#include "data/abilities/AbilityLevelCosts.h"
#include "data/abilities/AbilityLevels.h"
#include "data/database/IDatabaseService.h"
#include "data/localization/LocalizationUtil.h"
#include "data/logging/HvLogger.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/economy/upsell/UpsellService.h"
#include "game/services/tracking/characters/CharacterDi2Analytics.h"
#include "game/services/tracking/facades/GameInteractionDi2Analytics.h"
#include "game/services/tracking/facades/ItemActionDi2Analytics.h"
#include "models/resources/Credits.h"
#include "models/resources/MainEquippableItemModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "models/roster/Training.h"
#include "models/state/PlayerStateService.h"
#include "support/text/LetterCase.h"

namespace Havrel {

// Lives while one reply is applied. It holds references to the character and the change, so it
// must not be kept beyond that.
struct CharacterService::Update {
    /// Tells analytics of the character before and after, and begins anew for the next step.
    template <class Report>
    void Track(Report report) {
        // The caller has just written into the state. Values computed earlier have to go, or the
        // new snapshot could still show them.
        Character.ClearCachedComputedValues();
        const auto analytics = Root.GetBinding<CharacterDi2Analytics>();
        auto next = analytics->CreateUniquePlayerItemFromRosterCharacterModel(Character);
        report(*analytics, Previous, next);
        // When one reply fills slots 0 and 2, the event for slot 2 starts from the character with
        // slot 0 filled, not from the one before the reply.
        Previous = std::move(next);
    }

    // The character's own state and not a copy: what is written here takes effect at once, and
    // Send puts the same state into the roster afterwards.
    CharacterState& State() const { return *Character.RemoteCharacterState(); }
    const std::string& Name() const { return Character.Data()->FriendlyName(); }
    // An item that the database doesn't know goes by its uid, so that the event still tells which
    // one it was.
    std::string NameOf(std::string_view itemUid) const {
        const auto item = Root.GetBinding<IDatabaseService>()->Get<ResourceData>(itemUid);
        return item ? OrEmpty(item->FriendlyName) : std::string(itemUid);
    }

    // Marks one slot as filled, notes it in the change and reports it. The slot comes from the
    // reply, so it is checked first: one out of range is logged and changes nothing.
    void FillSlot(int slot, std::string_view itemUid) {
        if (slot < 0 || slot >= std::ssize(Character.GetGearSlots()))
            return HvLogger::LogError(fmt::format("{} has no gear slot {}.", Name(), slot));
        auto& flags = State().GearItemsEquipped;
        // There may be fewer flags than slots. With 2 flags and 6 slots the list grows to 6, the
        // new ones false, so that slot 5 can be written. The maximum keeps a longer list from
        // being cut.
        flags.resize(std::max(flags.size(), Character.GetGearSlots().size()));
        flags[static_cast<std::size_t>(slot)] = true;
        Change.Slots.push_back(slot);
        Track([&](auto& analytics, const auto& before, const auto& after) {
            // The deltas are those of the whole reply. When it fills several slots, each event
            // carries the same ones.
            analytics.SendEquipGearEvent(before, after, slot, Change.Deltas,
                                         fmt::format("{}_{}", NameOf(itemUid), slot));
        });
    }

    Context& Root;
    RosterCharacterModel& Character;
    CharacterChange& Change;
    CharacterDi2Analytics::Item Previous;
};

namespace {

// Awaits nothing, so the task has ended when the caller gets it. An empty reason means that there
// is nothing for the screen to tell the player.
Task<CharacterChange> Refuse(std::string reason = {}) {
    co_return CharacterChange{{Receipt::Outcome::Refused}, std::move(reason)};
}

// The fault goes into the log and not into the change. This isn't a coroutine itself, so a
// temporary string may be passed: it is used up before the task is returned.
Task<CharacterChange> RefuseAsFault(const std::string& fault) {
    HvLogger::LogError(fault);
    return Refuse();
}

// Called before and after a reply is applied, so that both lists can be compared stat by stat. The
// attack stat depends on the color and comes first; a character without a color has just health
// and defense.
ShownStats GetStatsForMfx(const RosterCharacterModel& character) {
    ShownStats stats;
    const auto add = [&](CharacterStatType stat) { stats.Set(stat, character.GetComputedStat(stat)); };
    if (const auto color = character.Data()->ColorInfo();
        color && character.Data()->Color() != ColorType::NoColor)
        add(color->AttackStat);
    add(CharacterStatType::Health);
    add(CharacterStatType::Defense);
    return stats;
}

// Null data means that the character has no such ability, and the level then says nothing.
struct OwnAbility {
    std::shared_ptr<const AbilityData> Data;
    int Level = 0;
};

// The partner matters for a synergy alone; the other types ignore it.
OwnAbility FindAbility(const RosterCharacterModel& character, AbilityType type, std::string_view partnerUid) {
    const CharacterState& state = *character.RemoteCharacterState();
    switch (type) {
        case AbilityType::PowerMove:
            return {character.Data()->PowerMoveAbility(), state.PowerMoveAbilityLevel};
        case AbilityType::Passive:
            return {character.Data()->PassiveAbility(), state.PassiveAbilityLevel};
        case AbilityType::Synergy:
            // A synergy without an entry among the levels counts as level 0, so its first upgrade
            // asks for level 1.
            return {character.Data()->CharacterSynergyAbilities().TryGet(partnerUid).value_or(nullptr),
                    state.CharacterSynergyAbilityLevels.TryGet(partnerUid).value_or(0)};
        // The null data makes UpgradeAbility refuse the type as a fault.
        default:
            return {};
    }
}

template <class Request>
Request RequestFor(const RosterCharacterModel& character) {
    Request request;
    request.CharacterUid = character.Uid();
    return request;
}

}  // namespace

CharacterService::CharacterService(Ref<Context> root, Ref<ResourceModel> resources, Ref<Spending> spending,
                                   Ref<UpsellService> upsells)
    : _root(std::move(root)),
      _resources(std::move(resources)),
      _spending(std::move(spending)),
      _upsells(std::move(upsells)) {}

// Checks credits alone. The check may itself offer the player what is lacking, so callers put it
// after their other checks and refuse without a reason when it fails.
bool CharacterService::CanPay(std::int64_t credits) const {
    return _upsells->CheckHasEnough(CreditsUid, credits, ClientContext::Roster);
}

// The function that applies the reply is a plain pointer and can't capture. What it needs has to
// come from the update or the reply, which keeps it from using references of the caller that are
// gone by then.
template <class Request>
Task<CharacterChange> CharacterService::Send(Request request,
                                             void (*apply)(Update&, const ResponseTo<Request>&)) {
    // Owned by this coroutine and by the handler of the reply, so it lasts as long as either of
    // them needs it.
    const auto change = std::make_shared<CharacterChange>();
    const auto applyReply = [this, change, apply](const ResponseTo<Request>& reply) {
        // Looked up when the reply comes, because the model that the caller passed in need not be
        // the present one any more.
        const auto character = _root->GetBinding<RosterModel>()->GetCharacter(reply.CharacterUid);
        // The resources are booked even without the character, but the change then has no stats
        // and no slots.
        if (!character) return _spending->ApplyReply(reply, ClientContext::Roster);
        Update update{
            *_root, *character, *change,
            _root->GetBinding<CharacterDi2Analytics>()->CreateUniquePlayerItemFromRosterCharacterModel(
                *character)};
        // Has to come before apply, which changes the state that these stats are computed from.
        change->Before = GetStatsForMfx(*character);
        const Receipt receipt = _spending->ApplyReply(reply, ClientContext::Roster);
        // The events sent by apply read the deltas from the change, and the receipt as a whole is
        // assigned only after the reply has been handled.
        change->Deltas = receipt.Deltas;
        apply(update, reply);

        const auto states = _root->GetBinding<PlayerStateService>();
        const auto roster = states->Get<RosterState>();
        // Stored after apply has run, so that the roster is set with the finished state and not
        // with one half applied.
        roster->CharacterStates.Set(character->Uid(), character->RemoteCharacterState());
        states->Set(roster);
        change->After = GetStatsForMfx(*character);
        return receipt;
    };
    // Replaces the receipt part alone. The stats and slots that the handler has filled in stay as
    // they are.
    static_cast<Receipt&>(*change) = co_await _spending->Send(request, applyReply);
    co_return std::move(*change);
}

// Like the other commands, this is no coroutine: the character is read before the call returns, so
// the caller's reference need not outlive it.
Task<CharacterChange> CharacterService::Train(Character character, int level) {
    if (character.AtMaxLevel()) return Refuse(LocalizationUtil::Localize("IDS_MGMT_TRAIN_HIGHEST_DESC"));
    // A level already reached is refused too: asking for 20 at level 20 ends here, and the text is
    // given 21.
    if (character.Level() >= level)
        return Refuse(LocalizationUtil::SetLocalizationVariable(
            LocalizationUtil::Localize("IDS_MGMT_TRAIN_MAXLVL_DESC"), "Level", std::to_string(level + 1)));
    const TrainingPlan plan = PlanTraining(*_resources, character, level);
    // Credits can't make up for a plan that falls short, so this comes before the price.
    if (!plan.Reaches())
        return Refuse(LocalizationUtil::Localize("IDS_SHOP_PURCHASE_POP_FAIL_RESOURCE_DESC"));
    if (!CanPay(plan.Price)) return Refuse();

    auto request = RequestFor<CharacterTrainRequest>(character);
    // The request names the items to use up, not the level wanted. Which level they lead to is for
    // the reply to say.
    request.XpAmounts = plan.Items;
    const auto apply = [](Update& update, const CharacterTrainResponse& reply) {
        update.State().Level = reply.NewCharacterLevel;
        update.State().XpForNextLevel = reply.NewCharacterXp;
        update.Track([&](auto& analytics, const auto& before, const auto& after) {
            analytics.SendCharacterTrainEvent(before, after, update.Name(), update.Change.Deltas);
        });
    };
    // The plus turns the lambda into the function pointer that Send takes. With a capture it would
    // not compile.
    return Send(std::move(request), +apply);
}

// An item that is unknown or can't be crafted is refused without a reason, and before the price is
// checked.
Task<CharacterChange> CharacterService::Craft(Character character, std::string_view itemUid) {
    const auto item = _resources->GetMainEquipableItemModel(EquipmentKind::Gear, itemUid);
    if (!item || !item->IsItemCraftable() || !CanPay(item->GetCraftingCost())) return Refuse();

    auto request = RequestFor<CharacterGearCraftRequest>(character);
    request.GearItemUid = itemUid;
    return Send(
        std::move(request), +[](Update& update, const CharacterGearCraftResponse& reply) {
            // Crafting leaves the character's state alone, so there is nothing to apply but the
            // event. A character "Hero" and an item "Vest" are reported as "hero_vest".
            update.Root.GetBinding<ItemActionDi2Analytics>()->SendCraftGearEvent(
                ToLower(update.Name() + "_" + update.NameOf(reply.GearItemUid)), update.Change.Deltas);
        });
}

Task<CharacterChange> CharacterService::Equip(Character character, int slotIndex) {
    const auto item = character.GetGearSlotItem(slotIndex);
    // The item has to be in stock already; this command doesn't craft it. A slot that gives no
    // item passes on to the checks below.
    if (item && _resources->GetResourceAmount(OrEmpty(item->Uid)) < 1)
        return Refuse(LocalizationUtil::Localize("IDS_SHOP_PURCHASE_POP_FAIL_RESOURCE_DESC"));
    // A filled slot is found first, so that no credits are asked for it.
    if (character.IsGearEquipped(slotIndex) || !CanPay(character.GetEquipSoftCashCost(slotIndex)))
        return Refuse();

    auto request = RequestFor<CharacterGearEquipRequest>(character);
    request.GearSlotIndex = slotIndex;
    return Send(
        std::move(request), +[](Update& update, const CharacterGearEquipResponse& reply) {
            update.FillSlot(reply.GearSlotIndex, reply.GearItemUid);
        });
}

Task<CharacterChange> CharacterService::EquipAll(Character character) {
    std::int64_t cost = 0;
    // The call fills in the cost by reference, so the price can be checked only after it.
    if (!character.ReadyForEquipAll(*_resources, cost))
        return Refuse(LocalizationUtil::Localize("IDS_MGMT_EQUIPALL_NULL_BTN"));
    if (!CanPay(cost)) return Refuse();

    return Send(
        RequestFor<CharacterGearEquipAllRequest>(character),
        +[](Update& update, const CharacterGearEquipAllResponse& reply) {
            for (const auto& [slot, itemUid] : reply.GearItemUid)
                update.FillSlot(slot, itemUid);
        });
}

// No price is checked here, only whether the character is ready.
Task<CharacterChange> CharacterService::GoUpGearTier(Character character) {
    if (!character.IsReadyForNextGearTier())
        return RefuseAsFault("Character Management: Character isn't ready to go up a gear tier.");

    return Send(
        RequestFor<CharacterGearTierUpRequest>(character),
        +[](Update& update, const CharacterGearTierUpResponse& reply) {
            const int tier = update.State().GearTier = reply.NewCharacterGearTier;
            // The new tier starts with empty slots. This comes before Track, so that its snapshot
            // shows the tier and the emptied slots together.
            update.State().GearItemsEquipped.assign(update.State().GearItemsEquipped.size(), false);
            update.Track([&](auto& analytics, const auto& before, const auto& after) {
                analytics.SendGearTierUpEvent(before, after, tier);
            });
            update.Root.GetBinding<GameInteractionDi2Analytics>()->SendTierUpClickedEvent(
                ToLower(fmt::format("{}_T_{}", update.Name(), tier)));
        });
}

// Goes up by one level. The ability, its next level, the character's level, the shards and the
// price are checked in this order, and the first that fails decides the answer.
Task<CharacterChange> CharacterService::UpgradeAbility(Character character, AbilityType type,
                                                       std::string_view partnerUid) {
    const std::string& name = character.Data()->FriendlyName();
    const auto [ability, level] = FindAbility(character, type, partnerUid);
    if (!ability)
        return RefuseAsFault(
            fmt::format("AbilityData for character {} of type {} does not exist.", name, EnumName(type)));
    // There is no data beyond the highest level: with 7 levels, an ability at 7 asks for 8 and is
    // refused here.
    if (!IsAbilityLevelDataExists(*ability, level + 1)) return Refuse();

    const auto config = _root->GetBinding<IDatabaseService>()->GetConfig<AbilityLevelCostConfig>();
    // The price is that of the level to be reached: going from 3 to 4 takes the entry for 4.
    const AbilityLevelCost& cost = GetAbilityLevelCost(*config, type, level + 1);
    // With a requirement of 25, a character at 24 is refused and told 25, while one at 25 passes.
    if (character.Level() < cost.LevelRequirement) {
        return Refuse(
            LocalizationUtil::SetLocalizationVariable(LocalizationUtil::Localize("IDS_REQ_CHARLVL_DESC$"),
                                                      "CharLvl", std::to_string(cost.LevelRequirement)));
    }
    const auto shards = _resources->TryGetCharacterShards(character.Uid());
    if (!shards) return RefuseAsFault(fmt::format("character {} does not have shards.", name));
    // Paid in credits, an element and the character's shards, so CanPay isn't enough. One call
    // checks all three together.
    AmountsByUid costs;
    costs.Set(CreditsUid, cost.CreditCost);
    costs.Set(cost.ElementType.Uid, cost.ElementCost);
    costs.Set(*shards->first->Uid, cost.CharacterShardCost);
    if (!_upsells->CheckHasEnough(costs, ClientContext::Roster)) return Refuse();

    auto request = RequestFor<CharacterAbilityUpgradeRequest>(character);
    request.AbilityType = type;
    if (type == AbilityType::Synergy) request.CharacterSynergyId = partnerUid;
    return Send(
        std::move(request), +[](Update& update, const CharacterAbilityUpgradeResponse& reply) {
            const int reached = reply.NewAbilityLevel;
            // Levels of synergies are kept by partner, so the reply has to name one.
            if (reply.AbilityType == AbilityType::Synergy && reply.CharacterSynergyId)
                update.State().CharacterSynergyAbilityLevels.Set(*reply.CharacterSynergyId, reached);
            // What follows is for the two types that have a level field and an event of their own.
            if (reply.AbilityType != AbilityType::PowerMove && reply.AbilityType != AbilityType::Passive)
                return;
            const bool isPassive = reply.AbilityType == AbilityType::Passive;
            (isPassive ? update.State().PassiveAbilityLevel : update.State().PowerMoveAbilityLevel) = reached;
            // Both events take the same arguments, so a pointer to the method is enough to choose
            // between them.
            const auto report = isPassive ? &CharacterDi2Analytics::SendUpgradeCharacterPassiveUpEvent
                                          : &CharacterDi2Analytics::SendUpgradeCharacterPowerUpEvent;
            update.Track([&](auto& analytics, const auto& before, const auto& after) {
                (analytics.*report)(before, after, reached, update.Change.Deltas, ToLower(update.Name()));
            });
        });
}

}  // namespace Havrel

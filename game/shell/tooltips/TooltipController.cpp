/*
 * Opens tooltips through the root's navigation and fills them once they have loaded. The Show
 * methods choose the view and wrap their data in a fill function, and Open makes room, asks for
 * the view and runs that function when it arrives. Character cards go through OpenCard first, and
 * most items are gathered into an ItemSheet for ShowSheet. Because loading takes time, what a fill
 * needs is captured by value, and _closings tells the cards and stats of fighters whether they
 * were closed meanwhile. Arrow and stats buttons start a new Show routine from within the filled
 * view.
 */
#include "game/shell/tooltips/TooltipController.h"

#include <fmt/core.h>

#include "data/AbilityData.h"
#include "data/BattleItemResource.h"
#include "data/CharacterConfig.h"
#include "data/CharacterData.h"
#include "data/CharacterShardResource.h"
#include "data/GroupBonusData.h"
#include "data/SpriteDataRef.h"
#include "data/characters/CharacterLimits.h"
#include "data/database/UidOf.h"
#include "data/logging/HvLogger.h"
#include "game/shell/tooltips/characters/RaidBossTooltipView.h"
#include "game/shell/tooltips/characters/SecondaryStatsView.h"
#include "game/shell/tooltips/group-bonuses/GroupBonusTooltipView.h"
#include "game/shell/tooltips/items/ItemKinds.h"
#include "game/shell/tooltips/items/ItemTooltipView.h"
#include "game/ui/navigation/NavigationManager.h"
#include "models/battle/characters/IBattleCharacterModel.h"
#include "models/characters/CharacterDataWrapper.h"
#include "models/resources/ArmoryModel.h"
#include "models/resources/ResourceModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

namespace {

using Brannoc::NavigationManager;

Ref<NavigationManager> Navigation() { return RootServices::TryGet<NavigationManager>(); }

template <class TView>
bool IsOnTop() {
    const NavigationView* const top = Navigation() ? Navigation()->Model().CurrentView().Get() : nullptr;
    // Compares the exact type. A raid boss card is a CharacterTooltipView as well, but doesn't
    // count as one here, which is why callers ask for both.
    return top && typeid(*top) == typeid(TView);
}

/// Does nothing when another tap has closed it already.
template <class TView>
void Remove() {
    Navigation()->RemoveViewIfLoaded(ViewType::Of<TView>());
}

/// For one that has come too late. What was asked for since will lie above it, and stays.
template <class TView>
void Withdraw() {
    const auto& queue = Navigation()->Model().NavigationQueue;  // the opening is still the first in it
    // A queue of 1 holds just this opening, so the view can be removed in the usual way. With 2 or
    // more, something else is to follow, and the view is discarded without touching that.
    if (queue.size() <= 1) return Remove<TView>();
    Navigation()->DiscardView<TView>();
}

template <class TView>
constexpr std::string_view MissingMessage =
    std::same_as<TView, ItemTooltipView>         ? "Null Item Tooltip View"
    : std::same_as<TView, SecondaryStatsView>    ? "Null Secondary Stats View"
    : std::same_as<TView, GroupBonusTooltipView> ? "Null Group Bonus Tooltip View"
    : std::same_as<TView, RaidBossTooltipView>   ? "Null Raid Boss Tooltip View"
                                                 : "Null Character Tooltip View";

/// The entry that lies so many steps from the one that is shown, going round.
template <class List, class Projection = std::identity>
const auto& Neighbour(const List& list, const auto& shown, int step, Projection projection = {}) {
    const auto found = std::ranges::find(list, shown, projection);
    // An entry that isn't in the list counts as lying just before the first, so a step of 1 leads
    // to the first.
    const auto index = found == list.end() ? -1 : found - list.begin();
    // Twice the size is added because the remainder of a negative number would be negative. In a
    // list of 3, a step of -1 from index 0 gives (6 + 0 - 1) % 3 = 2, the last entry. The list
    // must not be empty, and has to outlive the reference that is returned.
    return list[static_cast<std::size_t>((2 * std::ssize(list) + index + step) % std::ssize(list))];
}

}  // namespace

TooltipController::TooltipController(Ref<const IDatabaseService> database)
    : _dbService(std::move(database)), _itemTooltipAssets(MakeItemTooltipAssets()) {}

// Waits until the view is open, but the filling is done by the promise's callback and not after
// the wait. Nothing is opened while a screen is being opened by the game's own navigation.
template <class TView>
Routine TooltipController::Open(std::function<void(TView&)> fill) {
    // It would end a screen that is on its way, if its last one has come to lie below that.
    if (const auto game = RootServices::TryGet<Havrel::NavigationManager>(); game && game->Opener) co_return;
    // Holds for character, raid boss and item views, which take the place of a card. Stats and
    // group bonuses may lie above it, so that closing them leads back to it.
    constexpr bool ReplacesCard =
        std::derived_from<TView, CharacterTooltipView> || std::same_as<TView, ItemTooltipView>;
    // A view of the wanted type is left on top, so stepping from one ordinary fighter to the next
    // keeps the card. From a boss to an ordinary fighter the types differ, and the boss card is
    // backed out first.
    if (ReplacesCard && !IsOnTop<TView>() &&
        (IsOnTop<CharacterTooltipView>() || IsOnTop<RaidBossTooltipView>()))
        Navigation()->BackOutView();

    // The player has gone on to a screen that hides the last one. To go back to it would end that screen.
    const Ref<NavigationView> last = Navigation()->Model().GetView(ViewType::Of<TView>());
    if (last && !last->IsActive()) Navigation()->DiscardView<TView>();

    // Not by this routine, which ends with what was pressed: the view would stay, empty and in the way.
    const ViewPromise<TView> opened = Navigation()->GoToView<TView>();
    opened->AddFulfilled({this, [fill = std::move(fill)](const Ref<NavigationView>& shown) {
                              const Ref<TView> view = shown.As<TView>();
                              if (!view) return;
                              // Handlers from an earlier showing are dropped first. During the
                              // filling, Close has to withdraw a view whose opening is still in
                              // the queue, since a fill may find that it has come too late.
                              view->Close.Clear();
                              view->Close += [] { Withdraw<TView>(); };
                              // Otherwise a view that is filled again would answer one press
                              // several times, once for each earlier showing.
                              view->ArrowPressed.Clear();
                              fill(*view);
                              // From here on the opening is over, and Close is what the player
                              // presses, so it just removes the view.
                              view->Close.Clear();
                              view->Close += [] { Remove<TView>(); };
                          }});
    while (!opened->IsDone())
        co_yield opened->Progress();
    // An opening that has ended without a view is an error, and the message tells which view was
    // missing.
    if (!opened.View()) throw InvalidOperationException(std::string(MissingMessage<TView>));
}

// One filling function serves both kinds of card, as the boss card derives from the other. The
// count of closings is taken when the card is asked for: if it was 4 then and is 5 at the filling,
// the card is closed before the fighter is touched.
template <class Fill>
Routine TooltipController::OpenCard(bool isRaidBoss, Fill fill) {
    const auto show = [this, fill, closings = _closings](CharacterTooltipView& view) {
        if (closings != _closings) return view.Close();
        // Open clears the handlers common to its views, but doesn't know of this one, which
        // belongs to the cards.
        view.StatsPressed.Clear();
        fill(view);
        const auto* const boss = dynamic_cast<RaidBossTooltipView*>(&view);
        // Done after the filling, so that the tier is applied to a card that already shows its
        // boss.
        if (boss && CurrentRaidBossTier != GameConstants::RaidBossesInvalidTier)
            boss->ShowTier(CurrentRaidBossTier);
    };
    return isRaidBoss ? Open<RaidBossTooltipView>(show) : Open<CharacterTooltipView>(show);
}

Routine TooltipController::ShowCharacterTooltip(Character characterModel) {
    if (!characterModel) co_return;
    co_yield OpenCard(
        characterModel->Data()->IsRaidBoss(), [this, characterModel](CharacterTooltipView& view) {
            // A handler can't wait for a routine, so the stats are started as one of their own,
            // above the card.
            view.StatsPressed += {this, [this, characterModel] {
                                      RuntimeHook::StartCoroutine(ShowCharacterStats(characterModel));
                                  }};
            view.Show(*characterModel, *_dbService);
        });
}

Routine TooltipController::ShowCharacterTooltipMaxStats(std::string characterUid) {
    const auto record = _dbService->Get<CharacterData>(characterUid);
    // An unknown uid goes on as a null character, for which the routine ends without opening a
    // view.
    if (!record) return ShowCharacterTooltip(Character());
    const auto data = std::make_shared<CharacterDataWrapper>(record, *_dbService);
    // The highest level is the number of level entries: an ability with 5 of them gets level 5,
    // and a missing ability gets 0.
    const auto levels = [](const auto& ability) {
        return ability ? static_cast<int>(ability->LevelDatas.size()) : 0;
    };
    // Tiers count from 0, so a character with 6 gear sets is shown at tier 5, the last one.
    const CharacterStrength strength{.Level = MaxLevel(*_dbService->GetConfig<CharacterConfig>()),
                                     .PowerMoveAbilityLevel = levels(data->PowerMoveAbility()),
                                     .PassiveAbilityLevel = levels(data->PassiveAbility()),
                                     .GearTier = static_cast<int>(record->GearSets.size()) - 1};
    return ShowCharacterTooltip(std::make_shared<RosterCharacterModel>(data, strength, 1, _dbService));
}

Routine TooltipController::ShowCharacterTooltip(Fighter characterModel, std::vector<Fighter> teamList) {
    if (!characterModel) co_return;
    co_yield OpenCard(
        characterModel->Data()->IsRaidBoss(), [this, characterModel, teamList](CharacterTooltipView& view) {
            const auto bonus = characterModel->GroupBonus();
            // Bonuses are matched by uid and not by object. The fighter himself is counted if he
            // is in the list: where 3 of 4 members carry his bonus, the card gets 3. Without a
            // bonus of his own it gets 0.
            const auto sharesBonus = [&](Fighter member) {
                return bonus && member->HasGroupBonus() && member->GroupBonus()->Uid == bonus->Uid;
            };
            view.StatsPressed += {this, [this, characterModel] {
                                      RuntimeHook::StartCoroutine(ShowCharacterStats(characterModel));
                                  }};
            // The whole list is handed on with the neighbour, so the arrows go on working on the
            // next card.
            view.ArrowPressed += {this, [this, characterModel, teamList](int step) {
                                      RuntimeHook::StartCoroutine(ShowCharacterTooltip(
                                          Neighbour(teamList, characterModel, step), teamList));
                                  }};
            view.Show(*characterModel, *_dbService, teamList.size() > 1,
                      static_cast<int>(std::ranges::count_if(teamList, sharesBonus)));
        });
}

void TooltipController::CloseCharacterTooltip() {
    // Raised even when no card is on top, because one may still be loading, and its filling
    // compares this number.
    ++_closings;
    // Below its own stats, too: its buttons would reach into a battle that is over.
    const bool hasStatsOnTop = IsOnTop<SecondaryStatsView>();
    // With the stats on top, the card below is looked for by whether it is loaded. Under another
    // view it is left where it is.
    if (IsOnTop<CharacterTooltipView>() ||
        (hasStatsOnTop && Navigation()->Model().IsViewLoaded<CharacterTooltipView>())) {
        Remove<CharacterTooltipView>();
    } else if (IsOnTop<RaidBossTooltipView>() ||
               (hasStatsOnTop && Navigation()->Model().IsViewLoaded<RaidBossTooltipView>())) {
        Remove<RaidBossTooltipView>();
    }
}

Routine TooltipController::ShowCharacterStats(Character characterModel) {
    if (!characterModel) co_return;
    co_yield Open<SecondaryStatsView>(
        [this, characterModel](auto& view) { view.Show(*characterModel, *_dbService); });
}

Routine TooltipController::ShowCharacterStats(Fighter characterModel) {
    if (!characterModel) co_return;
    // Fighters may be gone after a closing, so these stats check the count as the cards do. The
    // overload for a Character does without it.
    co_yield Open<SecondaryStatsView>([this, characterModel, closings = _closings](auto& view) {
        closings == _closings ? view.Show(*characterModel, *_dbService) : view.Close();
    });
}

// Without an asset for the item, the sheet holds the resource alone, and the callers fill in what
// they know. The braces follow the order of the sheet's fields: resource, name, icon, usage.
ItemSheet TooltipController::SheetOf(TooltipItem item, Resource resource) const {
    const ItemTooltipAsset* const asset = _itemTooltipAssets->GetItemTooltipAsset(item);
    if (!asset) return {std::move(resource)};
    return {std::move(resource), "loc:" + asset->ItemNameLoc, SpriteBundledRef(asset->ItemIcon).LoadSync(),
            UsageText(asset->UsagelLocList)};
}

Routine TooltipController::ShowSheet(ItemSheet sheet) {
    // The sheet is moved into the function, as the filling happens after this method has returned.
    return Open<ItemTooltipView>(
        [this, sheet = std::move(sheet)](auto& view) { view.ShowBasicItem(sheet, *_dbService); });
}

Routine TooltipController::ShowItemTooltip(Resource resourceData) {
    // The resource must not be null here, as its type decides which tooltip is shown.
    const ResourceData& resource = *resourceData;
    const auto item = TooltipItemOf(resource);
    if (!item) {
        HvLogger::LogError(fmt::format("Unsupported ResourceData {}", ShortTypeName(typeid(resource))));
        // The caller gets an empty routine, not one that ends at once.
        return nullptr;
    }
    if (const auto battleItem = RecordCast<BattleItemResource>(resourceData)) {
        const auto owned = RootServices::TryGet<ArmoryModel>()->GetBattleItem(UidOf(resource));
        // An item the player doesn't own is shown through a model made for the occasion, with an
        // amount of 0.
        return ShowBattleItemTooltip(owned ? owned
                                           : std::make_shared<BattleItemModel>(battleItem, 0, 0, _dbService));
    }

    const std::int64_t owned = RootServices::TryGet<ResourceModel>()->GetResourceAmount(UidOf(resource));
    const auto* const shards = RecordCast<CharacterShardResource>(&resource);
    ItemSheet sheet = SheetOf(*item, resourceData);
    // Shards take their name and icon from the character they belong to, and just the usage from
    // the asset. If that character isn't found, they are shown like other items.
    if (const auto character = shards ? GetData<CharacterData>(shards->Character, *_dbService) : nullptr)
        return ShowSheet({resourceData, ShardsName(character->NameKey),
                          SpriteBundledRef(character->CharacterShardSprite).LoadSync(), sheet.Usage, owned});
    if (item != TooltipItem::PlayerProfileTitle && item != TooltipItem::PlayerProfilePortrait)
        return ShowBasicItemTooltip(*item, resourceData, owned);
    // Titles and portraits get no amount. Their own icon wins if it loads, and otherwise the
    // asset's stays.
    if (const auto icon = SpriteBundledRef(resource.IconSprite).LoadSync()) sheet.Icon = icon;
    if (item == TooltipItem::PlayerProfileTitle)
        sheet.Usage = UsageText(std::array{resource.LocalizationKey.value_or("")});
    return ShowSheet(std::move(sheet));
}

Routine TooltipController::ShowBasicItemTooltip(TooltipItem item, Resource resourceData) {
    return ShowSheet(SheetOf(item, std::move(resourceData)));
}

Routine TooltipController::ShowBasicItemTooltip(TooltipItem item, Resource resourceData,
                                                std::int64_t amountOwned) {
    // The resource is copied into the sheet and not moved, because its name and icon are read
    // below. They replace the asset's where the resource has them.
    ItemSheet sheet = SheetOf(item, resourceData);
    if (resourceData && resourceData->LocalizationKey) sheet.Name = "loc:" + *resourceData->LocalizationKey;
    if (const auto icon = resourceData ? SpriteBundledRef(resourceData->IconSprite).LoadSync() : nullptr)
        sheet.Icon = icon;
    // Zero is an amount and is set, while a negative one, such as -1, leaves the sheet's amount as
    // it was.
    if (amountOwned >= 0) sheet.Owned = amountOwned;
    return ShowSheet(std::move(sheet));
}

Routine TooltipController::ShowBasicItemTooltip(TooltipItem item, Resource resourceData,
                                                std::shared_ptr<const Sprite> sprite,
                                                std::int64_t amountOwned) {
    ItemSheet sheet = SheetOf(item, std::move(resourceData));
    // The given sprite replaces the asset's icon even when it is null. The name stays the asset's,
    // unlike in the overload above.
    sheet.Icon = std::move(sprite);
    if (amountOwned >= 0) sheet.Owned = amountOwned;
    return ShowSheet(std::move(sheet));
}

Routine TooltipController::ShowHardcashItemTooltip(TooltipItem item, Resource resourceData) {
    return ShowBasicItemTooltip(item, std::move(resourceData));
}

Routine TooltipController::ShowBattleItemTooltip(std::shared_ptr<BattleItemModel> battleItemModel) {
    return Open<ItemTooltipView>(
        [item = std::move(battleItemModel)](auto& view) { view.ShowBattleItem(*item, item->AmountOwned()); });
}

Routine TooltipController::ShowBattleItemTooltip(BattleItemBattleViewPayload battleItemPayload) {
    return Open<ItemTooltipView>([item = std::move(battleItemPayload)](auto& view) {
        // In battle, what is left of the item is shown in place of what is owned.
        view.ShowBattleItem(*item.BattleItemModel, item.AmountLeft);
    });
}

Routine TooltipController::ShowGroupBonusTooltip(Character characterModel, int count,
                                                 std::vector<std::pair<Character, int>> groupBonusesMap) {
    if (!characterModel) co_return;
    co_yield Open<GroupBonusTooltipView>([=, this](auto& view) {
        view.ArrowPressed +=
            {this, [=, this](int step) {
                 // Entries are found by the first of each pair, and the second is the count that
                 // goes with it. The arguments are taken by value, so they survive the clearing of
                 // this handler when the next bonus is filled in.
                 const auto& next =
                     Neighbour(groupBonusesMap, characterModel, step, &std::pair<Character, int>::first);
                 RuntimeHook::StartCoroutine(ShowGroupBonusTooltip(next.first, next.second, groupBonusesMap));
             }};
        view.SetArrowsActiveState(groupBonusesMap.size() > 1);
        view.SetupForCharacterGroupBonus(*characterModel, count, *RootServices::TryGet<RosterModel>());
    });
}

Routine TooltipController::ShowGroupBonusTooltip(
    GroupBonus groupBonus, int nbOwned, std::shared_ptr<const TeamState> teamState,
    std::vector<std::pair<GroupBonus, std::vector<Character>>> groupBonusMap) {
    if (!groupBonus || !teamState) co_return;
    co_yield Open<GroupBonusTooltipView>([=, this](auto& view) {
        view.ArrowPressed +=
            {this, [=, this](int step) {
                 const auto& next = Neighbour(groupBonusMap, groupBonus, step,
                                              [](const auto& entry) { return entry.first; });
                 // The number owned is the size of the entry's list, so a bonus with 3 characters
                 // is shown with 3. The team state is the same for all entries.
                 RuntimeHook::StartCoroutine(ShowGroupBonusTooltip(
                     next.first, static_cast<int>(next.second.size()), teamState, groupBonusMap));
             }};
        view.SetArrowsActiveState(groupBonusMap.size() > 1);
        view.SetupForGroupBonus(*groupBonus, nbOwned, *teamState, *_dbService,
                                *RootServices::TryGet<RosterModel>());
    });
}

Routine TooltipController::ShowMultipleRewardTooltip(std::vector<RewardObject> rewardsToShow,
                                                     Ref<RectTransform> sourceTransform,
                                                     TooltipDirection direction) {
    return Open<ItemTooltipView>([=, this](auto& view) {
        // Tested at the filling and not at the call, because the widget the tooltip points at may
        // have gone while the view was loading.
        sourceTransform ? view.ShowMultipleRewards(rewardsToShow, *_dbService, *sourceTransform, direction)
                        : view.CloseTooltip();
    });
}

Routine TooltipController::ShowBattlePassReward(RewardObject rewardToShow, Ref<RectTransform> sourceTransform,
                                                ItemTooltipBattlePassInfo tooltipBattlePassInfo,
                                                TooltipDirection direction) {
    return Open<ItemTooltipView>([=, this](auto& view) {
        // There is nothing to place the tooltip at without its source, so the view is closed
        // unfilled.
        if (!sourceTransform) return view.CloseTooltip();
        view.ShowBattlePassReward(rewardToShow, *_dbService, *sourceTransform, tooltipBattlePassInfo,
                                  *_itemTooltipAssets, direction);
    });
}

void TooltipController::CloseItemTooltips() {
    // An item tooltip that lies below another view stays, and _closings isn't touched, as it
    // guards fighters alone.
    if (IsOnTop<ItemTooltipView>()) Remove<ItemTooltipView>();
}

}  // namespace Havrel

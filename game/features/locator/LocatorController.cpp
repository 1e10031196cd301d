/*
 * Looks up where one resource can be got and offers a button for each place. LoadContext sets up
 * the view and the bars, then starts FetchInfo, which goes through the configured panel types and
 * adds panels for what LocatorSearch and the shop find. The panels' buttons lead back to the
 * handlers here, which start missions, spend energy or gems, buy offers or open other screens.
 * Where the player stays or comes back, Redraw refreshes header and panels without a new search.
 * _autoWinMission ties an auto-win's result to the panel it belongs to.
 */
#include "game/features/locator/LocatorController.h"

#include <fmt/format.h>

#include "core/errors/EnumName.h"
#include "data/BattleItemResource.h"
#include "data/GearItemRarityData.h"
#include "data/GearItemResource.h"
#include "data/LivingWorldConfig.h"
#include "data/LocatorConfig.h"
#include "data/MissionData.h"
#include "data/StrongholdShardResource.h"
#include "data/TechItemResource.h"
#include "data/logging/HvLogger.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/features/campaign/LivingWorldService.h"
#include "game/features/locator/LocatorView.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/services/economy/shop/ShopService.h"
#include "game/services/economy/upsell/UpsellService.h"
#include "game/ui/navigation/GoToAndRegisterView.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/navigation/commands/ControllerCommandsModel.h"
#include "game/ui/navigation/commands/LivingWorldControllerCommand.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "models/campaign/LivingWorldLocationModel.h"
#include "models/campaign/LivingWorldMissionModel.h"
#include "models/events/EventsModel.h"
#include "models/resources/ComponentEquippableItemModel.h"
#include "models/resources/MainEquippableItemModel.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/tasks/Forget.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

constexpr std::string_view CampaignEnergy = PseudoEnumConverter::GetUid(PseudoEnums::Energy::Energy_Campaign);
constexpr std::string_view NeutralFaction = PseudoEnumConverter::GetUid(PseudoEnums::Faction::Neutral);

/// The first place in the recipe, from the top down, that takes the component.
const ComponentEquippableItemModel* FindComponent(const EquippableItemModel& item, std::string_view uid) {
    // Goes depth first: a component's own recipe is searched before the next component is looked
    // at. If the first component contains the uid further down and the second one is the uid
    // itself, the nested one is returned.
    for (const auto& component : item.GetComponents()) {
        if (component->Uid() == uid) return component.get();
        if (const auto* const below = FindComponent(*component, uid)) return below;
    }
    return nullptr;
}

/// False, and logged, when it throws.
bool Attempt(const auto& search) {
    // Keeps one failing search from ending FetchInfo: its exception counts as nothing found, and
    // the next panel type still gets its turn.
    try {
        return search();
    } catch (const std::exception&) {
        HvLogger::LogException(std::current_exception());
        return false;
    }
}

}  // namespace

Routine LocatorController::LoadContext() {
    co_yield GoToAndRegisterView<LocatorView>(this);
    // Set before anything else here, because UpdateHeader, FetchInfo and the button handlers all
    // go through _view.
    _view = GetBinding<LocatorView>();
    const auto topBar = GetBinding<ITopBar>();
    topBar->SetTopBarResources(TopBarResourceEnum::CampaignEnergy, TopBarResourceEnum::Coins,
                               TopBarResourceEnum::Gems);
    topBar->ShowBar();
    const auto bottomBar = GetBinding<IBottomBar>();
    bottomBar->SetBottomBarState(
        {.Layout = ButtonLayout::CloseButton, .BackAction = Bind<&LocatorController::Leave>(this)});
    bottomBar->ShowBar();
    _view->BackOut += {this, [bottomBar] { bottomBar->OnBackTapped(); }};

    // UpdateHeader, the searches and ItemUid dereference _query.Resource without a check, so they
    // run only when there is one.
    if (_query.Resource) {
        UpdateHeader();
        // Started on its own and not yielded, so loading does not wait for the search and panels
        // appear while the screen is already up.
        RuntimeHook::StartCoroutine(FetchInfo());
    } else {
        HvLogger::LogWarning("The locator was opened without an item.");
        _view->ShowEmptyLocator();
    }
    co_yield Context::LoadContext();
}

void LocatorController::OnContextDispose() {
    // Brings back the scene that OnBattleButtonPressed hid. If no battle was started from here,
    // the scene is left alone.
    if (_hasHiddenScene) Activate(_query.CharacterScene);
}

void LocatorController::Leave() { GetBinding<IHomeNavigationController>()->Leave(HomeScreen::Locator); }

const std::string& LocatorController::ItemUid() const { return OrEmpty(_query.Resource->Uid); }

// Chooses the header by the class of the record. Redraw calls it too, which is how the owned
// amounts, read afresh from ResourceModel, stay current.
void LocatorController::UpdateHeader() {
    if (RecordCast<BattleItemResource>(_query.Resource))
        return _view->SetupSupportBattleItem(*_query.Resource);
    if (RecordCast<GearItemResource>(_query.Resource)) return ShowGearHeader();
    // Both get the live amount but no rarity, and 0 as the amount required.
    if (RecordCast<TechItemResource>(_query.Resource) || RecordCast<StrongholdShardResource>(_query.Resource))
        return _view->SetupGearProgress(*_query.Resource, nullptr,
                                        GetBinding<ResourceModel>()->GetResourceAmount(ItemUid()), 0);
    HvLogger::LogWarning("Unsupported locator resource type:Shard");
}

void LocatorController::ShowGearHeader() {
    // The header is left as it is unless the query names both a character and a main gear item.
    if (!_query.Character || !_query.MainGearItem) return;
    const auto resources = GetBinding<ResourceModel>();
    // The main item itself is needed once. For a component the recipe decides: if its entry there
    // says 5, required becomes 5; if the recipe does not contain it, a warning is logged and
    // required becomes 0.
    int required = 1;
    if (_query.MainGearItem->Uid != ItemUid()) {
        const auto main =
            resources->GetMainEquipableItemModel(EquipmentKind::Gear, OrEmpty(_query.MainGearItem->Uid));
        const auto* const component = main ? FindComponent(*main, ItemUid()) : nullptr;
        if (!component)
            HvLogger::LogWarning(
                fmt::format("{} is no component of {}.", ItemUid(), OrEmpty(_query.MainGearItem->Uid)));
        required = component ? component->ComponentAmount() : 0;
    }
    // Needs no null check, because UpdateHeader calls this only after the same cast has succeeded.
    const auto gear = RecordCast<GearItemResource>(_query.Resource);
    const auto rarity = GetData<GearItemRarityData>(gear->Rarity, *GetBinding<IDatabaseService>());
    _view->SetupGearProgress(*gear, rarity.get(), resources->GetResourceAmount(ItemUid()), required);
}

// Runs after an auto-win, a refresh of wins or a purchase, and when a screen opened through WayTo
// is left.
void LocatorController::Redraw() {
    UpdateHeader();
    _view->RefreshPanels();
}

// ---- The search

Routine LocatorController::FetchInfo() {
    _view->SetSpinnerVisibility(true);
    // Comes first, so that the mission searches below read the updated state. The comma makes the
    // void call yield true, as Attempt has to return a bool. The result is ignored: if the update
    // throws, the search goes on with the state there is.
    Attempt([&] { return LocatorSearch::UpdateLivingWorldNodes(*this), true; });
    bool isAnyLocationFound = false;
    const auto config = GetBinding<IDatabaseService>()->GetConfig<LocatorConfig>();
    for (const LocatorPanelType type : config->LocatorPanelOrder) {
        // Spreads the work over frames, one panel type in each, so that the spinner can move and
        // the screen does not freeze for the whole search.
        co_yield NextFrame;
        // Unlike ||, the |= runs its right side even when something was found before, so each type
        // gets to add its panels.
        isAnyLocationFound |= Attempt([&] { return AddPanels(type); });
    }
    _view->SetSpinnerVisibility(false);
    if (!isAnyLocationFound) _view->ShowEmptyLocator();
}

bool LocatorController::AddPanels(LocatorPanelType type) {
    using enum LocatorPanelType;
    switch (type) {
        case CampaignMissions:
            return AddCampaignMissionsPanels();
        case ChoiceMissions:
            return AddChoiceMissionsPanels();
        case Quests:
            return AddQuestsPanels();
        case ShopOffers:
            return AddShopOffersPanels();
        case ShopBundles:
            return AddShopBundlesPanels();
        case CharacterEvents:
            return AddEventPanels(LocatorSearch::FetchCharacterEvents(*this, ItemUid()),
                                  HomeScreen::ThematicEvent);
        case MilestoneEvents:
            return AddEventPanels(LocatorSearch::FetchMilestoneEvents(*this, ItemUid()),
                                  HomeScreen::EventHub);
        case BattlePass:
            return AddBattlePassPanel();
        case ChallengeEvents:
            return false;
        default:
            // A type that is not known here counts as nothing found, so a new value in the config
            // does not stop the search.
            HvLogger::LogWarning(fmt::format("Locator Panel Type {} not handled.", EnumName(type)));
            return false;
    }
}

bool LocatorController::AddCampaignMissionsPanels() {
    const LocatorPanelCampaignMission::Actions actions{
        .AutoWin = Bind<&LocatorController::OnAutoWinPressed>(this),
        .RefreshWins = Bind<&LocatorController::OnRefreshWinsPressed>(this),
        .Battle = Bind<&LocatorController::OnBattleButtonPressed>(this)};
    // Not const, because the missions are moved into their panels. Moving the elements leaves the
    // vector's size alone, so empty() still tells whether there were any.
    auto missions = LocatorSearch::FetchCampaignNodes(*this, ItemUid());
    for (LocatedMission& mission : missions)
        _view->CampaignMissionPanels.Get().Initialize(std::move(mission), actions);
    return !missions.empty();
}

bool LocatorController::AddChoiceMissionsPanels() {
    const auto nodes = LocatorSearch::FetchChoiceMissions(*this, ItemUid());
    // The handler captures node by value, because it is pressed long after the local list is gone.
    for (const auto& node : nodes)
        _view->ChoiceMissionPanels.Get().Initialize(
            *node, {this, [this, node] { OnChoiceMissionGoPressed(*node); }});
    return !nodes.empty();
}

bool LocatorController::AddQuestsPanels() {
    const auto types = LocatorSearch::FetchQuestsInfo(*this, ItemUid());
    for (const QuestType type : types)
        _view->LinkPanels.Get().ShowQuests(type, WayTo({.Screen = HomeScreen::Quests, .QuestTab = type}));
    return !types.empty();
}

bool LocatorController::AddShopOffersPanels() {
    const auto offers = GetBinding<ShopService>()->FetchResourceOffers(ItemUid());
    for (const auto& offer : offers)
        AddOfferPanel(offer, std::nullopt);
    return !offers.empty();
}

bool LocatorController::AddShopBundlesPanels() {
    const auto bundles = LocatorSearch::FetchShopBundleInfo(*this, ItemUid());
    for (const auto& bundle : bundles) {
        // The tracking id leads to the shop event whose times the panel shows. A bundle without
        // such an event gets no schedule, like an ordinary offer.
        const auto event = GetBinding<EventsModel>()->GetShopEvent(bundle->DirectoryInfo().EventTrackingId);
        AddOfferPanel(bundle, event ? std::optional(LocatorCountdown::ScheduleOf(event->Event()->Actual))
                                    : std::nullopt);
    }
    return !bundles.empty();
}

void LocatorController::AddOfferPanel(std::shared_ptr<BaseSaleModel> offer,
                                      const std::optional<TimerData>& schedule) {
    // Both handlers hold the shared_ptr by value, so the offer outlives the search result it came
    // from. A press calls ConfirmPurchase and hands it buy; the purchase itself is a task that
    // nobody awaits, hence Forget.
    const Handler<> buy{this, [this, offer] { Forget(BuyOffer(offer)); }};
    _view->ShopOfferPanels.Get().Initialize(
        offer, ItemUid(), schedule,
        {this, [this, offer, buy] { GetBinding<ShopService>()->ConfirmPurchase(offer, buy); }});
}

bool LocatorController::AddEventPanels(std::span<const std::shared_ptr<HubEventModel>> events,
                                       HomeScreen screen) {
    // One gate for both kinds of events: with the feature off, events that the caller has already
    // fetched are dropped and count as not found.
    if (!CheckFeature(*this, PseudoEnums::Feature::EventHub)) return false;
    for (const auto& event : events)
        _view->LinkPanels.Get().ShowEvent(*event, WayTo({.Screen = screen}));
    return !events.empty();
}

bool LocatorController::AddBattlePassPanel() {
    if (!LocatorSearch::FetchBattlePass(*this, ItemUid())) return false;
    _view->LinkPanels.Get().ShowBattlePass(WayTo({.Screen = HomeScreen::BattlePass}));
    return true;
}

// ---- The panels' buttons

Handler<> LocatorController::WayTo(ScreenRequest request) {
    // Whatever the other screen changed, such as an amount owned, is picked up by Redraw on
    // return. The handler keeps its own request and passes it on unmoved, so it can be pressed
    // repeatedly.
    request.OnLeave = Bind<&LocatorController::Redraw>(this);
    return {this,
            [this, request = std::move(request)] { GetBinding<IHomeNavigationController>()->GoTo(request); }};
}

void LocatorController::OnBattleButtonPressed(LocatedMission mission) {
    // Noted before the scene goes, so that OnContextDispose knows to activate it again.
    _hasHiddenScene = true;
    Activate(_query.CharacterScene, false);
    // Narrative and cinematic are skipped only if the mission is completed at this very
    // difficulty; having completed it at another one does not count.
    GetBinding<LivingWorldService>()->StartMission(
        {.Node = mission.Node,
         .Mission = mission.Mission->Mission(),
         .FactionUid = std::string(NeutralFaction),
         .Difficulty = mission.Difficulty,
         .SkipNarrativeSequence = mission.Mission->IsCompleted(mission.Difficulty),
         .SkipCinematic = mission.Mission->IsCompleted(mission.Difficulty),
         .IsFromLocator = true});
}

void LocatorController::OnAutoWinPressed(LocatedMission mission) {
    const auto config = GetBinding<IDatabaseService>()->GetConfig<LivingWorldConfig>();
    // Replaced each time a panel opens; OnConfirmAutoWin compares against it when a result
    // arrives.
    _autoWinMission = mission;
    _view->ShowAutoWinPanel(
        mission, mission.Mission->GetWinsRemainingForDifficulty(mission.Difficulty, *config), ItemUid(),
        {this, [this, mission](int amount) { OnConfirmAutoWin(mission, amount); }});
}

void LocatorController::OnConfirmAutoWin(const LocatedMission& mission, int amount) {
    const MissionData& data = *mission.Mission->MissionData();
    // Widened to 64 bits before the multiplication, so the product cannot overflow an int. An
    // entry cost of 10 and an amount of 5 make 50.
    const std::int64_t cost = std::int64_t{mission.Mission->GetEntryCost(mission.Difficulty)} * amount;
    if (!GetBinding<UpsellService>()->CheckHasEnough(CampaignEnergy, cost, ClientContext::AutoWin,
                                                     OrEmpty(data.FriendlyName)))
        return;
    // Captures mission by value, because the result may arrive after the referenced parameter is
    // gone. The panel is updated only if mission and difficulty both match, but Redraw runs either
    // way, as the amounts have changed in any case.
    const auto show = [this, mission](int remainingWins, const AmountsByUid& deltas, std::int64_t) {
        // By now the panel may be that of another mission.
        if (mission.Mission == _autoWinMission.Mission && mission.Difficulty == _autoWinMission.Difficulty)
            _view->UpdateAutoWinPanelAmount(remainingWins, deltas);
        Redraw();
    };
    GetBinding<LivingWorldService>()->AutoWin(mission.Node->Location()->Uid(), mission.Node->Uid(), data,
                                              mission.Difficulty, amount, std::string(NeutralFaction),
                                              {this, show}, "locator");
}

void LocatorController::OnRefreshWinsPressed(LocatedMission mission) {
    const auto cost = GetWinRefreshCost(*this, mission);
    // There is no cost when no state is found for the mission at this difficulty, and then the
    // player is not asked.
    if (!cost) return;
    // Given to AskForGems instead of being run here, so that wins are refreshed only as its
    // outcome allows.
    const auto refresh = [this, mission] {
        GetBinding<LivingWorldService>()->RefreshWins(mission.Node->Location()->Uid(), mission.Node->Uid(),
                                                      *mission.Mission->MissionData(), mission.Difficulty,
                                                      {this, [this](std::int64_t) { Redraw(); }});
    };
    GetBinding<UpsellService>()->AskForGems("IDS_MISSION_WINS_REFILL_POP_TITLE", *cost,
                                            ClientContext::Locator, {this, refresh});
}

void LocatorController::OnChoiceMissionGoPressed(const ChoiceNodeModel& node) {
    // The command is stored before the switch, so that it is in place when the living world takes
    // over and has to know which node to go to.
    GetBinding<ControllerCommandsModel>()->SetCommand(
        LivingWorldControllerCommand::GoToSpecificNode(node.Location()->Uid(), node.Uid()));
    GetBinding<IHomeNavigationController>()->SwitchContext(ContextId::LivingWorld);
}

// Takes the shared_ptr by value: the coroutine's frame then keeps the offer alive across the wait,
// even if the panel that started it is gone.
Task<> LocatorController::BuyOffer(std::shared_ptr<BaseSaleModel> offer) {
    const auto shop = GetBinding<ShopService>();
    co_await shop->BuyOffer(*offer);
    // An auto-win may have brought a level, and with it new shops that this offer is no part of.
    offer->ApplyStateData(*GetBinding<IDatabaseService>(),
                          shop->GetShopOfferState(offer->DirectoryInfo(), offer->Id()).get());
    // Comes after the new state has been applied, or the panels would be redrawn with the state
    // from before the purchase.
    Redraw();
}

}  // namespace Havrel

/*
 * Turns the counters that a screen asks for into payloads that the view can draw. The setters
 * write to _state first, then UpdateResources looks up record, amount and maximum for every slot
 * and hands them to the view. Changes in resources or player info run the same path, so the
 * payloads are rebuilt each time and not stored here. Until SetView has been called,
 * UpdateResources does nothing and _state simply waits.
 */
#include "game/shell/home/bars/TopBarController.h"

#include "data/PlayerLevelConfig.h"
#include "data/PvpConfig.h"
#include "data/ResourceState.h"
#include "data/player/PlayerLevels.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/services/economy/shop/ShopService.h"
#include "game/services/economy/upsell/UpsellService.h"
#include "game/services/social/raid/GuildService.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/navigation/home/ScreenRequest.h"
#include "models/events/ChallengeEventModel.h"
#include "models/events/EventsModel.h"
#include "models/notifications/IBadges.h"
#include "models/profile/PlayerInfoModel.h"
#include "models/resources/ResourceModel.h"
#include "models/state/PlayerStateService.h"

namespace Havrel {
namespace {

using enum TopBarResourceEnum;
using PseudoEnums::CurrencyType;
using PseudoEnums::Energy;

// Ties a kind of counter to the uid under which the player's amount is found.
struct Source {
    TopBarResourceEnum Resource;
    std::string_view Uid;
};

// Searched both ways: by kind in CounterOf, by uid in the SetTopBarResources that takes uids.
// None, KeepSameResource, ChallengeToken and Other have no row, since no single uid belongs to
// them.
constexpr Source Sources[] = {
    {CampaignEnergy, PseudoEnumConverter::GetUid(Energy::Energy_Campaign)},
    {GuildEnergy, PseudoEnumConverter::GetUid(CurrencyType::GuildEnergy)},
    {GuildCredit, PseudoEnumConverter::GetUid(CurrencyType::SC_Guild)},
    {Coins, PseudoEnumConverter::GetUid(CurrencyType::SC_Credits)},
    {Gems, PseudoEnumConverter::GetUid(CurrencyType::HC_Gems)},
    {GachaBasic, PseudoEnumConverter::GetUid(CurrencyType::GachaCapsulePiece_Basic)},
    {GachaPremium, PseudoEnumConverter::GetUid(CurrencyType::GachaCapsulePiece_Premium)},
    {GachaHeroes, PseudoEnumConverter::GetUid(CurrencyType::GachaCapsulePiece_Hero)},
    {GachaVillains, PseudoEnumConverter::GetUid(CurrencyType::GachaCapsulePiece_Villain)},
    {PvpEnergy, PseudoEnumConverter::GetUid(Energy::Energy_PvP)},
    {PvpCredit, PseudoEnumConverter::GetUid(CurrencyType::SC_PvP)},
    {CharacterTokens, PseudoEnumConverter::GetUid(CurrencyType::SC_BasicToken)},
    {EliteCharacterTokens, PseudoEnumConverter::GetUid(CurrencyType::SC_EliteToken)},
};

// A kind without a row gets an empty uid, which GetResourcePayload later turns into a hidden
// counter. ChallengeToken is the exception, as it is handled there before the uid is looked at.
TopBarController::Counter CounterOf(TopBarResourceEnum resource) {
    const Source* const source = std::ranges::find(Sources, resource, &Source::Resource);
    return {resource, source == std::end(Sources) ? "" : std::string(source->Uid)};
}

}  // namespace

// The subscriptions start before there is a view; updates that arrive in between end at the null
// check in UpdateResources.
TopBarController::TopBarController(Ref<Context> home) : _home(std::move(home)) {
    _home->GetBinding<ResourceModel>()->ResourcesUpdated +=
        {this, [this](ClientContext) { UpdateResources(); }};
    _home->GetBinding<PlayerStateService>()->RegisterUpdateListener<ResourceState>(
        {this, [this](const std::shared_ptr<ResourceState>&) { UpdateResources(); }});
    _home->GetBinding<PlayerInfoModel>()->PublicInfoUpdated += Bind<&TopBarController::UpdateResources>(this);
}

// May be given a further view later: _state belongs to the controller, so the new view takes up
// the same counters, portrait and visibility.
void TopBarController::SetView(Ref<TopBarView> view) {
    _view = std::move(view);
    _view->PlayerProfilePressed = Handler<>(this, [this] {
        const auto ways = _home->GetBinding<IHomeNavigationController>();
        // A press during loading is dropped, not remembered for later.
        if (!ways->IsLoading()) ways->GoTo(HomeScreen::PlayerProfile);
    });
    // The view is kept from the home before.
    ResetCanvasLayer();
    // Draws the present state on the new view. Restore takes its argument by value, so it moves
    // from a copy into _state and not from _state into itself.
    Restore(_state);
    const auto badges = _home->GetBinding<IBadges>();
    badges->Follow(
        {this, [this, badges] { _view->TogglePortraitNotification(badges->Count(Badge::PlayerProfile)); }});
}

// Replaces the state before anything is drawn, because UpdateResources reads the counters from
// _state and not from the argument.
void TopBarController::Restore(Snapshot snapshot) {
    _state = std::move(snapshot);
    SetShown(_state.IsShown);
    TogglePortrait(_state.ShowsPortrait);
    // Brings the bar back into place if an earlier "Out" clip has moved it away.
    Reset();
    UpdateResources();
}

void TopBarController::SetShown(bool isShown) {
    _state.IsShown = isShown;
    Activate(_view, isShown);
}

void TopBarController::Play(std::string_view clip) const {
    if (_view) _view->Play(clip);
}

void TopBarController::OverrideCanvasLayer(SortingLayer layer, int sortingOrder) {
    if (_view) _view->OverrideCanvasLayer(layer, sortingOrder);
}

void TopBarController::ResetCanvasLayer() {
    if (_view) _view->ResetCanvasLayer();
}

void TopBarController::TogglePortrait(bool isVisible) {
    _state.ShowsPortrait = isVisible;
    if (_view) _view->TogglePortrait(isVisible);
}

// Redraws picture, frame, level and experience together, as the view has a single update for them.
void TopBarController::UpdatePortrait() { UpdatePlayerLevel(false); }

void TopBarController::UpdatePlayerLevel(bool playAnimation) {
    if (_view) _view->UpdatePlayerLevel(_home->GetBinding<PlayerInfoModel>(), playAnimation);
}

// Fills the three right-hand slots and clears slot 0. For example (KeepSameResource, Coins, Gems)
// leaves slot 1 as it was, puts Coins in slot 2 and Gems in slot 3.
void TopBarController::SetTopBarResources(TopBarResourceEnum first, TopBarResourceEnum second,
                                          TopBarResourceEnum third) {
    // Four entries, to match TopBarView::Slots; the loop uses the same index for both arrays.
    const std::array wanted{None, first, second, third};
    for (std::size_t slot = 0; slot < wanted.size(); ++slot) {
        if (wanted[slot] != KeepSameResource) _state.Counters[slot] = CounterOf(wanted[slot]);
    }
    UpdateResources();
}

// Fills from the right and empties the rest. Two uids land in slots 2 and 3; of five, the first is
// dropped and the last four fill slots 0 to 3. An empty list clears the bar.
void TopBarController::SetTopBarResources(std::span<const std::string> uids) {
    _state.Counters = {};
    const std::size_t count = std::min(uids.size(), _state.Counters.size());
    std::ranges::transform(uids.last(count), _state.Counters.end() - static_cast<std::ptrdiff_t>(count),
                           [](const std::string& uid) {
                               // An unknown uid becomes Other but is kept, so its amount can still
                               // be looked up. Such a counter has neither a maximum nor a plus
                               // button.
                               const Source* const source = std::ranges::find(Sources, uid, &Source::Uid);
                               return Counter{source == std::end(Sources) ? Other : source->Resource, uid};
                           });
    UpdateResources();
}

// Answers from what was asked for, not from what is drawn: a counter that is hidden for lack of a
// record still counts.
bool TopBarController::IsShowing(TopBarResourceEnum resource) const {
    return std::ranges::count(_state.Counters, resource, &Counter::Kind) > 0;
}

void TopBarController::UpdateResources() {
    if (!_view) return;
    for (std::size_t slot = 0; slot < _state.Counters.size(); ++slot)
        _view->RegisterResource(GetResourcePayload(_state.Counters[slot]), slot);
    UpdatePortrait();
}

// An empty payload has the kind None, which hides the counter. This is the result for an empty uid
// and for a uid without a record.
ResourcePayload TopBarController::GetResourcePayload(const Counter& counter) {
    // Must come before the uid check, because challenge tokens have no uid and would be hidden by
    // it.
    if (counter.Kind == ChallengeToken) return GetChallengePayload();
    if (counter.Uid.empty()) return {};
    const auto [record, amount] =
        _home->GetBinding<ResourceModel>()->GetResourceAmount<ResourceData>(counter.Uid);
    if (!record) return {};

    ResourcePayload payload{counter.Kind, record, amount, MaximumOf(counter.Kind)};
    // Guild energy above its maximum is shown as full: 12 with a maximum of 10 becomes 10. This
    // relies on MaximumOf giving a value for GuildEnergy.
    if (counter.Kind == GuildEnergy) payload.Amount = std::min(payload.Amount, *payload.MaxAmount);
    // These kinds get a plus button. The callback copies the kind, since the counter it came from
    // may have been replaced by the time of the press. A kind added here also needs a branch in
    // GetMore.
    if (counter.Kind == CampaignEnergy || counter.Kind == Coins || counter.Kind == Gems)
        payload.ButtonCallback = Handler<>(this, [this, kind = counter.Kind] { GetMore(kind); });
    return payload;
}

// With 3 wins remaining and 5 tokens given, the counter reads 3/5. The resource stays null, by
// which TopBarResource knows to use its token icon and tooltip. An unknown event hides the
// counter.
ResourcePayload TopBarController::GetChallengePayload() const {
    const auto challenge = _home->GetBinding<EventsModel>()->GetChallengeEvent(_state.ChallengeEventId);
    if (!challenge) return {};
    return {ChallengeToken, nullptr, challenge->GetWinsRemaining(), challenge->TokensGiven()};
}

// No value means that the amount is shown alone. The campaign maximum depends on the player's
// level, so it is read anew with each payload.
std::optional<std::int64_t> TopBarController::MaximumOf(TopBarResourceEnum resource) const {
    const auto database = _home->GetBinding<IDatabaseService>();
    switch (resource) {
        case CampaignEnergy:
            return GetMaxCampaignEnergyForLevel(*database->GetConfig<PlayerLevelConfig>(),
                                                _home->GetBinding<PlayerInfoModel>()->CachedPlayerLevel());
        case PvpEnergy:
            return database->GetConfig<PvpConfig>()->MaxPvpEnergy;
        case GuildEnergy:
            return _home->GetBinding<GuildService>()->GetMaximumGuildEnergy();
        default:
            return std::nullopt;
    }
}

// Anything other than Coins and Gems ends in the offer for campaign energy, so the callers must
// pass just the kinds that GetResourcePayload gives a button.
void TopBarController::GetMore(TopBarResourceEnum resource) const {
    const auto shop = _home->GetBinding<ShopService>();
    if (resource == Coins) {
        shop->OpenItemShop("top_bar_resource", PseudoEnums::ShopTab::ItemDaily, "Shop_Section_Recruitment");
    } else if (resource == Gems) {
        shop->OpenOfferShop("top_bar_resource", PseudoEnums::ShopTab::Gems, "Default_HC_Gems");
    } else {
        _home->GetBinding<UpsellService>()->ShowBuyMoreUpsellPopup(
            PseudoEnumConverter::GetUid(Energy::Energy_Campaign), ClientContext::TopBar);
    }
}

}  // namespace Havrel

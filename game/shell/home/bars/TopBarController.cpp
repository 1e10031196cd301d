#include "game/shell/home/bars/TopBarController.h"

#include "data/PlayerLevelConfig.h"
#include "data/PvpConfig.h"
#include "data/player/PlayerLevels.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/services/economy/IEconomyScreens.h"
#include "game/services/economy/shop/ShopService.h"
#include "game/services/economy/upsell/UpsellService.h"
#include "game/shell/home/HomeNavigationController.h"
#include "models/profile/PlayerInfoModel.h"
#include "models/resources/ResourceModel.h"

namespace Havrel {
namespace {

using enum TopBarResourceEnum;
using PseudoEnums::CurrencyType;
using PseudoEnums::Energy;

struct Source {
    TopBarResourceEnum Resource;
    std::string_view Uid;
    bool HasPlus = false;
};

constexpr Source Sources[] = {
    {CampaignEnergy, PseudoEnumConverter::GetUid(Energy::Energy_Campaign), true},
    {GuildCredit, PseudoEnumConverter::GetUid(CurrencyType::SC_Guild)},
    {Coins, PseudoEnumConverter::GetUid(CurrencyType::SC_Credits), true},
    {Gems, PseudoEnumConverter::GetUid(CurrencyType::HC_Gems), true},
    {GachaBasic, PseudoEnumConverter::GetUid(CurrencyType::GachaCapsulePiece_Basic)},
    {GachaPremium, PseudoEnumConverter::GetUid(CurrencyType::GachaCapsulePiece_Premium)},
    {GachaHeroes, PseudoEnumConverter::GetUid(CurrencyType::GachaCapsulePiece_Hero)},
    {GachaVillains, PseudoEnumConverter::GetUid(CurrencyType::GachaCapsulePiece_Villain)},
    {PvpEnergy, PseudoEnumConverter::GetUid(Energy::Energy_PvP)},
    {PvpCredit, PseudoEnumConverter::GetUid(CurrencyType::SC_PvP)},
    {CharacterTokens, PseudoEnumConverter::GetUid(CurrencyType::SC_BasicToken)},
    {EliteCharacterTokens, PseudoEnumConverter::GetUid(CurrencyType::SC_EliteToken)},
};

}  // namespace

TopBarController::TopBarController(Ref<Context> home) : _home(std::move(home)) {
    _home->GetBinding<ResourceModel>()->ResourcesUpdated +=
        {this, [this](const std::string&) { UpdateResources(); }};
    _home->GetBinding<PlayerInfoModel>()->PublicInfoUpdated += Bind<&TopBarController::UpdateResources>(this);
}

void TopBarController::SetView(Ref<TopBarView> view) {
    _view = std::move(view);
    _view->PlayerProfilePressed = Handler<>(
        this, [this] { _home->GetBinding<HomeNavigationController>()->GoTo(HomeScreen::PlayerProfile); });
    UpdateResources();
}

void TopBarController::SetShown(bool isShown) const {
    if (_view) _view->GetGameObject()->SetActive(isShown);
}

void TopBarController::TogglePortrait(bool isVisible) const {
    if (_view) _view->TogglePortrait(isVisible);
}

void TopBarController::SetTopBarResources(TopBarResourceEnum first, TopBarResourceEnum second,
                                          TopBarResourceEnum third) {
    const std::array wanted{first, second, third};
    for (std::size_t slot = 0; slot < wanted.size(); ++slot) {
        if (wanted[slot] != KeepSameResource) _shown[slot] = wanted[slot];
    }
    UpdateResources();
}

void TopBarController::UpdateResources() {
    if (!_view) return;
    for (std::size_t slot = 0; slot < _shown.size(); ++slot)
        _view->RegisterResource(GetResourcePayload(_shown[slot]), slot);
    _view->ShowPlayer(*_home->GetBinding<PlayerInfoModel>());
}

ResourcePayload TopBarController::GetResourcePayload(TopBarResourceEnum resource) {
    const Source* const source = std::ranges::find(Sources, resource, &Source::Resource);
    if (source == std::end(Sources)) return {};
    const auto [record, amount] =
        _home->GetBinding<ResourceModel>()->GetResourceAmount<ResourceData>(source->Uid);
    ResourcePayload payload{.Resource = record, .Amount = amount};
    if (source->HasPlus) payload.ButtonCallback = Handler<>(this, [this, resource] { GetMore(resource); });

    const auto database = _home->GetBinding<IDatabaseService>();
    if (resource == CampaignEnergy) {
        const int level = _home->GetBinding<PlayerInfoModel>()->CachedPlayerLevel();
        payload.MaxAmount = GetMaxCampaignEnergyForLevel(*database->GetConfig<PlayerLevelConfig>(), level);
    } else if (resource == PvpEnergy) {
        payload.MaxAmount = database->GetConfig<PvpConfig>()->MaxPvpEnergy;
    }
    return payload;
}

void TopBarController::GetMore(TopBarResourceEnum resource) const {
    if (!_home->HasBinding<IEconomyScreens>())
        return _home->GetBinding<HomeNavigationController>()->ShowComingSoon();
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

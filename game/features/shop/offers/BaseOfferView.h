#pragma once

#include "game/features/shop/offers/SaleAnimatorController.h"
#include "game/services/app-core/cdn/CdnLoader.h"
#include "game/ui/widgets/basic/InGameNotificationBlip.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Node.h"
#include "game/ui/widgets/timers/TimerComponent.h"
#include "models/shop/BaseSaleModel.h"

namespace Havrel {

class Context;

/// What a tile is given.
struct OfferBinding {
    std::shared_ptr<BaseSaleModel> Offer;
    Ref<Context> Services;
    Handler<> Select;
};

/// What the tile of any offer shows: title, price or time until it is free again, stock, discount and badge.
/// It follows its offer from `Initialize` to `Clear`.
class BaseOfferView : public Component {
public:
    void Initialize(OfferBinding binding);
    void OnModelUpdate();
    void Clear();

protected:
    static constexpr std::string_view OffersLeftLocKey = "loc:IDS_SHOP_STOCK_REMAINING_TITLE";

    /// For a tile that has built its own part: the price goes into the footer.
    static void BuildFrame(Builder<BaseOfferView> ui, const Node::Box& footer);

    const BaseSaleModel& Offer() const noexcept { return *_binding.Offer; }
    Context& Services() const { return *_binding.Services; }
    bool IsRecharging() const;
    void ShowTimeLeft(TimerComponent& timer) const;
    void SetBackground(std::string_view fill) const;

    /// After each change of the offer, which a refresh may have given another item.
    virtual void ShowContent() = 0;
    virtual void SetDownloadedImage(CdnLoader::Image picture) = 0;
    virtual void ClearContent() = 0;

    Wired<TextComponent> _titleText;
    Wired<TextComponent> _offersLeftText;

private:
    void OnSelect() const { _binding.Select(); }
    void OnOfferChanged(const BaseSaleModel*) { OnModelUpdate(); }
    std::shared_ptr<const ShopOfferState> State() const;
    void SetCostTextAndState();
    void ShowStock() const;
    Routine CountRecharge();
    void UpdateNotification() const;
    void SetDiscount() const;
    void LoadPicture();

    Wired<SaleAnimatorController> _animatorController;
    Wired<Image> _backgroundImage;
    Wired<TextComponent> _costText;
    Wired<InGameNotificationBlip> _notification;
    Wired<TimerComponent> _freeTimer;
    Wired<TextComponent> _salePrimaryTagText;
    Wired<TextComponent> _saleStrikeThroughText;
    Wired<TimerComponent> _saleTimer;
    Wired<TextComponent> _bestValueSecondaryTagText;
    OfferBinding _binding;
    NotCloned<std::shared_ptr<Coroutine>> _timerRoutine;
};

}  // namespace Havrel

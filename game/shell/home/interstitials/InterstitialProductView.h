/*
 * Declares the product part of an interstitial, which is filled by a single call to Init and keeps
 * no offer afterwards. Presses on rewards go out as an event, and a press on the locked button is
 * answered inside.
 */
#pragma once

#include "game/ui/widgets/basic/DiscountComponent.h"
#include "game/ui/widgets/input/CalmOffer.h"
#include "game/ui/widgets/lists/ChildPool.h"
#include "game/ui/widgets/rewards/RewardComponent.h"

namespace Havrel {

class BaseSaleModel;
struct InterstitialContentObject;
struct ShopItemData;

/// What an interstitial says or sells, and its button "Action".
class InterstitialProductView final : public Component {
public:
    static void Build(Builder<InterstitialProductView>& ui);

    // Carries the id that the pressed tile gives. The popup view passes it on as RewardPressed.
    Event<std::string> ResourcePressed;

    // Null for a message, or when all the offers are sold out.
    void Init(const InterstitialContentObject& content, const BaseSaleModel* offer);

private:
    void SetActionButton(const InterstitialContentObject& content, const BaseSaleModel* offer) const;
    void SetLock(const BaseSaleModel* offer) const;
    void SetRewards(const BaseSaleModel* offer);
    void OnLockedButtonPressed() { Activate(_unlockText); }

    Wired<TextComponent> _subTitle;
    Wired<TextComponent> _description;
    Wired<DiscountComponent> _discount;
    Wired<TextComponent> _offersLeftText;
    Wired<TextComponent> _unlockText;
    // Shares its place with _lockedButton: SetLock activates one and turns off the other.
    Wired<GameObject> _actionButton;
    Wired<CalmOffer> _calm;
    Wired<TextComponent> _actionText;
    Wired<GameObject> _lockedButton;
    Wired<TextComponent> _lockedText;
    ChildPool<RewardComponent> _tiles;
};

}  // namespace Havrel

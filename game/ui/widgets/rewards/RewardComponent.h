#pragma once

#include <cstdint>

#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/progress/StarTierComponent.h"
#include "game/ui/widgets/tooltips/InspectableItemBase.h"

namespace Havrel {

struct RewardFrame;

/// What a reward's tile says beside its icon and amount.
struct RewardMarks {
    /// Above 1 the amount stands out; the number itself isn't shown.
    int Multiplier = 1;
    bool Claimed = false;
    bool FirstTime = false;
    bool IsDuplicate = false;
};

/// The tile that every reward is shown on. `RewardUtil` dresses it from a resource.
class RewardComponent : public UIComponent {
public:
    /// `Theme::TileSize` wide and high; its parts follow another `Size`.
    static void Build(Builder<RewardComponent>& ui);

    // The icon alone, in the normal state.
    void SetReward(const SpriteBundledRef& icon);
    void SetReward(std::shared_ptr<const Sprite> icon);

    void SetReward(const SpriteBundledRef& icon, std::int64_t amount, RewardMarks marks = {});
    void SetReward(std::shared_ptr<const Sprite> icon, std::int64_t amount, RewardMarks marks = {});
    /// Without an icon it takes the resource's.
    void SetReward(const ResourceData* resource, std::int64_t amount, const SpriteBundledRef& icon,
                   RewardMarks marks = {});
    /// Shows no amount.
    void SetCharacter(const GameObjectBundledRef& portrait, std::int64_t amount, int starTier,
                      RewardMarks marks = {});
    /// A chest that calls back when it is pressed.
    void SetAsMultipleRewards(Handler<std::string> onPressed, const SpriteBundledRef& chestIcon = {});

    void SetRewardIcon(std::shared_ptr<const Sprite> icon) const {
        _rewardIcon->ShowWithImage(std::move(icon));
    }
    void SetFrame(const std::shared_ptr<const RewardFrame>& frame) const;
    /// As "3/5", in red while it is too little.
    void SetAmountNeeded(std::int64_t amount, std::int64_t neededAmount) const;
    /// Without a callback, an earlier one stays.
    void SetInspectableResource(std::shared_ptr<const ResourceData> resource,
                                Handler<std::string> callback = {}) const;
    void SetShowcaseFx(bool isGear) noexcept { _isGear = isGear; }
    void SetClaimed(bool isClaimed) const { _animator->SetTrigger(isClaimed ? "Claimed" : "Normal"); }

    /// While it isn't, touches go to what lies around it.
    void SetInteractable(bool isInteractable) const;
    void ClearAllListeners() const;

    void ShowRewardObject(bool show) const;
    void StartShowCaseAnimation() const;
    // Both hide the reward for the delay, which the caller staggers along a row.
    Routine PlayAppearAnimation(float delay);
    Routine PlayShowcaseAnimation(float delay);

    /// The marks stay until the next content is set.
    void ResetState() override;

private:
    void InternalSetReward(std::int64_t amount, RewardMarks marks);
    void ShowPortrait(const GameObject& portrait);
    void RemovePortrait();

    Wired<TextComponent> _amount;
    Wired<ImageComponent> _rewardIcon;
    Wired<StarTierComponent> _starTier;
    Wired<InspectableItemBase> _inspectableItem;
    Wired<GameObject> _rewardObject;
    Wired<RectTransform> _characterRewardRoot;
    Wired<GameObject> _appearAnimationObject;
    Wired<Animator> _animator;
    Wired<GameObject> _gearShowcaseFx;
    Wired<GameObject> _normalShowcaseFx;
    Wired<GameObject> _firstTimeBadge;
    Wired<Label> _multipliedAmount;
    Wired<GameObject> _multiplierObject;
    Wired<ImageComponent> _rarityBackground;
    Wired<ImageComponent> _shadowBackground;
    Wired<ImageComponent> _claimedOverlay;
    Wired<GameObject> _playerPortraitBase;
    Wired<ImageComponent> _playerPortraitContainer;
    Wired<ImageComponent> _frameContainer;
    Wired<GameObject> _duplicateObject;
    std::shared_ptr<const Sprite> _fallbackMultipleRewardIcon;

    RewardMarks _marks;
    bool _isGear = false;
    Ref<GameObject> _characterImage;
    LatestLoad _portraitLoad;
};

}  // namespace Havrel

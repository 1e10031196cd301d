/*
 * Fills one reward tile from a sprite, a resource or a character prefab. `SetCharacter` and the
 * `SetReward` overloads that take an amount go through `InternalSetReward`, which stores the marks
 * and sets the claimed look, amount and badges. `ShowRewardObject` and the two delayed animations
 * read those stored marks later, so content has to be set before they run. A character's portrait
 * is loaded asynchronously, and the tile keeps its instance until `RemovePortrait` destroys it.
 */
#include "game/ui/widgets/rewards/RewardComponent.h"

#include <fmt/core.h>

#include "data/PlayerProfileFrameData.h"
#include "data/PlayerProfilePortraitData.h"
#include "data/SpriteDataRef.h"
#include "data/logging/HvLogger.h"
#include "data/rewards/Reward.h"
#include "engine/objects/Instantiate.h"
#include "game/ui/widgets/input/InteractiveButton.h"
#include "runtime-kit/hook/WaitForSecondsEnumerator.h"
#include "serialization/records/RecordCast.h"

namespace Havrel {

void RewardComponent::SetReward(const SpriteBundledRef& icon) {
    _rewardIcon->ShowWithImage(icon);
    SetClaimed(false);
}

void RewardComponent::SetReward(std::shared_ptr<const Sprite> icon) {
    SetRewardIcon(std::move(icon));
    SetClaimed(false);
}

void RewardComponent::SetReward(const SpriteBundledRef& icon, std::int64_t amount, RewardMarks marks) {
    SetReward(nullptr, amount, icon, marks);
}

void RewardComponent::SetReward(std::shared_ptr<const Sprite> icon, std::int64_t amount, RewardMarks marks) {
    InternalSetReward(amount, marks);
    SetRewardIcon(std::move(icon));
}

void RewardComponent::SetReward(const ResourceData* resource, std::int64_t amount,
                                const SpriteBundledRef& icon, RewardMarks marks) {
    InternalSetReward(amount, marks);
    // The tile may have shown a character before.
    RemovePortrait();
    _starTier->HideAndReset();
    // A reference to the member itself, not a copy, so that the addresses below can tell which of
    // the three pictures is in use. A portrait resource takes the portrait picture, a frame the
    // frame picture, and anything else the plain icon.
    const auto& shown = RecordCast<PlayerProfilePortraitData>(resource) ? _playerPortraitContainer
                        : RecordCast<PlayerProfileFrameData>(resource)  ? _frameContainer
                                                                        : _rewardIcon;
    for (const auto* const image : {&_rewardIcon, &_playerPortraitContainer, &_frameContainer}) {
        if (image != &shown) (*image)->HideAndReset();
    }
    _playerPortraitBase->SetActive(&shown != &_rewardIcon);
    // The caller's icon wins; the resource's own is used only when that reference is null and
    // there is a resource to ask.
    shown->ShowWithImage(icon.ReferenceIsNull() && resource ? SpriteBundledRef(resource->IconSprite) : icon);
}

void RewardComponent::InternalSetReward(std::int64_t amount, RewardMarks marks) {
    _marks = marks;
    SetClaimed(marks.Claimed);
    // With a multiplier of 2 and an amount of 50, the plain amount hides and the highlighted pill
    // shows 50, not 100. At 1 the pill's text is set too, but stays out of sight.
    const bool isMultiplied = marks.Multiplier > 1;
    isMultiplied ? _amount->Hide() : _amount->SetText(amount);
    _multipliedAmount->SetText(std::to_string(amount));
    _multiplierObject->SetActive(isMultiplied);
    _firstTimeBadge->SetActive(marks.FirstTime);
    _duplicateObject->SetActive(marks.IsDuplicate);
}

void RewardComponent::SetCharacter(const GameObjectBundledRef& portrait, std::int64_t amount, int starTier,
                                   RewardMarks marks) {
    InternalSetReward(amount, marks);
    if (!portrait.ReferenceIsNull()) {
        _rewardIcon->HideAndReset();
        const auto load = portrait.Load();
        load->AddFailed([](const std::string& reason) { HvLogger::LogError(reason); });
        _portraitLoad.Start(this, load, [this](const Ref<GameObject>& loaded) {
            if (loaded) ShowPortrait(*loaded);
        });
    }
    _starTier->ResetState();
    _starTier->ShowCharacterStars(starTier);
    _amount->Hide();
}

void RewardComponent::ShowPortrait(const GameObject& portrait) {
    // Clears the former instance first, so that the tile holds one portrait at most. This also
    // turns the root off, which is why it is activated afterwards.
    RemovePortrait();
    Activate(_characterRewardRoot);
    _characterImage = Instantiate(&portrait, _characterRewardRoot.Get());
    if (RectTransform* const rect = _characterImage->GetRectTransform()) rect->FillParent();
}

// Drops the pending load along with the image, so that a portrait asked for earlier doesn't appear
// over newer content.
void RewardComponent::RemovePortrait() {
    _portraitLoad.Drop();
    DestroyImmediate(_characterImage);
    Activate(_characterRewardRoot, false);
}

void RewardComponent::SetAsMultipleRewards(Handler<std::string> onPressed,
                                           const SpriteBundledRef& chestIcon) {
    const auto chest = chestIcon.LoadSync();
    SetRewardIcon(chest ? chest : _fallbackMultipleRewardIcon);
    _amount->SetText(1);
    _inspectableItem->SetCustomCallback(std::move(onPressed));
}

// A null frame, or a null sprite in it, leaves that part as it was. The image's present color is
// handed back in, so a new sprite keeps its tint.
void RewardComponent::SetFrame(const std::shared_ptr<const RewardFrame>& frame) const {
    if (!frame) return;
    const auto show = [](ImageComponent& image, const std::shared_ptr<const SpriteDataRef>& sprite) {
        if (sprite) image.ShowWithImage(SpriteBundledRef(sprite), image.ImageColor());
    };
    show(*_rarityBackground, frame->Background);
    show(*_shadowBackground, frame->Shadow);
    show(*_claimedOverlay, frame->CheckMarkOverlay);
}

void RewardComponent::SetAmountNeeded(std::int64_t amount, std::int64_t neededAmount) const {
    // An equal amount counts as enough: 5 of 5 is green, while 3 of 5 gives a red 3 followed by
    // /5.
    _amount->SetText(fmt::format("<color={}>{}</color>/{}", amount < neededAmount ? "red" : "green", amount,
                                 neededAmount));
}

void RewardComponent::SetInspectableResource(std::shared_ptr<const ResourceData> resource,
                                             Handler<std::string> callback) const {
    _inspectableItem->ResourceData = std::move(resource);
    if (callback) _inspectableItem->SetCustomCallback(std::move(callback));
}

void RewardComponent::SetInteractable(bool isInteractable) const {
    GetGameObject()->GetComponent<InteractiveButton>()->SetEnabled(isInteractable);
}

void RewardComponent::ClearAllListeners() const {
    GetGameObject()->GetComponent<InteractiveButton>()->ClickEvent.RemoveAllListeners();
}

void RewardComponent::ShowRewardObject(bool show) const {
    _rewardObject->SetActive(show);
    // The pill and the badge lie outside the reward object, so they have to be switched along with
    // it, and come back only if their marks call for them.
    _multiplierObject->SetActive(show && _marks.Multiplier > 1);
    _firstTimeBadge->SetActive(show && _marks.FirstTime);
}

void RewardComponent::StartShowCaseAnimation() const {
    _animator->SetTrigger("MFXFlashAppear");
    (_isGear ? _gearShowcaseFx : _normalShowcaseFx)->SetActive(true);
}

Routine RewardComponent::PlayAppearAnimation(float delay) {
    ShowRewardObject(false);
    _appearAnimationObject->SetActive(false);
    co_yield std::make_shared<WaitForSecondsEnumerator>(delay);
    ShowRewardObject(true);
    _appearAnimationObject->SetActive(true);
}

Routine RewardComponent::PlayShowcaseAnimation(float delay) {
    ShowRewardObject(false);
    co_yield std::make_shared<WaitForSecondsEnumerator>(delay);
    ShowRewardObject(true);
    // Comes after the reward is shown, because the clip scales that object.
    StartShowCaseAnimation();
}

void RewardComponent::ResetState() {
    _amount->ResetState();
    _rewardIcon->ResetState();
    _inspectableItem->ResourceData = nullptr;
    // Set directly, since `SetInspectableResource` would ignore an empty callback.
    _inspectableItem->SetCustomCallback({});
    RemovePortrait();
    _starTier->HideAndReset();
    for (const auto* const image : {&_rarityBackground, &_shadowBackground, &_claimedOverlay})
        (*image)->HideAndReset();
    // `StartShowCaseAnimation` only switches the showcase effects on, so they last until this.
    for (const auto* const part : {&_multiplierObject, &_appearAnimationObject, &_gearShowcaseFx,
                                   &_normalShowcaseFx, &_playerPortraitBase})
        (*part)->SetActive(false);
}

}  // namespace Havrel

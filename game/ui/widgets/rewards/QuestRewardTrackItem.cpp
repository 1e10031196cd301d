/*
 * Shows one chest on a reward track: its place and color come from its share of the highest
 * threshold, its look from its state. Initialize comes first, as SetState compares with the state
 * stored there. Both end in Show, which turns a state into a trigger of the animator that Build
 * made.
 */
#include "game/ui/widgets/rewards/QuestRewardTrackItem.h"

#include <string_view>
#include <utility>

#include "engine/animation/ClipBuilder.h"
#include "engine/math/Vector2.h"
#include "engine/ui/RectTransform.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void QuestRewardTrackItem::Build(Builder<QuestRewardTrackItem>& ui) {
    ui.AsOverlay().Size(130).Pin(Align::Start, Align::Center).OnClick(&QuestRewardTrackItem::OnPressed);
    const auto glow = ui.Icon("light glow", 200)
                          .Named("Glow")
                          .Tint(Theme::Accent)
                          .Pin(Align::Center, Align::Center)
                          .Hidden();
    const auto chest = ui.Icon("item chest", 120).Named("Chest");
    const auto check = ui.Icon("shape circle fill=#7EE36A,#25A244 icon=check", IconSize::Small)
                           .Named("Check")
                           .Pin(Align::End, Align::End)
                           .Hidden();
    ui->_chest = chest;
    ui->_thresholdAmountText =
        ui.Number().Named("Amount").Centered().Size(130, 44).Pin(Align::Center, Align::End, {0, -44});
    // "Active" pulses until another state takes over. "Active_Transition" is one bigger pulse of
    // half a second that leads into it.
    ui->_animator = ui.Animate(
        Switch("Locked", ClipBuilder("Active", 1).Loop().Active(glow, {true}).Scale(chest, {1, 1.12f, 1}),
               Look("Completed").Alpha(chest, {0.45f}).Active(check, {true}))
            .On("Active_Transition",
                ClipBuilder("Active_Transition", 0.5f).Active(glow, {true}).Scale(chest, {1, 1.5f, 1}),
                "Active"));
    ui->_animator->KeepsStateWhileInactive = true;
}

QuestRewardTrackRarity QuestRewardTrackItem::RarityOf(double ratioFromMaxThreshold) noexcept {
    // The top threshold and beyond are Epic. Below that, a ratio equal to RareRatioThreshold is
    // already Rare.
    if (ratioFromMaxThreshold >= 1) return QuestRewardTrackRarity::Epic;
    return ratioFromMaxThreshold < RareRatioThreshold ? QuestRewardTrackRarity::Common
                                                      : QuestRewardTrackRarity::Rare;
}

void QuestRewardTrackItem::Initialize(int index, int value, double ratioFromMaxThreshold,
                                      QuestRewardTrackItemState initialState, Handler<int> callback) {
    // The rarity's value is the place in this list, so the two must keep the same order.
    static constexpr std::string_view Chests[] = {"item chest", "item chest", "item chest color=#3F8CF5",
                                                  "item chest color=#9B5CF0"};
    _rewardIndex = index;
    _buttonPressed = std::move(callback);
    _thresholdAmountText->SetText(value);
    _chest->SetSprite(Theme::IconSprite(Chests[static_cast<int>(RarityOf(ratioFromMaxThreshold))]));

    RectTransform& place = *GetRectTransform();
    // Both anchors are one point, so a ratio of 0.25 puts the item's middle a quarter of the way
    // along its parent. This replaces the Pin from Build.
    const Vector2 anchor{static_cast<float>(ratioFromMaxThreshold), 0.5f};
    place.SetAnchors(anchor, anchor);
    place.SetPivot({0.5f, 0.5f});
    place.SetAnchoredPosition({});
    // Shown as it is: an item that starts as Active skips the transition.
    Show(_state = initialState);
}

void QuestRewardTrackItem::SetState(QuestRewardTrackItemState state) {
    // A repeated state plays nothing. For a new Active the transition is shown, but _state already
    // holds Active.
    if (std::exchange(_state, state) == state) return;
    Show(state == QuestRewardTrackItemState::Active ? QuestRewardTrackItemState::ActiveTransition : state);
}

void QuestRewardTrackItem::Show(QuestRewardTrackItemState state) const {
    static constexpr const char* Triggers[] = {"Locked", "Active_Transition", "Active", "Completed"};
    // Clears what earlier calls have set, so that one trigger at most is waiting. The list must
    // keep the order of the states' values.
    for (const char* const trigger : Triggers)
        _animator->ResetTrigger(trigger);
    _animator->SetTrigger(Triggers[static_cast<int>(state)]);
}

}  // namespace Havrel

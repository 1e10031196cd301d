#pragma once

#include "core/events/Handler.h"
#include "engine/animation/Animator.h"
#include "engine/graphics/Image.h"
#include "engine/objects/Component.h"
#include "engine/objects/NotCloned.h"
#include "engine/objects/Wired.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

enum class QuestRewardTrackItemState { Locked, ActiveTransition, Active, Claimed };
enum class QuestRewardTrackRarity { None, Common, Rare, Epic };

/// A chest on a track of rewards. The further along it stands, the richer it looks.
class QuestRewardTrackItem final : public Component {
public:
    static constexpr double RareRatioThreshold = 0.55;

    static void Build(Builder<QuestRewardTrackItem>& ui);

    static QuestRewardTrackRarity RarityOf(double ratioFromMaxThreshold) noexcept;

    /// Also takes its place, at that share of its parent's width.
    void Initialize(int index, int value, double ratioFromMaxThreshold,
                    QuestRewardTrackItemState initialState, Handler<int> callback);
    /// One that becomes active springs open, once.
    void SetState(QuestRewardTrackItemState state);

private:
    void Show(QuestRewardTrackItemState state) const;
    void OnPressed() { _buttonPressed(_rewardIndex); }

    Wired<TextComponent> _thresholdAmountText;
    Wired<Image> _chest;
    Wired<Animator> _animator;
    int _rewardIndex = 0;
    QuestRewardTrackItemState _state{};
    NotCloned<Handler<int>> _buttonPressed;
};

}  // namespace Havrel

#pragma once

#include "engine/animation/ClipPlayer.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// Glides from what it shows to the share that it was last given. It never reads a model: by the time that a
/// change is shown, the model is further on.
class Bar : public Component {
public:
    static void Build(Builder<Bar>& ui);

    void Init(int maxValue, float startingRatio, float targetRatio, Handler<> onEmpty = {});
    void SetActive(bool isActive) const { GetGameObject()->SetActive(isActive); }
    void SetColor(Color color) const { _fillImage->SetColor(color); }

    void SetPercentageImmediate(float ratio);
    /// One that is hidden sets out when it is shown.
    void SetNextTargetValue(float targetRatio);
    /// Keeps the points that it shows and heads for.
    void SetMaxValue(int maxValue);

    int MaxValue() const noexcept { return _maxValue; }
    float FilledRatio() const noexcept { return _normalizedFill; }
    float TargetRatio() const noexcept { return _target; }
    int CurrentVisibleValue() const noexcept { return ValueOf(_normalizedFill); }
    bool HasAnimationInProgress() const noexcept { return _normalizedFill != _target; }
    /// The seconds that it still needs.
    float GetLerpTime() const { return HasAnimationInProgress() ? Duration() - _currentTime : 0; }

    /// It never shows less.
    int MinValue = 0;

    void OnUpdate() override;

protected:
    virtual void SetPercentage(float ratio);
    virtual float GetCorrectLerpTime(bool falls) const;
    virtual void CheckBeforeFillAnimation(bool falls);
    virtual void CheckAfterFillAnimation() {}

    int ValueOf(float ratio) const noexcept;

    Wired<Image> _fillImage;
    /// Of the gleam that lies over the bar.
    Wired<ClipPlayer> _gleam;

private:
    float Duration() const;

    int _maxValue = 0;
    float _normalizedFill = 1;
    float _startingFilledRatio = 1;
    float _target = 1;
    float _currentTime = 0;
    NotCloned<Handler<>> _emptyEvent;
};

}  // namespace Havrel

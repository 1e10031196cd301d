#pragma once

#include "engine/ui/controls/Slider.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "models/roster/Training.h"

namespace Havrel {

/// Lets the player pick the level to train to, and tells what that takes. It covers its parent.
class TrainPanel : public Component {
public:
    static void Build(Builder<TrainPanel>& ui);

    Event<int> OnTrainButtonPressedAction;
    Event<> SliderChanged;
    Event<> PlusPressed;
    Event<> MinusPressed;
    Event<> ClosePressed;

    int LevelToTrainTo() const noexcept { return _levelToTrainTo; }
    /// Beyond that one, where only large items are left.
    int LevelReached() const noexcept { return _levelReached; }
    int GetLevelSliderValue() const { return static_cast<int>(_slider->Value()); }
    // One more or less than the chosen level, between that level and the highest. They change nothing.
    int IncrementLevelToTrainTo(int level) const noexcept { return Within(_levelToTrainTo + 1, level); }
    int DecrementLevelToTrainTo(int level) const noexcept { return Within(_levelToTrainTo - 1, level); }

    void SetupLevelUpMenu(int level, int maxLevelForResources);
    void UpdateLevel(int levelToTrainTo);

    void SetActive(bool isActive) const { GetGameObject()->SetActive(isActive); }
    bool IsOpen() const { return GetGameObject()->IsActiveSelf(); }

protected:
    void Initialize(int currentLevel, int maxTrainLevel, Ref<const ResourceModel> resources,
                    int maxLevelForResources);
    virtual TrainingPlan PlanFor(const ResourceModel& resources, int level) const = 0;
    virtual int ReachedFor(const ResourceModel& resources, int level, int cap) const = 0;

    /// Whether what is too little stands out.
    bool _marksShortage = true;
    /// A potion, unless something else gives the experience.
    Wired<ImageComponent> _experienceIcon;

private:
    int Within(int level, int lowest) const noexcept {
        return level < lowest ? lowest : std::min(level, _maxLevel);
    }
    void OnSliderChanged(float);
    void OnTrainButtonPressed() { OnTrainButtonPressedAction(int(_levelToTrainTo)); }

    Wired<TextComponent> _currentLevelText;
    Wired<TextComponent> _maximumLevelText;
    Wired<TextComponent> _temporaryLevelText;
    Wired<Slider> _slider;
    Wired<Button> _trainButton;
    Wired<Image> _trainButtonImage;
    Wired<TextComponent> _trainMetatopes;
    Wired<TextComponent> _trainCredits;

    Ref<const ResourceModel> _resources;
    int _currentLevel = 1;
    int _maxLevel = 1;
    int _levelToTrainTo = 1;
    int _levelReached = 1;
    bool _isSettingUp = false;
};

}  // namespace Havrel

/*
 * Lays out the training panel and keeps its slider, texts and button in step with the chosen
 * level. Input changes nothing here by itself: the slider, plus, minus and close controls only
 * raise events, and the level moves when UpdateLevel is called. Initialize has to run first,
 * because UpdateLevel reads the resources that it stores. What a level costs and which level is
 * really reached come from the derived class, through PlanFor and ReachedFor.
 */
#include "game/ui/upgrades/TrainPanel.h"

#include <fmt/core.h>

#include "game/ui/upgrades/AmountTexts.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/resources/Credits.h"

namespace Havrel {

void TrainPanel::Build(Builder<TrainPanel>& ui) {
    const auto panel =
        ui.AsOverlay().Cover().Hidden().Panel().Grow().Pad(Space::Large, Space::Medium).Gap(Space::Small);
    panel.Plays(Pop(0.15f)).CloseCross().OnClick(&TrainPanel::ClosePressed);
    const auto target = panel.Row().Centered().Gap(Space::Large);
    target.IconButton("Less", "minus").OnClick(&TrainPanel::MinusPressed);
    ui->_temporaryLevelText = target.Title().Named("Target").MinWidth(240).ContentX(Align::Center);
    target.IconButton("More", "plus").OnClick(&TrainPanel::PlusPressed);

    const auto range = panel.Row().Gap(Space::Large).Height(80);
    ui->_currentLevelText = range.Number().Named("From");
    ui->_slider = range.SliderBar("Level").Grow().OnChange(&TrainPanel::OnSliderChanged);
    // Whole steps, so the cast to int in GetLevelSliderValue loses nothing.
    ui->_slider->WholeNumbers = true;
    ui->_maximumLevelText = range.Number().Named("To");

    const auto offer = panel.Row();
    const auto costs = offer.Column().Grow().Gap(Space::Tiny);
    const auto experience = costs.Row("Experience");
    ui->_experienceIcon = experience.Icon("item potion", IconSize::Small);
    ui->_trainMetatopes = experience.Number();
    const auto credits = costs.Row("Credits");
    credits.Icon("item coin", IconSize::Small);
    ui->_trainCredits = credits.Number();
    const auto train =
        offer.PositiveButton("Train", "IDS_MGMT_TRAIN_BTN").OnClick(&TrainPanel::OnTrainButtonPressed);
    ui->_trainButton = train;
    ui->_trainButtonImage = train;
}

void TrainPanel::Initialize(int currentLevel, int maxTrainLevel, Ref<const ResourceModel> resources,
                            int maxLevelForResources) {
    _resources = std::move(resources);
    // A current level above the limit raises the limit, so the slider's range can't turn upside
    // down: level 12 with a limit of 10 gives 12 to 12.
    _maxLevel = std::max(maxTrainLevel, currentLevel);
    SetupLevelUpMenu(currentLevel, maxLevelForResources);
}

void TrainPanel::SetupLevelUpMenu(int level, int maxLevelForResources) {
    _currentLevel = level;
    // New limits move the handle, which isn't the player's doing.
    _isSettingUp = true;
    // The minimum drops to 0 first so that it doesn't exceed the new maximum on the way. Going
    // from 40–50 to 5–10, a maximum of 10 would otherwise meet a minimum of 40.
    _slider->SetMinValue(0);
    _slider->SetMaxValue(static_cast<float>(_maxLevel));
    _slider->SetMinValue(static_cast<float>(level));
    _isSettingUp = false;
    _currentLevelText->SetText(level);
    _maximumLevelText->SetText(_maxLevel);
    UpdateLevel(maxLevelForResources);
}

void TrainPanel::UpdateLevel(int levelToTrainTo) {
    _levelToTrainTo = levelToTrainTo;
    // Without notice, or setting the level from code would raise SliderChanged as if the player
    // had dragged the handle.
    _slider->SetValueWithoutNotice(static_cast<float>(levelToTrainTo));
    // ReachedFor may give a higher level than the one asked for, never a lower one after this; the
    // title shows that level, while the price belongs to the chosen one.
    _levelReached = std::max(levelToTrainTo, ReachedFor(*_resources, levelToTrainTo, _maxLevel));
    _temporaryLevelText->SetLocalizedText(fmt::format("loc:IDS_MGMT_LEVEL_TITLE {}", _levelReached));

    const TrainingPlan plan = PlanFor(*_resources, levelToTrainTo);
    const std::int64_t credits = GetCredits(*_resources);
    const auto show = [this](TextComponent& text, std::int64_t owned, std::int64_t needed) {
        text.SetText(_marksShortage ? AmountTexts::OwnedOfNeeded(owned, needed)
                                    : fmt::format("{}/{}", owned, needed));
    };
    show(*_trainMetatopes, plan.XpOwned, std::max(plan.XpNeeded, 0));
    show(*_trainCredits, credits, plan.Price);

    const bool rises = levelToTrainTo != _currentLevel;
    const bool hasResources = credits > plan.Price && plan.XpOwned > plan.XpNeeded;
    // Only an unchanged level locks the button. A shortage just takes away its positive colour, so
    // a press still reaches the listeners.
    _trainButton->SetInteractable(rises);
    _trainButtonImage->SetSprite(Theme::ButtonSprite(
        rises && _currentLevel != _maxLevel && hasResources ? Tone::Positive : Tone::Secondary));
}

void TrainPanel::OnSliderChanged(float) {
    if (!_isSettingUp) SliderChanged();
}

}  // namespace Havrel

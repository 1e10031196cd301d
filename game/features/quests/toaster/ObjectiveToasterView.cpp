/*
 * Builds the banner for a claimable objective and slides it in and out. ShowToaster fills the one
 * item with an objective's texts and rewards and then runs MakeAppear, which brings the card down
 * into place; hiding runs the same routine the other way. As the item is reused, Setup has to
 * clear what the previous objective left. Setup also resets the animator, so it must not run while
 * MakeAppear is still waiting for a slide to end.
 */
#include "game/features/quests/toaster/ObjectiveToasterView.h"

#include <fmt/format.h>

#include "client-kit/sound/HvSoundController.h"
#include "data/live-events/objectives/TaskObject.h"
#include "data/presentation/sounds/Sound.h"
#include "engine/animation/ClipBuilder.h"
#include "engine/animation/ControllerBuilder.h"
#include "engine/application/SystemLanguage.h"
#include "engine/math/Vector3.h"
#include "engine/ui/SortingLayer.h"
#include "engine/ui/input/Input.h"
#include "game/ui/missions/rewards/AddRewards.h"
#include "game/ui/widgets/builder/Builder.h"
#include "runtime-kit/extensions/AnimatorExtensions.h"
#include "runtime-kit/injection/RootServices.h"
#include "support/text/LetterCase.h"

namespace Havrel {

void ObjectiveToasterItem::Build(Builder<ObjectiveToasterItem>& ui) {
    const auto card = ui.AsOverlay().Row("Card").On(Surface::Highlight).Grow().Gap(Space::Medium);
    card.OnClick(&ObjectiveToasterItem::_onButtonPressedAction);
    card.Icon("shape circle fill=#7EE36A,#25A244 icon=check");
    const auto texts = card.Column().Grow().Gap(Space::None);
    ui->_heading = texts.Note().Named("Heading").Tint(Theme::Accent);
    ui->_description = texts.Heading().Named("Description").FontSize(38);
    ui->_rewardsContainer = card.Row("Rewards").Gap(Space::Tiny).With<RewardTiles>();
    ui->_rewardsContainer->TileSize = 120;
    ui->_touches = card;

    // Measured from the card's resting place: Appear goes from 650 above it to 0 in 0.35 seconds,
    // and Disappear from 0 back to 650 in 0.3.
    constexpr Vector3 Above{0, 650, 0};
    ui->_animator =
        ui.Animate(ControllerBuilder()
                       .State(Look("Away").Offset(card, {Above}))
                       .On("Appear", ClipBuilder("Appear", 0.35f).Offset(card, {Above, {}}))
                       .On("Disappear", ClipBuilder("Disappear", 0.3f).Offset(card, {{}, Above})));
}

void ObjectiveToasterItem::Setup(const IObjectiveModel& model, QuestType type, Handler<> buttonAction) {
    _onButtonPressedAction = std::move(buttonAction);
    // The key is put together from the type, so each type that is announced needs its own text:
    // one that ToString gives as "Milestone" looks up IDS_QST_TOAST_MILESTONE_TITLE.
    _heading->SetLocalizationKey(fmt::format("IDS_QST_TOAST_{}_TITLE", ToUpper(ToString(type))));
    _description->SetText(model.GetLocalizedDescription());
    _rewardsContainer->Clear();
    // Without a current threshold the row of rewards stays empty, and the banner shows its texts
    // alone.
    if (const auto* const threshold = model.GetCurrentThreshold())
        AddRewards(*_rewardsContainer, threshold->Rewards);
    // Puts the animator back to its start, so that the next Appear begins above the screen and not
    // where the last slide ended.
    _animator->Rebind();
}

Routine ObjectiveToasterItem::MakeAppear(bool appear) {
    const char* const state = appear ? "Appear" : "Disappear";
    // Needed before the trigger in both directions, since the item is built hidden and is switched
    // off again after each Disappear.
    GetGameObject()->SetActive(true);
    _animator->SetTrigger(state);
    _touches->BlocksInput = false;  // on its way it crosses what the player may just be about to press
    if (appear) RootServices::Get<HvSoundController>()->Play(Sound::QuestCompleteToaster);
    // The trigger doesn't change the state at once. Waiting for the state to begin keeps the next
    // wait from looking at the one before it.
    co_yield WaitForState(_animator, state);
    co_yield WaitForStateEnd(_animator, state);
    // What is being pressed gets its click from a finger that is lifted over it.
    while (appear && !Input::Touches().empty())
        co_yield NextFrame;
    // After Appear the card takes presses from here on; after Disappear it lets them through and
    // is switched off.
    _touches->BlocksInput = appear;
    GetGameObject()->SetActive(appear);
}

void ObjectiveToasterView::Build(Builder<ObjectiveToasterView>& ui) {
    constexpr int OverTheBars = 150;
    // The map has the name of the chapter there, which may just be new.
    constexpr float TitleHeight = 250;
    ui->_toaster = ui.Hud(SortingLayer::Ui, OverTheBars)
                       .Add<ObjectiveToasterItem>("Toaster")
                       .Size(1000, 170)
                       .Pin(Align::Center, Align::Start, {0, -Theme::TopBarHeight - TitleHeight})
                       .Hidden();
}

Routine ObjectiveToasterView::ShowToaster(std::shared_ptr<const IObjectiveModel> objective, QuestType type,
                                          Handler<> buttonAction) {
    // The objective is taken by value, so the routine itself keeps the model alive while it is
    // suspended.
    _toaster->Setup(*objective, type, std::move(buttonAction));
    co_yield _toaster->MakeAppear(true);
}

}  // namespace Havrel

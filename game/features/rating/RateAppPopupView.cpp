/*
 * Builds the rating dialog and leads through its three panels, of which ShowPanel makes one
 * visible at a time. The player picks stars; fewer than five lead to the feedback panel, while
 * five are submitted at once. The view decides nothing about rewards: it reports through the
 * actions given to Initialize, and its owner calls ShowRewards when the gift is known. Initialize
 * must therefore run before the player can press anything.
 */
#include "game/features/rating/RateAppPopupView.h"

#include "data/database/IDatabaseService.h"
#include "data/localization/LocalizationUtil.h"
#include "data/rewards/Reward.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/rewards/RewardUtil.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {
namespace {

// The position here is also the index of the toggle and the argument of its change handler, so
// reordering the keys reorders the rows with them.
constexpr const char* FeedbackKeys[] = {"IDS_RATE_APP_FEEDBACK_BATTLES", "IDS_RATE_APP_FEEDBACK_PROGRESS",
                                        "IDS_RATE_APP_FEEDBACK_PRICES", "IDS_RATE_APP_FEEDBACK_BUGS"};

}  // namespace

void RateAppPopupView::Build(Builder<RateAppPopupView>& ui) {
    const auto dialog = ui.Dialog();
    ui->_titleText = dialog.Title().Named("Title");
    ui->_descriptionText = dialog.Paragraph().Centered();

    const auto rating = dialog.Column("Rating").Gap(Space::Large);
    ui->_ratingPanel = rating;
    const auto stars = rating.Row("Stars").Centered();
    // Counts from 1, because the number is passed on as the rating: pressing the third star gives
    // 3. Its icon lies at index 2 of the list.
    for (int star = 1; star <= MaxStars; ++star) {
        const auto button =
            stars.Overlay("Star" + std::to_string(star)).OnClick(&RateAppPopupView::OnRatingPressed, star);
        ui->_stars.emplace_back() = button.Icon("item star", 140);
    }
    const auto buttons = rating.Row().ContentX(Align::Stretch).Gap(Space::Medium);
    // Does the same as the cross in the corner: both report Later.
    buttons.SecondaryButton("NotNow", "IDS_RATE_APP_SYSTEM_LATER")
        .OnClick(&RateAppPopupView::OnClosedPressed);
    ui->_ratingSubmitButton = buttons.PrimaryButton("Submit", "IDS_RATE_APP_SUBMIT_BTN")
                                  .OnClick(&RateAppPopupView::OnRatingSubmitPressed);

    const auto feedback = dialog.Column("Feedback").Gap(Space::Medium);
    ui->_feedbackPanel = feedback;
    for (std::size_t index = 0; index < std::size(FeedbackKeys); ++index) {
        const auto row = feedback.Row().On(Surface::Well).Pad(Space::Medium, Space::Small);
        row.Text(FeedbackKeys[index]).Grow().ContentX(Align::Start);
        ui->_feedbackToggles.emplace_back() = row.Add<AnimatedToggle>("Toggle" + std::to_string(index + 1))
                                                  .OnChange(&RateAppPopupView::OnToggleValueChanged, index);
    }
    ui->_feedbackSubmitButton = feedback.PrimaryButton("Submit", "IDS_RATE_APP_SUBMIT_BTN")
                                    .OnClick(&RateAppPopupView::OnSubmitFeedback);

    const auto gift = dialog.Column("Gift").Gap(Space::Large);
    ui->_giftPanel = gift;
    const auto stage = gift.Overlay().Height(260);
    stage.Rays().Size(400);
    ui->_rewardComponent = stage.Add<RewardComponent>().Size(200);
    gift.PositiveButton("Claim", "IDS_RATE_APP_CLAIM_BTN").OnClick(&RateAppPopupView::OnClaimRewardsPressed);
    ui->_closeButton = dialog.CloseCross().OnClick(&RateAppPopupView::OnClosedPressed);
}

void RateAppPopupView::Initialize(Actions actions) {
    _actions = std::move(actions);
    _feedBackList.clear();
    for (const auto& toggle : _feedbackToggles)
        toggle->SetInitialState(false);
    // Ticking at least one reason enables it again.
    _feedbackSubmitButton->SetInteractable(false);
    _closeButton->SetActive(true);
    // Zero stars dims them all and locks the submit button, so an empty rating can't be sent.
    OnRatingPressed(0);
    ShowPanel(_ratingPanel.Get(), "IDS_RATE_APP_TITLE", "IDS_RATE_APP_DESC");
}

void RateAppPopupView::ShowPanel(const GameObject* panel, std::string_view titleKey,
                                 std::string_view descriptionKey) const {
    // Compares by address, so exactly the given panel is on, and null switches all three off.
    for (GameObject* const each : {_ratingPanel.Get(), _feedbackPanel.Get(), _giftPanel.Get()})
        each->SetActive(each == panel);
    _titleText->SetLocalizationKey(titleKey);
    _descriptionText->SetLocalizationKey(descriptionKey);
}

void RateAppPopupView::OnRatingPressed(int stars) {
    _nbStars = stars;
    // Lights every star up to the pressed one: for 3, indexes 0 to 2 become white and 3 and 4 are
    // dimmed.
    for (int index = 0; const auto& star : _stars)
        star->SetColor(index++ < stars ? Color::White() : Theme::Dimmed);
    _ratingSubmitButton->SetInteractable(stars > 0);
}

void RateAppPopupView::OnRatingSubmitPressed() {
    if (_nbStars < MaxStars)
        return ShowPanel(_feedbackPanel.Get(), "IDS_RATE_APP_GET_BETTER_TITLE",
                         "IDS_RATE_APP_GET_BETTER_DESC");
    // Hides the stars and their button while the claim is under way, so that the same rating isn't
    // sent twice. The title and the cross stay.
    _ratingPanel->SetActive(false);
    _actions.Submit(_nbStars, {});
}

void RateAppPopupView::OnToggleValueChanged(std::size_t index) {
    const std::string text = LocalizationUtil::Localize(FeedbackKeys[index]);
    // Removing the text before adding it keeps it from being listed twice. It also makes the order
    // that of the ticking: with the first and second ticked, unticking and ticking the first again
    // puts it last.
    std::erase(_feedBackList, text);
    if (_feedbackToggles[index]->IsOn()) _feedBackList.push_back(text);
    _feedbackSubmitButton->SetInteractable(!_feedBackList.empty());
}

void RateAppPopupView::ShowRewards(const Reward* gift) const {
    // From now on the way out is the Claim button, as the cross would report Later for a gift that
    // has already been given.
    _closeButton->SetActive(false);
    ShowPanel(_giftPanel.Get(), "IDS_RATE_APP_FEEDBACK_TITLE", "IDS_RATE_APP_FEEDBACK_DESC");
    // Without a gift the panel still opens with its thanks and the Claim button, only the reward
    // itself is hidden.
    Activate(_rewardComponent, gift != nullptr);
    if (gift)
        RewardUtil::SetupRewardComponent(*_rewardComponent, gift->Resource, gift->Amount,
                                         *RootServices::Get<IDatabaseService>());
}

}  // namespace Havrel

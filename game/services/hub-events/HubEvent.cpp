/*
 * Turns a live event's model into what the player is shown. Load starts both pictures without
 * waiting for them, and each reports its arrival or failure through EventLoaded. The stage of the
 * event is worked out anew from the model at each call, and the countdown and status texts follow
 * from it.
 */
#include "game/services/hub-events/HubEvent.h"

#include <fmt/format.h>

#include "data/constants/StaticDataUids.h"
#include "data/live-events/HvFimbrelEvent.h"
#include "data/logging/HvLogger.h"
#include "game/services/app-core/cdn/CdnLoader.h"
#include "game/services/app-core/contexts/Context.h"
#include "models/requirements/RequirementService.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {
namespace {

constexpr std::string_view LiveTimerLoc = "IDS_EVENT_TIMER_END_TITLE";
constexpr std::string_view PreviewTimerLoc = "IDS_EVENT_TIMER_START_TITLE";
constexpr std::string_view ReviewTimerLoc = "IDS_EVENT_SECTION_ENDED_TITLE";
constexpr std::string_view LiveStatusLoc = "IDS_EVENT_SECTION_LIVE_TITLE";
constexpr std::string_view PreviewStatusLoc = "IDS_EVENT_STATUS_PREVIEW_BTN";
constexpr std::string_view ReviewStatusLoc = "IDS_EVENT_STATUS_REVIEW_BTN";

}  // namespace

// The texts are read from the parameter before it is moved into its member. This holds because
// members are initialised in the order of the class, where the texts stand above the model. With
// the model first, they would be read through a null pointer.
HubEvent::HubEvent(std::string key, std::shared_ptr<HubEventModel> model, Ref<Context> root)
    : Title(model->GetLocalizedTitle()),
      Tag(model->GetLocalizedTag()),
      Description(model->GetLocalizedDescription()),
      RewardDescription(model->GetLocalizedRewardDescription()),
      _key(std::move(key)),
      _model(std::move(model)),
      _root(std::move(root)) {}

void HubEvent::Load() {
    // Set to true only here, so that one picture's success cannot hide the other's failure.
    _isValid = true;
    Forget(LoadPicture(_model->HubEvent().EventImage, &HubEvent::_eventSprite));
    Forget(LoadPicture(_model->HubEvent().BadgeImage, &HubEvent::_badgeSprite));
}

Task<> HubEvent::LoadPicture(std::string path, std::shared_ptr<const Sprite> HubEvent::*picture) {
    const auto sprite = co_await _root->GetBinding<CdnLoader>()->LoadImageAsync(path);
    this->*picture = sprite;
    if (!sprite) {
        HvLogger::LogError(
            fmt::format("Failed to load event image for event: {}. Validate that image exists at path: {}.",
                        _model->Event()->Name, path));
        _isValid = false;
    }
    // True from the first of the two results on, even a failed one. The flags are set before the
    // event is raised, so that listeners see them.
    _isLoaded = true;
    EventLoaded();
}

bool HubEvent::IsRequirementMet() const {
    return _root->GetBinding<RequirementService>()->AreRequirementsMet(_model->HubEvent().Requirements);
}

bool HubEvent::HasBegunTutorial() const {
    return _root->GetBinding<TutorialModel>()->IsInTutorialOrCompleted(StaticDataUids::Tutorial::FtueMain);
}

EventState HubEvent::State() const {
    if (_model->InPreview()) return EventState::Preview;
    if (_model->InReview() || _model->HasEnded()) return EventState::Review;
    return _model->EndingSoon() ? EventState::EndingSoon : EventState::Live;
}

EventPhase HubEvent::Phase() const {
    const HvFimbrelEvent& event = *_model->Event();
    switch (State()) {
        case EventState::Preview:
            return {PreviewTimerLoc, PreviewStatusLoc, event.Global.UtcBeginAt(), event.PreviewEnd()};
        case EventState::Review:
            return {ReviewTimerLoc, ReviewStatusLoc, event.ReviewBegin(), event.Global.UtcEndAt()};
        // Also covers EndingSoon, which shares the live stretch from the end of the preview to the
        // start of the review.
        default:
            return {LiveTimerLoc, LiveStatusLoc, event.PreviewEnd(), event.ReviewBegin()};
    }
}

std::string_view HubEvent::GetStatusText() const {
    // In review and ended are one state, so the end has to be asked for here to get its own text.
    return _model->HasEnded() ? ReviewTimerLoc : Phase().StatusText;
}

}  // namespace Havrel

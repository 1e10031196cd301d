/*
 * Runs the opening film as a popup and reports its end. Initialize only stores what OnShow passes
 * on to the view, so it has to come before the popup shows. The change of graphics tier made in
 * OnShow lasts until OnVideoComplete has closed the popup.
 */
#include "game/ui/cinematics/IntroCinematicHandler.h"

#include "client-kit/navigation/PopupHandler.h"
#include "data/time/TimeUtil.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/services/app-core/start-up/ICoreAnalytics.h"
#include "game/services/graphics/tier/GraphicsTierController.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

void IntroCinematicHandler::Initialize(Ref<Context> context, Handler<> fadeInDoneCallback,
                                       Handler<> videoCompleteCallback, Handler<> videoPreloadedCallback) {
    _graphics = context->GetBinding<GraphicsTierController>();
    _fadeInDoneCallback = std::move(fadeInDoneCallback);
    _videoCompleteCallback = std::move(videoCompleteCallback);
    _videoPreloadedCallback = std::move(videoPreloadedCallback);
    _isIntroEnabled = IsActive(*context, PseudoEnums::Feature::IntroCinematic);
}

void IntroCinematicHandler::OnShow() {
    PopupHandler::OnShow();
    _graphics->ChangeGraphicsTierPref(true);
    // Set before the view starts, since Play tests it and OnVideoComplete reads it.
    _videoStartTime = TimeUtil::GetUtcUnixTimestampMs();
    PopupView()->Initialize(Bind<&IntroCinematicHandler::OnVideoComplete>(this), _fadeInDoneCallback,
                            _videoPreloadedCallback, _isIntroEnabled);
    if (_shallPlay) Play();
}

void IntroCinematicHandler::Play() {
    // A call before OnShow leaves only this flag, and OnShow then calls Play again once the view
    // is initialized.
    _shallPlay = true;
    if (_isIntroEnabled && _videoStartTime) PopupView()->Play();
}

void IntroCinematicHandler::OnVideoComplete() {
    // The popup may let go of its handler as it closes.
    const auto self = PopupView()->CurrentHandler();
    _videoCompleteCallback();
    // Counted from OnShow, so it includes preparation and fades, and it is also sent when the
    // feature is off.
    const auto played = static_cast<int>(TimeUtil::GetElapsedMs(*_videoStartTime));
    RootServices::Get<ICoreAnalytics>()->SendOrQueueBootstrapEvent("intro video played", played, true);
    Close();
    _graphics->ChangeGraphicsTierPref(false);
}

}  // namespace Havrel

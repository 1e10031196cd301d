/*
 * Plays one cinematic in a popup and tells the caller when it is over. While it is up, the back
 * button acts as the skip button. ShowCinematicPopup is the way in, and IsValidCinematic tells
 * whether there is a prefab to play.
 */
#include "game/ui/cinematics/CinematicHandler.h"

#include "client-kit/assets/BundledReference.h"
#include "client-kit/navigation/PopupHandler.h"
#include "client-kit/sound/HvSoundController.h"
#include "data/CinematicData.h"
#include "data/GameObjectDataRef.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/ui/navigation/BackButtonController.h"
#include "game/ui/navigation/NavigationManager.h"

namespace Havrel {

CinematicHandler::CinematicHandler(Ref<Context> context, std::shared_ptr<const CinematicData> cinematic,
                                   Handler<> videoCompleteCallback)
    : _backButtonController(context->GetBinding<BackButtonController>()),
      _soundController(context->GetBinding<HvSoundController>()),
      _cinematicData(std::move(cinematic)),
      _videoCompleteCallback(std::move(videoCompleteCallback)) {}

void CinematicHandler::OnShow() {
    PopupHandler::OnShow();
    _soundController->StopMusic(true);
    // Bound to this very view, so OnClose has to take off the same binding, or back would still
    // call a view that is gone.
    _backButtonController->OnBackout += Bind<&CinematicView::OnSkipButtonClicked>(PopupView().Get());
    PopupView()->Initialize(*_cinematicData, Bind<&CinematicHandler::OnVideoComplete>(this));
}

void CinematicHandler::OnClose() {
    // The controller may be gone before the popup is.
    if (_backButtonController)
        _backButtonController->OnBackout -= Bind<&CinematicView::OnSkipButtonClicked>(PopupView().Get());
}

void CinematicHandler::OnVideoComplete() {
    // The popup may let go of its handler as it closes.
    const Handler<> callback = std::move(_videoCompleteCallback);
    // Closes first, so that the callback can go on to another screen. From here on only the local
    // callback is used, no member.
    Close();
    callback();
}

void ShowCinematicPopup(Context& context, std::shared_ptr<const CinematicData> cinematic,
                        Handler<> completion) {
    context.GetBinding<NavigationManager>()->ShowPopup<CinematicHandler>(
        &context, Ref(&context), std::move(cinematic), std::move(completion));
}

bool IsValidCinematic(const CinematicData* cinematic) {
    // The null test comes first, as the reference is read from the data.
    return cinematic && !GameObjectBundledRef(cinematic->CinematicPrefab).ReferenceIsNull();
}

}  // namespace Havrel

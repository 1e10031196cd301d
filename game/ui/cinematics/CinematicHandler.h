#pragma once

#include <memory>

#include "client-kit/navigation/PopupHandlerBase.h"
#include "core/events/Handler.h"
#include "core/life/Ref.h"
#include "game/ui/cinematics/CinematicView.h"

namespace Havrel {

class BackButtonController;
class Context;
class HvSoundController;
struct CinematicData;

/// One showing of a cinematic. The back key skips it, and the music stays off afterwards.
class CinematicHandler final : public PopupHandlerBase<CinematicView> {
public:
    CinematicHandler(Ref<Context> context, std::shared_ptr<const CinematicData> cinematic,
                     Handler<> videoCompleteCallback);

    bool HideInStack() const override { return false; }
    bool CanBackOut() const override { return false; }
    void OnShow() override;
    void OnClose() override;

private:
    void OnVideoComplete();

    const Ref<BackButtonController> _backButtonController;
    const Ref<HvSoundController> _soundController;
    const std::shared_ptr<const CinematicData> _cinematicData;
    Handler<> _videoCompleteCallback;
};

/// The completion runs once, however the cinematic ends.
void ShowCinematicPopup(Context& context, std::shared_ptr<const CinematicData> cinematic,
                        Handler<> completion = {});

/// Whether it names an asset.
bool IsValidCinematic(const CinematicData* cinematic);

}  // namespace Havrel

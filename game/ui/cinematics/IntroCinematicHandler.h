#pragma once

#include <cstdint>
#include <optional>

#include "client-kit/navigation/PopupHandlerBase.h"
#include "core/events/Handler.h"
#include "core/life/Ref.h"
#include "game/ui/cinematics/IntroCinematicView.h"

namespace Havrel {

class Context;
class GraphicsTierController;

/// One showing of the opening film:
///
///     const auto intro = navigation->ShowPopup<IntroCinematicHandler>(context);
///     intro->Initialize(context, {}, onEnded, {});
///     intro->Play();    // once nothing covers it any more
class IntroCinematicHandler final : public PopupHandlerBase<IntroCinematicView> {
public:
    void Initialize(Ref<Context> context, Handler<> fadeInDoneCallback, Handler<> videoCompleteCallback,
                    Handler<> videoPreloadedCallback);
    /// Before the popup is there, it plays as soon as that is so.
    void Play();

    bool HideInStack() const override { return false; }
    bool CanBackOut() const override { return false; }
    void OnShow() override;

private:
    void OnVideoComplete();

    Ref<GraphicsTierController> _graphics;
    Handler<> _fadeInDoneCallback;
    Handler<> _videoCompleteCallback;
    Handler<> _videoPreloadedCallback;
    std::optional<std::int64_t> _videoStartTime;
    bool _isIntroEnabled = false;
    bool _shallPlay = false;
};

}  // namespace Havrel

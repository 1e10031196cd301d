#pragma once

#include "client-kit/navigation/PopupViewBase.h"
#include "game/ui/navigation/CdnImage.h"
#include "game/ui/widgets/timers/TimerComponent.h"

namespace Havrel {

/// A title over a picture, a countdown, and a cross.
class InterstitialPopupViewBase : public PopupViewBase {
public:
    // With the names of the buttons
    Event<std::string> ClosePressed;
    Event<std::string> ActionPressed;

protected:
    /// Returns the dialog, for the rest.
    static Builder<RectTransform> BuildFrame(const Builder<InterstitialPopupViewBase>& ui);

    static void LoadImage(CdnImage& image, std::string link);
    void OnActionPressed() { ActionPressed("Action"); }
    Routine DoLeaveView() override;

    Wired<TextComponent> _title;
    Wired<CdnImage> _keyImage;
    Wired<CdnImage> _backgroundImage;
    Wired<CdnImage> _backgroundGradientImage;
    Wired<TimerComponent> _timer;

private:
    void OnClosePressed() { ClosePressed("Close"); }
};

}  // namespace Havrel

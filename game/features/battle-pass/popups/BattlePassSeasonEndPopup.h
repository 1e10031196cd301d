/*
 * Pairs a view that shows one picture with the handler that knows the picture's link. The handler
 * takes the link when it is made and passes it to Initialize in OnShow, after Build has wired the
 * picture.
 */
#pragma once

#include <string>

#include "client-kit/navigation/PopupHandlerBase.h"
#include "client-kit/navigation/PopupViewBase.h"
#include "engine/objects/Wired.h"
#include "game/ui/navigation/CdnImage.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// Tells that the trial is over, and the seasons begin.
class BattlePassSeasonEndPopupView final : public PopupViewBase {
public:
    static void Build(Builder<BattlePassSeasonEndPopupView>& ui);

    void Initialize(std::string imageLink) const {
        _background->Load(std::move(imageLink), "Failed to load image with path: [{}");
    }

private:
    Wired<CdnImage> _background;
};

class BattlePassSeasonEndPopupHandler final : public PopupHandlerBase<BattlePassSeasonEndPopupView> {
public:
    explicit BattlePassSeasonEndPopupHandler(std::string imageLink) : _imageLink(std::move(imageLink)) {}

    bool CanBackOut() const override { return true; }
    bool HideInStack() const override { return false; }
    void OnShow() override;

private:
    // Being const, it is copied for the view and not moved out, so it is still there if OnShow
    // runs again.
    const std::string _imageLink;
};

}  // namespace Havrel

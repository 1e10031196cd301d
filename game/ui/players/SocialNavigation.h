#pragma once

#include <string_view>
#include <utility>

#include "core/life/Ref.h"
#include "game/services/social/ISocialNavigation.h"

namespace Havrel {

class Context;

/// Shows the social layer's plain popups as the game's modals.
class SocialNavigation final : public Trackable, public ISocialNavigation {
public:
    explicit SocialNavigation(Ref<Context> root) : _root(std::move(root)) {}

    void ShowConfirmationPopup(ConfirmationPopupInfo info) override;
    void ShowYesNoPopup(YesNoPopupInfo info) override;
    void ShowFloatingNotification(std::string_view key) override;

private:
    const Ref<Context> _root;
};

}  // namespace Havrel

#pragma once

#include <utility>
#include <vector>

#include "core/events/Handler.h"
#include "core/life/Ref.h"

namespace Havrel {

class SocialManager;

/// The icons among which players may choose. This game has none.
class IGamerIcon {
public:
    virtual ~IGamerIcon() = default;

    virtual std::vector<int> GetAvailableIcons() const = 0;
    /// Shows the icon, and asks whether that is the one.
    virtual void ShowChangeGamerIconConfirmationView(int iconId, Handler<> onAgree) = 0;
};

struct ChangeGamerIconParameters {
    std::vector<int> IconIds;
    bool FirstTime = false;
    Handler<int> OnConfirm;
};

/// Drives a screen on which the player picks the icon beside his name.
class ChangeGamerIconController final : public Trackable {
public:
    ChangeGamerIconController(Ref<SocialManager> social, Ref<IGamerIcon> icons)
        : _social(std::move(social)), _icons(std::move(icons)) {}

    ChangeGamerIconParameters OnCreateUi(Handler<> close);

private:
    void OnSubmit(int iconId);

    const Ref<SocialManager> _social;
    const Ref<IGamerIcon> _icons;
    Handler<> _close;
};

}  // namespace Havrel

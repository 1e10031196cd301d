/*
 * Implements `IGamerIdNavigation` with the root context as its whole state, so no call depends on
 * an earlier one, and what a popup needs later has to travel with the popup.
 */
#pragma once

#include <utility>

#include "game/services/social/gamer-id/IGamerIdNavigation.h"

namespace Havrel {

class Context;

class GamerIdImplementation final : public Trackable, public IGamerIdNavigation {
public:
    explicit GamerIdImplementation(Ref<Context> root) : _root(std::move(root)) {}

    void ShowChangeGamerIdView(Change change) override;
    void ShowChangeGamerIdCoppaView(Change change) override;
    void ShowReportGamerIdView(Ref<PlayerInfo> player) override;
    void ShowError(GamerIdErrorType error) override;
    void ShowRenamePurchaseConfirmation(Handler<bool> onAnswered) override;

private:
    const Ref<Context> _root;
};

}  // namespace Havrel

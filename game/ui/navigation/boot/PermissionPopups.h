#pragma once

#include "game/ui/navigation/modals/ModalPopupViews.h"
#include "game/ui/navigation/notices/IGameNotice.h"

namespace Havrel {

class Context;

/// Asks whether the game may send notifications, before the device itself does.
class LocalNotificationPopupView final : public QuestionPopupView {
public:
    static void Build(Builder<LocalNotificationPopupView>& ui);
};

/// Explains the device's question about tracking. No device here has one.
class IdfaPermissionPopupView final : public ModalConfirmPopupView {};

/// Asks whether to fetch the design data anew.
class GameDataUpdateConfirmationView final : public QuestionPopupView {
public:
    static void Build(Builder<GameDataUpdateConfirmationView>& ui);
};

void ShowLocalNotificationPopup(Context& context, Handler<> closeCallback);
/// For when he has a reason for them. He is asked once, and not at all where a law restricts him.
void OfferNotifications(Context& context);
void ShowIdfaPermissionPopup(Context& context);
void ShowGameDataUpdateConfirmation(Context& context);

/// For devices that ask about tracking.
class IdfaPermissionGameNotice final : public IGameNotice {
public:
    GameNoticeType NoticeType() const override { return GameNoticeType::IdfaPermission; }
    GameNoticeLocation Location() const override { return GameNoticeLocation::MainHub; }
    GameNoticePriority Priority() const override { return GameNoticePriority::IdfaPermission; }
    bool ShouldShow(AHomeContext&, GameNoticeManager&) override { return false; }
    void ExecutePopup(AHomeContext& home, GameNoticeManager& manager) override;
};

}  // namespace Havrel

/*
 * A notice that keeps what its popup will need, the reputation, the place and two actions, until
 * ExecutePopup() is called. Its location is settled at construction, while its type and priority
 * are the same for each instance.
 */
#pragma once

#include <memory>

#include "core/events/Handler.h"
#include "core/life/Ref.h"
#include "data/GameNoticeType.h"
#include "game/ui/navigation/notices/IGameNotice.h"

namespace Havrel {

class AHomeContext;
class GameNoticeManager;
class LivingWorldLocationModel;
struct MilestoneResource;

/// Offers to go to a mission that reputation has opened.
class ReputationGameNotice final : public IGameNotice {
public:
    // `confirmCallback` runs when the player chooses to go, `backoutCallback` on any other answer.
    ReputationGameNotice(std::shared_ptr<const MilestoneResource> reputationType,
                         Ref<LivingWorldLocationModel> location, Handler<> confirmCallback,
                         Handler<> backoutCallback, bool immediate);

    GameNoticeType NoticeType() const override { return GameNoticeType::Reputation; }
    GameNoticeLocation Location() const override { return _noticeLocation; }
    GameNoticePriority Priority() const override { return GameNoticePriority::Reputation; }
    bool ShowDuringFtue() const override { return true; }
    void ExecutePopup(AHomeContext& home, GameNoticeManager& manager) override;

private:
    const GameNoticeLocation _noticeLocation;
    const std::shared_ptr<const MilestoneResource> _reputationType;
    const Ref<LivingWorldLocationModel> _location;
    // Const, so ExecutePopup() copies both actions into the popup's callback and leaves these in
    // place.
    const Handler<> _confirmCallback;
    const Handler<> _backoutCallback;
};

}  // namespace Havrel

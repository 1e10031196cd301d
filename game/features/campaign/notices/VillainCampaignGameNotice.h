/*
 * A notice with a fixed type, place and priority that carries one action for when its popup is
 * answered. ExecutePopup() writes the setting that marks the popup as seen, but does not read it
 * before showing.
 */
#pragma once

#include "core/events/Handler.h"
#include "data/GameNoticeType.h"
#include "game/ui/navigation/notices/IGameNotice.h"

namespace Havrel {

class AHomeContext;
class GameNoticeManager;

/// Tells of the villains' campaign, and notes in the settings that it has.
class VillainCampaignGameNotice final : public IGameNotice {
public:
    explicit VillainCampaignGameNotice(Handler<> closedAction) : _closedAction(std::move(closedAction)) {}

    GameNoticeType NoticeType() const override { return GameNoticeType::VillainCampaign; }
    GameNoticeLocation Location() const override { return GameNoticeLocation::LivingWorld; }
    GameNoticePriority Priority() const override { return GameNoticePriority::VillainCampaign; }
    void ExecutePopup(AHomeContext& home, GameNoticeManager& manager) override;

private:
    const Handler<> _closedAction;
};

}  // namespace Havrel

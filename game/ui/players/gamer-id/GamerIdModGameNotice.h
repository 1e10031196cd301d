#pragma once

#include "game/ui/navigation/notices/IGameNotice.h"

namespace Havrel {

/// Has a player take another name, when his has been refused or reset, or he is in a guild without one.
class GamerIdModGameNotice final : public IGameNotice {
public:
    /// For the home, whenever the player arrives there.
    static void RegisterIfNeeded(AHomeContext& home);

    GameNoticeType NoticeType() const override { return GameNoticeType::GamerIdModeration; }
    GameNoticeLocation Location() const override { return GameNoticeLocation::MainHub; }
    GameNoticePriority Priority() const override { return GameNoticePriority::GamerIdModeration; }
    void ExecutePopup(AHomeContext& home, GameNoticeManager& manager) override;
};

}  // namespace Havrel

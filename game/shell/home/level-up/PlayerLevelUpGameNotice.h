#pragma once

#include "game/ui/navigation/notices/IGameNotice.h"

namespace Havrel {

/// Claims a level that the player has reached and shows it, wherever he is, in the tutorial too.
class PlayerLevelUpGameNotice final : public IGameNotice {
public:
    GameNoticeType NoticeType() const override { return GameNoticeType::PlayerLevelUp; }
    GameNoticeLocation Location() const override {
        return GameNoticeLocation::LivingWorld | GameNoticeLocation::Quest | GameNoticeLocation::Immediate;
    }
    GameNoticePriority Priority() const override { return GameNoticePriority::PlayerLevelUp; }
    bool ShowDuringFtue() const override { return true; }
    bool ShouldShow(AHomeContext& home, GameNoticeManager& manager) override;
    void ExecutePopup(AHomeContext& home, GameNoticeManager& manager) override;
};

}  // namespace Havrel

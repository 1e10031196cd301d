#pragma once

#include "game/ui/navigation/notices/IGameNotice.h"

namespace Havrel {

/// Shows a level that has been claimed, wherever the player is, in the tutorial too.
class PlayerLevelUpGameNotice final : public IGameNotice {
public:
    explicit PlayerLevelUpGameNotice(int playerLevel) : _playerLevel(playerLevel) {}

    GameNoticeType NoticeType() const override { return GameNoticeType::PlayerLevelUp; }
    GameNoticeLocation Location() const override {
        return GameNoticeLocation::LivingWorld | GameNoticeLocation::Quest | GameNoticeLocation::Immediate;
    }
    GameNoticePriority Priority() const override { return GameNoticePriority::PlayerLevelUp; }
    bool ShowDuringFtue() const override { return true; }
    void ExecutePopup(AHomeContext& home, GameNoticeManager& manager) override;

private:
    const int _playerLevel;
};

}  // namespace Havrel

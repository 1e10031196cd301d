#pragma once

#include "game/ui/navigation/notices/IGameNotice.h"

namespace Havrel {

/// Shows the calendars in the hub while one has a day to collect.
class DailyLoginGameNotice final : public IGameNotice {
public:
    GameNoticeType NoticeType() const override { return GameNoticeType::DailyLoginBonus; }
    GameNoticeLocation Location() const override { return GameNoticeLocation::MainHub; }
    GameNoticePriority Priority() const override { return GameNoticePriority::DailyLoginBonus; }
    bool ShouldShow(AHomeContext& home, GameNoticeManager& manager) override;
    void ExecutePopup(AHomeContext& home, GameNoticeManager& manager) override;
};

}  // namespace Havrel

#include "game/shell/tutorial/FtueGameNotice.h"

#include "game/features/campaign/LivingWorldService.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/notices/GameNoticeManager.h"

namespace Havrel {

struct FtueGameNotice::Kind {
    GameNoticeType Type;
    GameNoticePriority Priority;
    bool ClosesNodeDetail = false;
    bool WaitsForLevelUp = false;
};

std::shared_ptr<FtueGameNotice> FtueGameNotice::Create(GameNoticeType type, Handler<> handOver) {
    static constexpr Kind Kinds[] = {
        {GameNoticeType::GenericFtue, GameNoticePriority::GenericFtue},
        {GameNoticeType::CloseNodeDetailFtue, GameNoticePriority::CloseNodeDetailFtue, true},
        {GameNoticeType::AfterPlayerUpFtue, GameNoticePriority::AfterPlayerUpFtue, true, true},
    };
    const Kind* const kind = std::ranges::find(Kinds, type, &Kind::Type);
    return kind == std::end(Kinds) ? nullptr : std::make_shared<FtueGameNotice>(*kind, std::move(handOver));
}

GameNoticeType FtueGameNotice::NoticeType() const { return _kind.Type; }

GameNoticeLocation FtueGameNotice::Location() const {
    return GameNoticeLocation::Immediate | GameNoticeLocation::LivingWorld;
}

GameNoticePriority FtueGameNotice::Priority() const { return _kind.Priority; }

bool FtueGameNotice::ShouldShow(AHomeContext&, GameNoticeManager& manager) {
    return !_kind.WaitsForLevelUp || !manager.ContainsNotice(GameNoticeType::PlayerLevelUp);
}

void FtueGameNotice::ExecutePopup(AHomeContext& home, GameNoticeManager&) {
    if (_kind.ClosesNodeDetail) home.GetBinding<LivingWorldService>()->CloseNodeDetail();
    _handOver();
}

}  // namespace Havrel

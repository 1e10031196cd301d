#include "game/shell/tutorial/FtueGameNotice.h"

#include "game/features/campaign/LivingWorldService.h"
#include "game/shell/home/HomeNavigationController.h"
#include "game/shell/home/level-up/PlayerLevelUpController.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/notices/GameNoticeManager.h"

namespace Havrel {

struct FtueGameNotice::Kind {
    GameNoticeType Type;
    GameNoticePriority Priority;
    bool ClosesNodeDetail = false;
};

std::shared_ptr<FtueGameNotice> FtueGameNotice::Create(GameNoticeType type, TutorialViewEnum place,
                                                       Handler<> handOver) {
    static constexpr Kind Kinds[] = {
        {GameNoticeType::GenericFtue, GameNoticePriority::GenericFtue},
        {GameNoticeType::CloseNodeDetailFtue, GameNoticePriority::CloseNodeDetailFtue, true},
        {GameNoticeType::AfterPlayerUpFtue, GameNoticePriority::AfterPlayerUpFtue, true},
    };
    const Kind* const kind = std::ranges::find(Kinds, type, &Kind::Type);
    return kind == std::end(Kinds) ? nullptr
                                   : std::make_shared<FtueGameNotice>(*kind, place, std::move(handOver));
}

GameNoticeType FtueGameNotice::NoticeType() const { return _kind.Type; }

GameNoticeLocation FtueGameNotice::Location() const {
    return GameNoticeLocation::Immediate | GameNoticeLocation::LivingWorld;
}

GameNoticePriority FtueGameNotice::Priority() const { return _kind.Priority; }

bool FtueGameNotice::ShouldShow(AHomeContext& home, GameNoticeManager& manager) {
    // What a level opens is still closed until it has been claimed.
    if (manager.ContainsNotice(GameNoticeType::PlayerLevelUp) ||
        home.GetBinding<PlayerLevelUpController>()->LevelUpPopupNeeded() ||
        home.GetBinding<HomeNavigationController>()->HasScreens())
        return false;
    const NavigationModel& views = home.GetBinding<NavigationManager>()->Model();
    const auto* const view = dynamic_cast<const ILandmarkView*>(views.CurrentView().Get());
    const Landmark wanted =
        _place == TutorialViewEnum::MainHubView ? Landmark::MainHub : Landmark::LivingWorld;
    return view && view->GetLandmark() == wanted && !views.CurrentPopup();
}

void FtueGameNotice::ExecutePopup(AHomeContext& home, GameNoticeManager&) {
    if (_kind.ClosesNodeDetail) home.GetBinding<LivingWorldService>()->CloseNodeDetail();
    _handOver();
}

}  // namespace Havrel

/*
 * Lets a waiting tutorial take its turn among the home screen's notices. Create picks the fixed
 * settings for a notice type, ShouldShow checks that the right place is in front and undisturbed,
 * and ExecutePopup clears the node detail where needed and calls the handler it was given. That
 * handler is what begins the tutorial.
 */
#include "game/shell/tutorial/FtueGameNotice.h"

#include "data/TutorialData.h"
#include "data/TutorialStateData.h"
#include "game/features/campaign/LivingWorldService.h"
#include "game/features/campaign/map/CampaignNodeUnlockTransitionController.h"
#include "game/shell/home/HomeNavigationController.h"
#include "game/shell/home/level-up/PlayerLevelUpController.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/notices/GameNoticeManager.h"
#include "models/requirements/RequirementService.h"
#include "models/tutorial/TutorialModel.h"

namespace Havrel {
namespace {

// True as well when no tutorial data is found, since there is then nothing to require.
bool AreRequirementsMet(AHomeContext& home) {
    const auto tutorials = home.GetBinding<TutorialModel>();
    const auto tutorial = tutorials->GetCurrentTutorialData(tutorials->GetWaitingTutorialStateData().get());
    return !tutorial || home.GetBinding<RequirementService>()->AreRequirementsMet(tutorial->Requirements);
}

}  // namespace

struct FtueGameNotice::Kind {
    GameNoticeType Type;
    GameNoticePriority Priority;
    bool ClosesNodeDetail = false;
};

std::shared_ptr<FtueGameNotice> FtueGameNotice::Create(GameNoticeType type, TutorialViewEnum place,
                                                       Handler<> handOver) {
    // The notice keeps a reference to its row and not a copy, so the table has to be static to
    // outlive this call.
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

bool FtueGameNotice::ShouldShow(AHomeContext& home, GameNoticeManager&) {
    // What a level opens is still closed until it has been claimed, and stays so when the server refuses it.
    const auto levels = home.GetBinding<PlayerLevelUpController>();
    // A level that is due blocks in any case. After a refused claim the tutorial may still come,
    // provided its own requirements are met without that level.
    if (levels->IsLevelUpDue() || (levels->WasRefused() && !AreRequirementsMet(home))) return false;
    const auto ways = home.GetBinding<HomeNavigationController>();
    const NavigationModel& views = home.GetBinding<NavigationManager>()->Model();
    const auto* const view = dynamic_cast<const ILandmarkView*>(views.CurrentView().Get());
    // Any place other than the main hub is looked for in the living world.
    const Landmark wanted =
        _place == TutorialViewEnum::MainHubView ? Landmark::MainHub : Landmark::LivingWorld;
    // A view that is no landmark makes the cast give null, and the notice then waits like it does
    // under a popup.
    if (!view || view->GetLandmark() != wanted || views.CurrentPopup() || ways->HasScreens()) return false;
    const auto place = ways->CurrentContext();
    // Without a context, or without this controller in it, no chapter counts as opening.
    const auto chapters = place ? place->TryGetBinding<CampaignNodeUnlockTransitionController>() : nullptr;
    return !chapters || !chapters->IsOpeningChapter();
}

void FtueGameNotice::ExecutePopup(AHomeContext& home, GameNoticeManager&) {
    // The detail is closed before the handover, so that the step doesn't start beneath it.
    if (_kind.ClosesNodeDetail) home.GetBinding<LivingWorldService>()->CloseNodeDetail();
    _handOver();
}

}  // namespace Havrel

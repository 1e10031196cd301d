/*
 * Fills the profile tab from the models and answers its clicks. The constructor subscribes and
 * paints nothing; OnEnterTab does the full fill. After that, updates repaint the part they
 * concern: resources the progress, the roster the teams, an edited profile the portrait, title,
 * progress and top bar. Each repaint reads the models again, so no copy of their values is kept
 * here that could grow stale.
 */
#include "game/features/profile/screen/PlayerProfileTabController.h"

#include "backend/core/session/SessionInformation.h"
#include "data/CharacterTeamState.h"
#include "data/FactionTeamsState.h"
#include "data/PlayerLevelConfig.h"
#include "data/ResourceState.h"
#include "data/RosterState.h"
#include "data/TeamState.h"
#include "data/localization/LocalizationUtil.h"
#include "data/player/PlayerLevels.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/features/profile/ProfileService.h"
#include "game/features/profile/editor/PlayerProfileEditorController.h"
#include "game/features/profile/screen/PlayerProfileTab.h"
#include "game/services/app-core/contexts/AppContext.h"
#include "game/services/social/SocialManager.h"
#include "game/services/social/gamer-id/GamerIdManager.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/navigation/floating/FloatingNotificationController.h"
#include "models/profile/AppModel.h"
#include "models/profile/PlayerInfoModel.h"
#include "models/resources/ResourceModel.h"
#include "models/roster/RosterModel.h"
#include "models/state/PlayerStateService.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

PlayerProfileTabController::PlayerProfileTabController(Ref<Context> context, Ref<PlayerProfileTab> view)
    : _context(std::move(context)),
      _view(std::move(view)),
      _playerInfoModel(_context->GetBinding<PlayerInfoModel>()) {
    using Self = PlayerProfileTabController;
    _view->PortraitMenuClickedEvent += Bind<&Self::OnPortraitMenuClicked>(this);
    _view->TitleMenuClickedEvent +=
        {this, [this] {
             PlayerProfileEditorController::ShowPlayerProfileEditor(*_context, ProfileElementEnum::Titles);
         }};
    _view->GamerIdClickedEvent += {this, [this] { KeepPressed(Rename()); }};
    _context->GetBinding<ProfileService>()->PlayerProfileEdited += Bind<&Self::OnPlayerProfileEdited>(this);
    _context->GetBinding<SocialManager>()->GetManager<GamerIdManager>().PendingValidation +=
        Bind<&Self::OnPendingValidation>(this);
    // The state handed to the listener is ignored. ShowProgress shows whatever ResourceModel holds
    // at that moment, so it relies on the model being up to date when listeners run.
    _context->GetBinding<PlayerStateService>()->RegisterUpdateListener<ResourceState>(
        {this, [this](const std::shared_ptr<ResourceState>&) { ShowProgress(); }});
    // Saved teams name their characters by Uid and the roster supplies the rest, so a roster
    // change can alter the teams shown though the teams themselves stay the same.
    _context->GetBinding<PlayerStateService>()->RegisterUpdateListener<RosterState>(
        {this, [this](const std::shared_ptr<RosterState>&) { SetupPlayerTeams(); }});
}

void PlayerProfileTabController::OnEnterTab() const {
    ShowPortraitAndTitle();
    ShowGamerId();
    ShowProgress();
    // The support key and versions are set here and in no repaint, so a change while the tab is
    // open shows at the next entry.
    _view->SetSupportKey(_context->GetBinding<OvrinNet::SessionInformation>()->Current().CustomerId);
    _view->SetVersions(AppContext::AppVersion(), _context->GetBinding<AppModel>()->ServerExtensionVersion);
    SetupPlayerTeams();
}

void PlayerProfileTabController::ShowGamerId() const {
    const auto player = _context->GetBinding<SocialManager>()->LocalPlayer();
    _view->Profile().SetGamerId(player->Alias(), player->Tag());
}

void PlayerProfileTabController::ShowPortraitAndTitle() const {
    _view->Profile().Portrait().Initialize(*_playerInfoModel);
    _view->Profile().SetTitleDisplay(_playerInfoModel->GetTitle().get());
}

void PlayerProfileTabController::ShowProgress() const {
    constexpr int MaxLevel = 50;
    const auto resources = _context->GetBinding<ResourceModel>();
    const auto amountOf = [&](PseudoEnums::Milestone milestone) {
        return resources->GetResourceAmount(PseudoEnumConverter::GetUid(milestone));
    };
    const auto config = _context->GetBinding<IDatabaseService>()->GetConfig<PlayerLevelConfig>();
    // Compared as 64-bit and capped before the cast: 3000000000 becomes 2147483647 instead of
    // turning into a negative number. There is no lower cap.
    const int xp = static_cast<int>(
        std::min<std::int64_t>(amountOf(PseudoEnums::Milestone::XP_Player), std::numeric_limits<int>::max()));
    const int level = GetPlayerLevel(*config, xp);
    const bool isAtMaxLevel = level >= MaxLevel;
    // The bar counts from the start of the current level. With 1200 xp, in a level that begins at
    // 1000 and requires 500, it gets 200 of 500. From MaxLevel on, both numbers are 0 and the flag
    // alone tells the view what to draw.
    _view->SetPlayerXpBar(level, isAtMaxLevel ? 0 : xp - GetCumulativeXpForLevel(*config, level),
                          isAtMaxLevel ? 0 : GetRequiredXpForLevel(*config, level), isAtMaxLevel);
    // Reputation is a resource amount too, which is why the resource listener covers it along with
    // the xp.
    _view->Profile().SetReputation(amountOf(PseudoEnums::Milestone::BattlePass_Points));
}

void PlayerProfileTabController::SetupPlayerTeams() const {
    const auto roster = _context->GetBinding<RosterModel>();
    const FactionTeamsState& saved = _playerInfoModel->GetCurrentFactionTeamsState();
    std::vector<ProfileView::Team> teams;
    for (const auto& team : saved.Teams) {
        ProfileView::Team& members = teams.emplace_back();
        for (const auto& slot : team->CharacterTeamStates) {
            // A slot counts as empty without a character or with an empty Uid. It still adds a
            // nullptr, so the others keep their places: A, empty, C becomes A, nullptr, C.
            const bool isEmpty = !slot->Character || slot->Character->Uid.empty();
            members.push_back(isEmpty ? nullptr : roster->GetCharacter(slot->Character->Uid));
        }
    }
    // The saved index can be passed on as it is, because each saved team got an entry above, even
    // one with no members.
    _view->Profile().SetPlayerTeams(std::move(teams), saved.CurrentFactionTeamIndex);
}

void PlayerProfileTabController::OnPortraitMenuClicked() const {
    // Titles open first when they alone have something new. With new portraits, with both, or with
    // nothing new, the editor opens on the portraits.
    const bool onlyTitlesAreNew = _playerInfoModel->PortraitInventory.NewlyUnlockedElements().empty() &&
                                  !_playerInfoModel->TitleInventory.NewlyUnlockedElements().empty();
    PlayerProfileEditorController::ShowPlayerProfileEditor(
        *_context, onlyTitlesAreNew ? ProfileElementEnum::Titles : ProfileElementEnum::Portraits);
}

void PlayerProfileTabController::OnPlayerProfileEdited() const {
    ShowPortraitAndTitle();
    ShowProgress();
    _context->GetBinding<ITopBar>()->UpdatePortrait();
}

void PlayerProfileTabController::OnPendingValidation() const {
    _context->GetBinding<FloatingNotificationController>()->OnAddNotification(
        {LocalizationUtil::Localize("IDS_GLOBAL_ID_POP_PENDING_DESC")});
}

Task<> PlayerProfileTabController::Rename() {
    co_await _context->GetBinding<SocialManager>()->GetManager<GamerIdManager>().ChangeGamerIdAsync(
        ChangeGamerIdContext::Rename);
    // Runs after the manager is done and reads LocalPlayer again, so it shows the alias held by
    // then. If the change throws, this repaint is skipped.
    ShowGamerId();
}

}  // namespace Havrel

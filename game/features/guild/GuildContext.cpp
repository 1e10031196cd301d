/*
 * Brings the player into the guild screen: sets up the bars, keeps his public profile current, and
 * shows either the guild view or a locked view. LoadContext runs these steps in order, and
 * ShowFirstScreen makes the choice, creating the controllers only when the feature is open to him.
 * OnNewGuild is subscribed before that, so it has to cope with there being no controller. It uses
 * _shown to tell a different guild from news about the same one.
 */
#include "game/features/guild/GuildContext.h"

#include "data/FeatureData.h"
#include "data/PlayerPublicInfo.h"
#include "data/PublicPlayerState.h"
#include "data/ResourceState.h"
#include "data/RosterState.h"
#include "data/TeamsState.h"
#include "data/database/IDatabaseService.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/features/guild/browser/FindGuildController.h"
#include "game/features/guild/browser/GuildBrowserController.h"
#include "game/features/guild/browser/JoinGuildController.h"
#include "game/features/guild/chat/GuildChatController.h"
#include "game/features/guild/editor/EditGuildController.h"
#include "game/features/guild/members/MemberActions.h"
#include "game/features/guild/members/PlayerPublicProfileController.h"
#include "game/features/guild/profile/GuildProfileController.h"
#include "game/features/guild/raid/GuildRaidController.h"
#include "game/features/guild/screen/GuildController.h"
#include "game/features/guild/screen/GuildLockedView.h"
#include "game/features/guild/screen/GuildNavigation.h"
#include "game/features/guild/screen/GuildView.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/services/social/SocialManager.h"
#include "game/services/social/guild/GuildManager.h"
#include "game/services/tracking/facades/GameInteractionDi2Analytics.h"
#include "game/ui/navigation/GoToAndRegisterView.h"
#include "game/ui/navigation/NavigationTrackingService.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "models/requirements/RequirementService.h"
#include "models/requirements/RequirementTexts.h"
#include "models/state/PlayerStateService.h"
#include "models/tutorial/ITutorial.h"
#include "runtime-kit/extensions/DictionaryExtensions.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

void GuildContext::Preload(NavigationManager& navigation) { navigation.PreloadView<GuildView>(); }

Routine GuildContext::LoadContext() {
    const auto social = GetBinding<SocialManager>();
    // Not awaited, so the screen doesn't wait for the reply. ShowFirstScreen takes whatever guild
    // the model has by then, and later changes arrive through OnNewGuild.
    Forget(social->GetManager<GuildManager>().GetCurrentGuild({.WithGamerIds = true}));

    GetBinding<ITopBar>()->ShowBar();
    GetBinding<ITopBar>()->TogglePortrait(true);
    const auto toHub = [this] { GetBinding<IHomeNavigationController>()->SwitchContext(ContextId::MainHub); };
    GetBinding<IBottomBar>()->SetBottomBarState(
        {.Layout = ButtonLayout::CloseButton, .BackAction = {this, toHub}});

    social->GetModel<GuildModel>().OnNewGuild += Bind<&GuildContext::OnNewGuild>(this);
    // Copied once at the start, so that the profile is there before the first update comes.
    CopyOwnProfile();
    GetBinding<PlayerStateService>()->RegisterUpdateListener<IState>(
        {this, [this](const auto&) { CopyOwnProfile(); }});

    // Awaited, so that the visit is reported only after a screen is up. The locked view counts as
    // a visit too.
    co_yield ShowFirstScreen();
    ReportEntry();
    co_yield Context::LoadContext();
}

Routine GuildContext::ShowFirstScreen() {
    const auto feature = FeatureOf(*this, PseudoEnums::Feature::Guild);
    // The null check has to stay first, as the other conditions read through the feature. A
    // feature that is missing, disabled or has unmet requirements leads to the locked view.
    if (feature && feature->IsEnabled &&
        GetBinding<RequirementService>()->AreRequirementsMet(feature->Requirements)) {
        co_yield GoToAndRegisterView<GuildView>(this);
        // The controllers are bound after GuildView is registered, since they fetch it, and before
        // GuildController is asked for below.
        RegisterBindings();
        // Noted before anything is shown, so that the next OnNewGuild has a guild to compare with.
        // Otherwise news of the guild already on screen would look like a change and could close
        // the panel the player is in.
        _shown = GetBinding<SocialManager>()->GetModel<GuildModel>().Guild();
        GetBinding<GuildController>()->ShowGuildView();
        co_return;
    }
    co_yield GoToAndRegisterView<GuildLockedView>(this);
    // The text is empty if there is no feature or it has no requirements to list.
    GetBinding<GuildLockedView>()->Initialize(
        feature && !feature->Requirements.empty()
            ? GetRequirementsLocalization(feature->Requirements, *GetBinding<IDatabaseService>(), false)
            : "");
}

void GuildContext::RegisterBindings() {
    // GuildNavigation comes first because each of the others depends on it.
    InstantiateInjectAndBind({
        ServiceOf<GuildNavigation, Context>(),
        ServiceOf<GuildController, GuildNavigation>(),
        ServiceOf<GuildBrowserController, GuildNavigation>(),
        ServiceOf<FindGuildController, GuildNavigation>(),
        ServiceOf<GuildProfileController, GuildNavigation>(),
        ServiceOf<EditGuildController, GuildNavigation>(),
        ServiceOf<JoinGuildController, GuildNavigation>(),
        ServiceOf<MemberActions, GuildNavigation>(),
        ServiceOf<PlayerPublicProfileController, GuildNavigation>(),
        ServiceOf<GuildChatController, GuildNavigation>(),
        ServiceOf<GuildRaidController, GuildNavigation>(),
    });
}

void GuildContext::ReportEntry() {
    // The tutorial may not be bound, and is then skipped.
    if (const auto tutorial = TryGetBinding<ITutorial>())
        tutorial->OnEnterView(TutorialViewEnum::GuildScreen);
    GetBinding<NavigationTrackingService>()->UpdateOrAddTrigger(BaseNavigationTrigger::ForGameMode(
        GameModeSubTrigger::Guild, GameModeOutcomeSubTrigger::BattleNotStarted));
    GetBinding<GameInteractionDi2Analytics>()->SendGuildOpenedEvent();
}

void GuildContext::CopyOwnProfile() {
    const auto states = GetBinding<PlayerStateService>();
    // A new object for each copy, so that one handed over earlier isn't altered while somebody
    // reads it.
    const auto profile = std::make_shared<PlayerPublicInfo>();
    profile->PlayerState = states->Get<PublicPlayerState>();
    profile->TeamsState = states->Get<TeamsState>();
    profile->RosterState = states->Get<RosterState>();
    // A player without this resource gets 0.
    profile->HeroReputation =
        GetValueOr(states->Get<ResourceState>()->Resources,
                   PseudoEnumConverter::GetUid(PseudoEnums::Milestone::BattlePass_Points), 0);
    GetBinding<SocialManager>()->LocalPlayer()->SetGameInfo(profile);
}

void GuildContext::OnNewGuild(bool fromUserAction) {
    // Null on the locked screen, and until ShowFirstScreen has bound the controllers. There is no
    // panel to change then.
    const auto controller = TryGetBinding<GuildController>();
    if (!controller) return;
    const auto& guild = GetBinding<SocialManager>()->GetModel<GuildModel>().Guild();
    // Stored even if the method returns below, so that the next call compares with the latest
    // guild. Pointers are compared, not contents: after guild A, the first call with B gives true
    // and a second with the same B gives false.
    const bool isAnother = std::exchange(_shown, guild) != guild;
    // What he has done himself is seen through by the panel that he is in, and a fetch closes none.
    if (!GetBinding<GuildNavigation>()->IsOnMainPanel() && (fromUserAction || !isAnother)) return;
    // Away from the main panel, only a change made by others gets this far. If he is removed from
    // guild A, say, the guild differs and fromUserAction is false, so ShowGuildView replaces the
    // panel he had open.
    fromUserAction ? controller->ShowMainPanel() : controller->ShowGuildView();
}

}  // namespace Havrel

/*
 * Holds the fixed list of view names and answers lookups of their templates. The constructor
 * enters each name with a null template, Set later fills entries in, and Get reads them. Because
 * the names are entered up front, a view that merely has no template yet can be told from a name
 * that doesn't exist, and only the latter is logged.
 */
#include "data/presentation/views/ViewsManifest.h"

#include <fmt/format.h>

#include "data/logging/HvLogger.h"

namespace Havrel {

namespace {

// A new view needs its name here before Set or Get can be used with it. The spelling has to be
// taken over as it stands: PvpPreBattleView and PvPLeaderboardView differ in their capitals, and
// MilestoneEventScoringRulesPopup is the one name that doesn't end in View, so names can't be
// derived by a rule.
constexpr std::string_view Names[] = {
    "BattleView",
    "BottomBarView",
    "TopBarView",
    "PlayerProfileView",
    "GuildView",
    "GuildedView",
    "UnGuildedView",
    "GuildLockedView",
    "GuildEditView",
    "GuildPublicProfileView",
    "PlayerPublicProfileView",
    "LivingWorldView",
    "MainHubView",
    "RostersView",
    "CharacterManagementView",
    "ServerDebugView",
    "PreBattleView",
    "GameDataUpdateConfirmationView",
    "NarrativeSequenceView",
    "ItemShopView",
    "OfferShopView",
    "ShopGachaOddsPopupView",
    "CharacterTooltipView",
    "RaidBossTooltipView",
    "SecondaryStatsView",
    "ItemTooltipView",
    "SynergyTooltipView",
    "QuestsView",
    "InventoryView",
    "CheatsView",
    "AssetsViewerView",
    "TutorialView",
    "LocatorView",
    "MailboxView",
    "EventHubView",
    "ObjectiveToasterView",
    "PvpCasualMainView",
    "PvpCasualDefenseTeamManagementView",
    "PvpCasualMatchmakingView",
    "PvpCasualPreBattleView",
    "StrongholdManagementView",
    "StrongholdDefenseTeamManagementView",
    "PvpPreBattleView",
    "PvPLeaderboardView",
    "GachaView",
    "GachaOpeningSequenceView",
    "CharacterRevealView",
    "GachaSummaryView",
    "BattleNarrativeSequenceView",
    "ChallengeEventView",
    "ThematicEventView",
    "ScannerView",
    "ChoiceNodeView",
    "CampaignView",
    "EnemyTeamDetailsPopupView",
    "BattlePassView",
    "LocationSelectorView",
    "AccountConflictPopupView",
    "AppleLoginView",
    "GoogleLoginView",
    "LegalPopupView",
    "AgeGatePopupView",
    "AppUpdatePopupView",
    "ActionPopupView",
    "ModalConfirmPopupView",
    "ModalYesNoPopupView",
    "ModalTwoChoicesOverloadingPopupView",
    "ModalTwoChoicesTwoTextsPopupView",
    "ConfirmPurchasePopupView",
    "RewardPopupView",
    "UpsellPopupView",
    "InsufficientResourcesPopupView",
    "PlayerLevelUpPopupView",
    "ChangeGamerIdPopupView",
    "CoppaChangeGamerIdPopupView",
    "ChangeGuildIconPopupView",
    "GuildCreatedPopupView",
    "GuildJoinedPopupView",
    "PlayerSearchPopupView",
    "ReportPopupView",
    "MilestoneEventScoringRulesPopup",
    "TrainPanelLevelUpPopupView",
    "RecruitPopupView",
    "RaidBossInfoPopupView",
    "RaidBossClaimRewardPopupView",
    "RaidBossInstructionsPopupView",
    "BattlePassUpsellHeroPopupView",
    "BattlePassUpsellVillainPopupView",
    "BattlePassUpsellPremiumPopupView",
    "BattlePassInfoPopupView",
    "BattlePassSeasonEndPopupView",
    "IdfaPermissionPopupView",
    "DailyLoginPopupView",
    "PvpPromotePopupView",
    "RedeemablePopupView",
    "LongServerCallPopupView",
    "RateLimitExceededPopupView",
    "IntroCinematicView",
    "CinematicView",
    "VillainCampaignPopupView",
    "ReputationMissionPopupView",
    "PvpCasualBattleLogPopupView",
    "PvPInfoPopupView",
    "PvPRewardsPopupView",
    "GachaOddsInfoPopupView",
    "CampaignDetailedMissionNodePopupView",
    "GroupBonusPopupView",
    "ThematicEventDetailedMissionNodePopupView",
    "ChallengeEventDetailedMissionNodePopupView",
    "RateAppPopupView",
    "LocalNotificationPopupView",
    "FriendInvitePopupView",
    "PlayerProfileEditorView",
    "InterstitialPopupView",
    "CharacterUpgradeInterstitialPopupView",
    "ShowcaseBattleItemView",
    "ShowcaseCurrencyView",
    "ShowcaseEventView",
    "ShowcaseGearView",
    "ShowcaseRecruitmentShardView",
};

}  // namespace

// After this the manifest has its full set of names, each with a null template. Views() therefore
// also lists views that have not been given one.
ViewsManifest::ViewsManifest() {
    // Exactly one entry is added per name, so this makes room for all of them at once.
    _views.reserve(std::size(Names));
    for (const std::string_view name : Names)
        _views.Add(std::string(name), nullptr);
}

// Returns a shared pointer of its own, so the caller's template stays alive even if Set replaces
// the entry afterwards.
ViewsManifest::View ViewsManifest::Get(std::string_view viewName) const {
    // Tests whether the entry exists, not whether it has a template. On a fresh manifest
    // "GuildView" is found and its null is returned without a log entry, whereas "ShopView", which
    // is not in the list, falls through to the error.
    if (const auto* view = _views.Find(viewName)) return *view;
    // An unknown name is logged but doesn't throw, so callers have to expect null in both cases.
    HvLogger::LogError(
        fmt::format("View '{}' could not be mapped to a view: it isn't in ViewsManifest.cpp", viewName));
    return nullptr;
}

}  // namespace Havrel

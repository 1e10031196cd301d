/*
 * Fills one `Commands` object by handing it to the registration function of each feature in turn,
 * from sessions and logins to the tutorial. That object is all the functions are given here, so
 * whatever else a handler needs has to reach it in another way. The constructor of `Server` calls
 * this with its own commands while it holds `Lock`. It adds the status service itself afterwards,
 * as that one needs the addresses of the server. A feature that is added to the program has to be
 * called here as well, or its commands stay unregistered.
 */
#include "stand-in/Features.h"

#include "stand-in/accounts/GamerIds.h"
#include "stand-in/accounts/Logins.h"
#include "stand-in/accounts/Sessions.h"
#include "stand-in/battles/Battles.h"
#include "stand-in/battles/MissionBattles.h"
#include "stand-in/campaign/Campaign.h"
#include "stand-in/chat/Chat.h"
#include "stand-in/economy/Economy.h"
#include "stand-in/events/MissionEvents.h"
#include "stand-in/game/ContentServer.h"
#include "stand-in/game/Databases.h"
#include "stand-in/game/LiveEvents.h"
#include "stand-in/game/PlayerStates.h"
#include "stand-in/matchmaking/Matchmaking.h"
#include "stand-in/objectives/Objectives.h"
#include "stand-in/platform/Mail.h"
#include "stand-in/platform/PushService.h"
#include "stand-in/platform/Storage.h"
#include "stand-in/pvp/Duels.h"
#include "stand-in/pvp/Opponents.h"
#include "stand-in/pvp/Profiles.h"
#include "stand-in/roster/Roster.h"
#include "stand-in/shell/Shell.h"
#include "stand-in/social/Social.h"
#include "stand-in/teams/Teams.h"
#include "stand-in/tutorial/Tutorials.h"
#include "stand-in/web/PlatformServices.h"

namespace StandIn {

void AddFeatures(Commands& commands) {
    // Nothing is caught on the way. If one of these calls throws, the features after it aren't
    // added, and the exception ends the construction of the `Server`.
    AddSessionCommands(commands);
    AddLoginCommands(commands);
    AddGamerIdCommands(commands);
    AddPlatformWebServices(commands);
    AddStorageCommands(commands);
    AddMailCommands(commands);
    AddPushService(commands);
    AddChatCommands(commands);
    AddMatchmakingCommands(commands);

    // The game's core
    AddContentServer(commands);
    AddDatabaseCommands(commands);
    AddLiveEventCommands(commands);
    AddPlayerStateCommands(commands);

    // Battles and campaign
    AddCampaignCommands(commands);
    AddTeamCommands(commands);
    AddBattleCommands(commands);
    AddMissionBattles(commands);

    // Economy
    AddShopCommands(commands);
    AddUpsellCommands(commands);
    AddCharacterCommands(commands);
    AddStrongholdCommands(commands);

    // Quests and events
    AddSummonCommands(commands);
    AddQuestCommands(commands);
    AddMilestoneCommands(commands);
    AddBattlePassCommands(commands);
    AddBattleProgress(commands);
    AddMissionEventCommands(commands);

    // Social
    AddGuildCommands(commands);
    AddGuildMemberCommands(commands);
    AddPublicProfileCommands(commands);
    AddRaidCommands(commands);

    // PvP
    AddPvpProfileCommands(commands);
    AddRankingRewards(commands);
    AddOpponentCommands(commands);
    AddDuels(commands);

    // Shell and tutorial
    AddProfileCommands(commands);
    AddGiftCommands(commands);
    AddCalendarCommands(commands);
    AddInterstitialCommands(commands);
    AddInviteCommands(commands);
    AddRatingCommands(commands);
    AddTutorialCommands(commands);
}

}  // namespace StandIn

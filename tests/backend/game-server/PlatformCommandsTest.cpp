/*
 * Writes each request, record and pushed event as one line of text and compares it with a line
 * spelled out here. The keys come from the field tables of default-made objects, so nothing is
 * sent and no value matters: what is checked is the ids, the levels, the key names, their order
 * and which are optional. KeysOf writes the keys, ShapeOf and Pushed put an id before them, and
 * Commands and Records apply this to a list of types. The expected strings stand in the order of
 * the types, so a type added to a list needs its string at the same place.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "backend/game-server/commands/AccountCommands.h"
#include "backend/game-server/commands/AchievementCommands.h"
#include "backend/game-server/commands/CommonStorageCommands.h"
#include "backend/game-server/commands/InGameMessagesCommands.h"
#include "backend/game-server/commands/OnlineOptionsCommands.h"
#include "backend/game-server/commands/OnlineStorageCommands.h"
#include "backend/game-server/commands/RewardCampaignCommands.h"
#include "backend/game-server/commands/SchedulerCommands.h"
#include "backend/game-server/commands/SharedCounterCommands.h"
#include "backend/game-server/commands/TopicCommands.h"
#include "backend/login/handoff/GtssMessages.h"
#include "backend/login/messages/AddCredentialRequest.h"
#include "backend/login/messages/CredentialCommands.h"
#include "tests/backend/kit/ScriptedWeb.h"

// The stand-in is built from the same messages as the client, so no other test would miss a wrong key.

namespace OvrinNet {
namespace {

using testing::ElementsAre;

// Puts a space before each key rather than between keys, so the result can follow an id or ">"
// directly and an empty table adds nothing. Two optional fields b and pl give " b? pl?".
std::string KeysOf(const FieldTable& fields) {
    std::string keys;
    for (const Field& field : fields)
        keys += fmt::format(" {}{}", field.Key(), field.Has(Field::Optional) ? "?" : "");
    return keys;
}

/// "c.vp Low k p > u": the command, its level, and the keys of the request and of the answer.
template <class Request>
std::string ShapeOf() {
    // The request has to be default constructible; its values stay unset, since only its table is
    // read.
    Request request;
    // The space belongs to the level, so a request without one leaves no double space: "c.gp k",
    // but "c.gc High k". The level is dereferenced only once IsCritical has said that there is
    // one.
    const std::string level = request.IsCritical() ? ' ' + EnumName(*request.Attribute.Critical) : "";
    // An answer without fields still leaves its ">", as in "c.ur ci a >".
    return request.Id() + level + KeysOf(request.Parameters()) + " >" +
           KeysOf(request.NewResponse()->Parameters());
}

// An event has neither level nor answer, so its line is the id and the keys alone: "c.dlr a m".
template <class Event>
std::string Pushed() {
    // The temporary event lives to the end of the full expression, so it still exists while its
    // table is read.
    return std::string(Event::Id) + KeysOf(Event().Fields());
}

// The pack expands in braces, which evaluate from left to right, so the lines come out in the
// order of the type arguments.
template <class... Requests>
std::vector<std::string> Commands() {
    return {ShapeOf<Requests>()...};
}

// Records have no id, so each string begins with the space that KeysOf puts before the first key.
template <class... Types>
std::vector<std::string> Records() {
    return {KeysOf(Types().Fields())...};
}

TEST(PlatformCommands, HaveTheServersKeys) {
    ScriptedWeb web;  // some requests take their ids from it
    // The parentheses around Commands keep the macro from taking the commas between the type
    // arguments for its own.
    EXPECT_THAT(
        (Commands<UpdateUserInfoRequest, SegmentGetPlayerSegmentIdsRequest, SharedCounterIncrementRequest,
                  SharedCounterApproximateValueRequest, SchedulerScheduleEventRequest,
                  SchedulerGetEventsRequest, ResourceGetAccountResourcesRequest,
                  RegisterResourceDonationRequest, GameRewardCampaignRequest, GamePeekRewardCampaignRequest,
                  AchievementGetRequest, AchievementUpdateRequest>()),
        ElementsAre("c.gi Low b? pl? >", "c.hs > sl", "c.ur ci a >", "c.ug ci > a", "c.se Low k t >",
                    "c.sg ft tt > ne e", "c.rg > r", "c.rd High ai t a o > sd", "c.gc High k > r g m ct e",
                    "c.gp k > r g m ct e", "c.vg as > u p l", "c.vp Low k p > u"));
    // A batch carries its entries under the single key es, both ways, where the plain write names
    // k, c and v itself.
    EXPECT_THAT(
        (Commands<CommonStorageWriteRequest, CommonStorageDeleteRequest, CommonStorageReadRequest,
                  OnlineOptionsReadRequest, OnlineOptionsReadJsonRequest, OnlineOptionsReadBatchRequest,
                  OnlineOptionsReadJsonBatchRequest, OnlineStorageWriteRequest, OnlineStorageReadRequest,
                  OnlineStorageWriteBatchRequest, OnlineStorageReadBatchRequest>()),
        ElementsAre("c.zw High k o r r2? c v e? >", "c.zd Low k o r r2? v >", "c.zr k? oa r? r2? > st ns",
                    "c.pr k > k v", "c.prj k > k v", "c.pb k? pk? > vs", "c.pbj k? pk? > vs",
                    "c.ow High k c v > k", "c.or k > c k v", "c.owb High es > es", "c.orb es > es"));
    // The three ways to send a message share their keys, except that c.mn alone also has t.
    EXPECT_THAT(
        (Commands<InGameMessagesSendRequest, InGameMessagesSendSelfRequest, InGameMessagesSendFriendsRequest,
                  InGameMessagesGetRequest, InGameMessagesConsumeRequest, InGameMessagesReadRequest,
                  LocalDirectMessageRequest, TopicCreateAndSubscribeRequest, TopicDoExistsRequest,
                  TopicUnsubscribeRequest, TopicListRequest, TopicListUsersRequest,
                  TopicPublishMessageRequest, TopicSizeRequest>()),
        ElementsAre("c.mn Low p de dd c r fo? t >", "c.ms Low p de dd c r fo? >",
                    "c.mf Low p de dd c r fo? >", "c.mg m fo? > nm m", "c.mc Low id >", "c.mr id >",
                    "c.dl Low a m > c", "c.blc k l? >", "c.ble k > e", "c.bllv k >", "c.bll > l",
                    "c.blu k > a", "c.bls k m > e", "c.bli k > sz"));
    // The six requests that add a credential all answer with r and an optional oa. The one for
    // Apple has sr as well, optional in both the request and the answer.
    EXPECT_THAT(
        (Commands<AddCredentialFacebookRequest, AddCredentialLimitedFacebookRequest,
                  AddCredentialGameCenterRequest, AddCredentialGoogleRequest, AddCredentialAppleRequest,
                  AddCredentialVisitorRequest, GetCredentialsRequest, GetCredentialsUuidRequest,
                  CredentialInfoAccountsRequest, DisableAllCredentialsRequest, GtssRequestOut,
                  GtssResponseOut, GtssCancel>()),
        ElementsAre("c.ef fi? fa? fu? > r oa?", "c.elf fi? fla? fu? > r oa?",
                    "c.ec cu ct cs cl cp cb > r oa?", "c.eg gi ga > r oa?", "c.es su st? sa? sr? > r oa? sr?",
                    "c.ev vn vs > r oa?", "c.ea > cf? cs? cc? cg? cv?", "c.eau > u", "c.ei a k > c", "c.ez >",
                    "c.jm d st > pr u ttl", "c.jr rm an st u >", "c.ja u > r"));

    // Equal strings are no slip here: AccountResources and RewardRessource are both " t a", and
    // the two options are both " k v". A mismatch is therefore best traced by its position in the
    // list.
    EXPECT_THAT((Records<SchedulerEvent, AccountResources, RewardRessource, Achievement,
                         AchievementSystemInfo, CommonStorageStore, BasicOnlineOption, JsonOnlineOption,
                         BasicOnlineStorage, BasicOnlineStorageRead, BasicOnlineStorageResult, InGameMessage,
                         Topic, CredentialFacebook, CredentialInfo, GtssAnswer>()),
                ElementsAre(" k t", " t a", " t a", " k o t d ud i si mp? pv? hi?", " as sk sp",
                            " k o r r2 c v", " k v", " k v", " k c v", " k", " k r", " id f st p c dp de fo",
                            " k t", " fi ff? fl? fm?", " a i", " st d an"));
    // The vector takes its element type from the strings that Pushed returns. Events with equal
    // keys, such as "c.blrj k a" and "c.blrl k a", differ by id only.
    EXPECT_THAT((std::vector{Pushed<LocalDirectMessageReceived>(), Pushed<TopicPublishMessageReceived>(),
                             Pushed<TopicSubscribeReceived>(), Pushed<TopicUnsubscribeReceived>(),
                             Pushed<TopicDeleted>(), Pushed<GtssRequestForward>(),
                             Pushed<GtssResponseForward>(), Pushed<GtssError>()}),
                ElementsAre("c.dlr a m", "c.blsr k m a", "c.blrj k a", "c.blrl k a", "c.blrd k",
                            "c.jmf rm d st u ttl", "c.jrf rm u tk al", "c.jme c"));
}

}  // namespace
}  // namespace OvrinNet

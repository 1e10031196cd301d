/*
 * Checks small rules of the social code that need neither a running game nor a server: what a
 * cache drops, how reports are throttled, how one-time listeners behave, and how names and guild
 * ranks are judged. The tests share no state. Several walk a table of inputs and print the failing
 * one.
 */
#include <gmock/gmock.h>
#include <tuple>

#include "game/services/social/common/BusEvent.h"
#include "game/services/social/common/ReportWindow.h"
#include "game/services/social/common/SmartCache.h"
#include "game/services/social/gamer-id/GamerIdRules.h"
#include "game/services/social/gamer-id/GamerIdUtil.h"
#include "game/services/social/guild/RoleDefinition.h"
#include "game/services/social/players/PublicGamerInfo.h"

namespace Havrel {
namespace {

using testing::ElementsAre;

// In "ABabC" both keys were asked for once, so the tie goes against slot 0: C takes A's place,
// which gives "CB". In "ABAxC" adding A again and asking for the missing X don't save A either.
TEST(SmartCache, DropsWhoWasAskedForLeastAndOfThoseWhoHasTheFirstSlot) {
    // A capital adds that key, a small letter asks for it.
    for (const auto& [capacity, steps, kept] :
         {std::tuple(2, "ABaC", "AC"), {2, "ABabC", "CB"}, {3, "ABCaDE", "AEC"}, {2, "ABAxC", "CB"}}) {
        SmartCache<char, int> cache(capacity);
        for (const char step : std::string_view(steps)) {
            if (std::isupper(step)) {
                cache.Add(step, 0);
            } else {
                cache.TryGetValue(static_cast<char>(std::toupper(step)));
            }
        }
        std::string keys;
        for (const auto& entry : cache.GetEntries())
            keys += entry.Id;
        EXPECT_EQ(keys, kept) << steps;
    }
}

TEST(SmartCache, MakesRoomForWholeListsAndCanBeEmptied) {
    SmartCache<char, int> cache(3);
    cache.AddRange(std::vector<std::pair<char, int>>{{'A', 1}, {'B', 2}, {'C', 3}, {'D', 4}});
    cache.CleanCache(2);
    ASSERT_EQ(cache.GetEntries().size(), 1u);
    EXPECT_EQ(cache.GetEntries()[0].Stored, 3);
    // Room for two is there already, yet the last entry goes too: the argument counts entries to
    // drop, and may exceed what is held.
    cache.CleanCache(2);
    EXPECT_TRUE(cache.GetEntries().empty());
}

TEST(ReportWindow, LetsThreeThroughInAMinute) {
    ReportWindow window;
    std::vector<int> dropped;
    // 30 is the fourth call within the first minute and is dropped. After the pause 70 to 73 pass,
    // and 74 is the next to be dropped.
    for (const int second : {0, 10, 20, 30, 70, 71, 72, 73, 74}) {
        if (!window.Admit(FromUnixTimestamp(second * 1000))) dropped.push_back(second);
    }
    EXPECT_THAT(dropped, ElementsAre(30, 74));
}

TEST(BusEvent, WhoListensOnceHearsTheNextRaiseOnly) {
    BusEvent<int> event;
    std::vector<int> heard;
    // The inner listener is connected while 1 is being raised, so it must miss 1, hear 2 and be
    // gone by 3.
    event.ConnectOnce([&](int) { event.ConnectOnce([&](int value) { heard.push_back(value); }); });
    const auto next = event.Next();
    for (const int value : {1, 2, 3})
        event(value);
    EXPECT_THAT(heard, ElementsAre(2));
    EXPECT_EQ(next.Result(), std::tuple(1));
}

TEST(GamerIdRules, CharactersAreCheckedBeforeLengths) {
    using enum GamerIdRules::GamerIdValidationResult;
    // "a_" is both too short and badly spelt, and the spelling wins.
    for (const auto& [alias, result] : {std::pair("ab", TooShort),
                                        {"a_", InvalidCharacters},
                                        {"ab1", Valid},
                                        {"abcdefghijklmnopq", TooLong},
                                        {"Zoë", InvalidCharacters}})
        EXPECT_EQ(GamerIdRules::ValidateAlias(alias), result) << alias;
    for (const auto& [tag, result] :
         {std::pair("", TooShort), {"12a4", InvalidCharacters}, {"0042", Valid}, {"12345", TooLong}})
        EXPECT_EQ(GamerIdRules::ValidateTag(tag), result) << tag;
    // Bad characters go before the cut to 16. Cutting first would leave only 14 letters, up to n.
    EXPECT_EQ(GamerIdRules::CorrectAlias("a b!cdefghijklmnopqrs"), "abcdefghijklmnop");
}

TEST(GamerIdRules, AGamerIdIsFoundAnywhereInAText) {
    // "!!abc#12345" passes because abc#1234 is found inside it. "ab1" is a valid alias above, but
    // fails here before the sign.
    for (const auto& [text, isValid] : {std::pair("abc#1234", true),
                                        {"!!abc#12345", true},
                                        {"ab#1234", false},
                                        {"abc#123", false},
                                        {"ab1#1234", false}})
        EXPECT_EQ(GamerIdRules::ValidateGamerId(text), isValid) << text;
    // The tag keeps its sign, and whatever follows a second sign belongs to neither part.
    for (const auto& [gamerId, alias, tag] : {std::tuple("Hero#0042", "Hero", "#0042"),
                                              {"Hero", "Hero", ""},
                                              {"#12", "", "#12"},
                                              {"a#b#c", "a", "#b"}}) {
        EXPECT_EQ(PublicGamerInfo::GetAliasFromGamerId(gamerId).AsWritten(), alias);
        EXPECT_EQ(PublicGamerInfo::GetTagFromGamerId(gamerId).AsWritten(), tag);
    }
    EXPECT_EQ(GamerIdUtil::RemoveAccentedCharacters("Éclæir ça"), "Eclair ça");
}

TEST(RoleDefinition, RanksGoOneStepAndNeverToTheMaster) {
    const GuildRoles roles{{1, {}, "MASTER", 1}, {2, {}, "A", 10}, {3, {}, "B", 20}, {4, {}, "MEMBER", 99}};
    // The results point into the list that was passed in, so that list has to outlive them.
    EXPECT_EQ(RoleDefinition::GetPromotedRole(roles, roles[3]), &roles[2]);
    EXPECT_EQ(RoleDefinition::GetPromotedRole(roles, roles[1]), nullptr);
    EXPECT_EQ(RoleDefinition::GetDemotedRole(roles, roles[1]), &roles[2]);
    EXPECT_EQ(RoleDefinition::GetDemotedRole(roles, roles[3]), nullptr);
    // A list without a MEMBER entry falls back to the default role.
    EXPECT_EQ(RoleDefinition::GetMemberRole({roles[0]}).guildRoleId,
              RoleDefinition::DefaultMember().guildRoleId);
}

}  // namespace
}  // namespace Havrel

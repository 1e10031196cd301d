/*
 * Lays out small trees of JSON files in a temporary folder, reads them with GameContent and checks
 * what comes out: records, texts and live events in the good case, the list of problems in the
 * others. The tests write their files before they construct the GameContent, as its constructor is
 * given just the folder. ElementsAre fixes both the number and the order of the problems, so a
 * further finding in these files breaks a test even if it is right. The last test adds its faulty
 * records to a copy of the project's own content.
 */
#include <gmock/gmock.h>

#include "content/reader/GameContent.h"
#include "data/SpriteDataRef.h"
#include "data/StrongholdShardResource.h"
#include "engine/files/WriteFile.h"
#include "serialization/loose/LooseJson.h"
#include "tests/kit/ProjectFolder.h"
#include "tests/kit/TemporaryFolder.h"

namespace Havrel {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class ContentFolder : public testing::Test {
protected:
    // Takes a path relative to the temporary folder, such as "design/a.json". The parent folders
    // have to be made first, since writing a file doesn't create them; folders that exist already
    // are left as they are.
    void Write(const std::string& file, std::string_view text) {
        std::filesystem::create_directories((Folder.Path() / file).parent_path());
        WriteFile(Folder.Path() / file, text, Flush::Later);
    }

    TemporaryFolder Folder;
};

// The pattern "shard" stands in b.json but is used in a.json, so patterns must hold across the
// files of the design folder. With "ann" as "$id", its "{id}-shard" becomes the uid "ann-shard"
// that is looked up below.
TEST_F(ContentFolder, WritesOutPatternsAndShorthands) {
    Write("design/a.json", R"({
        "StrongholdShardResource": [{"$like": "shard", "$id": "ann", "color": "rgb:ff0000"}]})");
    Write("design/b.json", R"({
        "Patterns": {"shard": {"$name": "Shard", "uid": "{id}-shard", "localizationKey": "IDS_{id}|{name}",
                               "stronghold": "@Ann", "iconSprite": "&icons:{id}"}},
        "EventData": [{"uid": "x1", "friendlyName": "H_Ann"}]})");
    Write("live-events/c.json",
          R"({"Any": [{"event": "PlaceboEvent", "id": "uid:H_Ann", "end": "now:+2h", "start": "run:1"}]})");

    const GameContent content(Folder.Path());

    EXPECT_THAT(content.Problems(), ElementsAre());
    const auto shard = content.Design().Get<StrongholdShardResource>("ann-shard");
    ASSERT_TRUE(shard);
    // "@Ann" finds the EventData with the friendlyName "H_Ann" and leaves its uid, "x1". In the
    // live event, "uid:H_Ann" leads to the same uid.
    EXPECT_EQ(shard->Stronghold.Uid, "x1");
    EXPECT_EQ(shard->IconSprite->AssetName, "ann");
    EXPECT_EQ(shard->Color->Red, 1);
    // What follows the bar in "IDS_{id}|{name}" becomes the text, here "Shard" from the pattern's
    // own "$name", and the field keeps the key to it.
    EXPECT_EQ(content.Texts()[*shard->LocalizationKey], "Shard");
    // The first argument is the current time in milliseconds: two hours are 7200000, and 5 more
    // give the end. "run:1" adds 1 to the second argument, 2, and gives the start.
    EXPECT_EQ(ToJson(content.LiveEvents(5, 2)),
              R"([{"event":"PlaceboEvent","id":"x1","end":7200005,"start":3}])");
}

// A pattern that refers to itself has to end in a problem rather than in an endless expansion. The
// other two faults are tied to a record, so their messages must begin with its file and uid.
TEST_F(ContentFolder, NamesFileAndUidOfWhatIsWrongAndKeepsTheRest) {
    Write("design/a.json", R"({
        "Patterns": {"loop": {"$like": "loop"}},
        "EventData": [{"$like": "loop"}, {"uid": "slip", "freindlyName": "x"}, {"uid": "sound"}],
        "CharacterShardResource": [{"uid": "lost", "character": "@Nobody"}]})");

    const GameContent content(Folder.Path());

    EXPECT_THAT(content.Problems(),
                ElementsAre(HasSubstr("like itself"), HasSubstr("design/a.json, slip: There is no field"),
                            HasSubstr("design/a.json, lost: There is no record \"Nobody\"")));
    // Just "sound" is left: an unknown field or a reference to nothing costs the whole record, not
    // the field alone.
    EXPECT_EQ(content.Design().All().size(), 1);
}

TEST_F(ContentFolder, TellsWhatWouldOnlyShowInPlay) {
    // The misspelt names are deliberate. "party" does exist, but as an EventData, so the reference
    // to it fails by its type and not for want of a record. "good" must cause no problem, which
    // shows that the formula check accepts known names.
    Write("design/a.json", R"({
        "Patterns": {"event": {"uid": "{id}", "friendlyName": "{name}"}},
        "EventData": [{"$like": "event", "$id": "a", "$name": "A", "$nmae": "B"}, {"$like": "event", "$id": "b"},
                      {"uid": "party"}],
        "CharacterShardResource": [{"uid": "shard", "character": "@party"}],
        "FormulaData": [{"uid": "good", "equationString": "Attack*caster.health.max", "type": "DOUBLE"},
                        {"uid": "bad", "equationString": "Atack*2", "type": "DOUBLE"}]})");
    Write("live-events/b.json", R"({
        "Patterns": {"button": {"event": "ShopButtonEvent", "start": 0, "end": 9}},
        "Any": [{"event": "ShopButonEvent", "id": "kind"}, {"$like": "button", "id": "twice"},
                {"$like": "button", "id": "twice"}, {"$like": "button", "id": "key", "data": {"eventobject": {"txt": "Hi"}}},
                {"$like": "button", "id": "value", "data": {"preview": "long"}},
                {"event": "MilestoneEvent", "id": "task", "end": 9}]})");

    const GameContent content(Folder.Path());

    // The references and formulas of the design come after the live events, although their file is
    // the design's. Whoever reorders the checks has to reorder this list.
    EXPECT_THAT(
        content.Problems(),
        ElementsAre(HasSubstr("The pattern \"event\" has no \"$nmae\""), HasSubstr("\"$name\" is missing"),
                    HasSubstr("kind: There is no kind of live event \"ShopButonEvent\""),
                    HasSubstr("twice: Another event has this id"),
                    HasSubstr("key: There is no field \"txt\""), HasSubstr("value: "),
                    HasSubstr("task: Required field Task"),
                    HasSubstr("shard: \"character\" wants a CharacterData, and \"party\" is none"),
                    HasSubstr("bad: The formula \"Atack*2\" reads \"Atack\"")));
    // One of the six events is left, so those with problems are not handed on, and of the two with
    // the id "twice" one stays.
    EXPECT_EQ(content.LiveEvents(0).size(), 1);
}

// These faults leave records that can be read but would fail the player later. As the list below
// names faults of the two own files alone, the copied project content must be free of problems
// too, or this test fails with it.
TEST_F(ContentFolder, TellsWhatGoesWrongInPlay) {
    // Patterns such as "power-move", "battle" and "quest" are used in the own files but not
    // defined there, so they have to come from the copied folders.
    for (const char* const part : {"design", "live-events", "pictures", "texts"})
        std::filesystem::copy(ProjectFolder() / "content" / part, Folder.Path() / part,
                              std::filesystem::copy_options::recursive);
    Write("design/own.json", R"({
        "AbilityData": [
            {"$like": "power-move", "$id": "rage", "$name": "Rage", "$icon": "strike", "$power": 100, "$text": "Deals ${AbilityPwer}%.",
             "$effects": [{"$like": "blast-all"}]},
            {"$like": "power-move", "$id": "grudge", "$name": "Grudge", "$icon": "strike", "$power": 100, "$text": "Grows.",
             "$effects": [{"$t": "IncreaseCounterEffect", "counter": "grudge", "formula": "=1"}]}],
        "TutorialData": [{"uid": "way", "steps": [{"$like": "point", "$id": "s", "$name": "to-the-map", "$at": "BarLivingWrld"}]}],
        "BattleData": [{"$like": "battle", "$id": "crowd", "$face": "thug", "phasesData": [
            {"enemies": [{"$like": "at", "$who": "thug", "$column": 0}, {"$like": "at", "$who": "thug", "$column": 2, "$row": 1}]}]}]})");
    // In "far", "${NumThreshold}" gets a value and must not be reported, while "${Location}" gets
    // none. The two offers in "stall" differ in what they sell and cost, yet clash because they
    // share the id "ore".
    Write("live-events/own.json", R"({
        "Any": [
            {"$like": "quest", "$id": "far", "$type": "daily", "$text": "Win ${NumThreshold} in ${Location}", "$task": {"action": "win"},
             "$goals": [{"$like": "goal", "$at": 3, "$what": "gems", "$amount": 1}]},
            {"$like": "lasting", "event": "ItemShopTabEvent", "$id": "stall", "data": {
                "$like": "tab", "$id": "stall", "$type": "PvP", "$name": "Stall", "sections": [{"$like": "section", "$id": "odds", "$name": "Odds", "saleobj": [
                    {"$like": "sale", "$id": "ore", "$what": "scrap", "$amount": 1, "$price": 1},
                    {"$like": "sale", "$id": "ore", "$what": "wire", "$amount": 1, "$price": 9}]}]}},
            {"$like": "lasting", "event": "ShopOverrideTabEvent", "$id": "fair", "data": {
                "$like": "tab", "$id": "supplies", "$type": "ItemDaily", "$name": "Supplies", "sections": [{"$like": "section", "$id": "booth", "$name": "Booth"}]}},
            {"$like": "lasting", "event": "MainHubEvent", "$id": "square", "data": {"eventImage": "Pictures/tied.pvr"}}]})");

    const GameContent content(Folder.Path());

    // The order is that of the entries, design first. Waves count from 1 but columns and rows from
    // 0, and an enemy without "$row" stands in row 0. For "Pictures/tied.pvr" the message gives
    // the bare name "tied".
    EXPECT_THAT(
        content.Problems(),
        ElementsAre(HasSubstr("rage: Nobody fills \"${AbilityPwer}\""),
                    HasSubstr("grudge: The counter \"grudge\" is used, but never set"),
                    HasSubstr("way: The step \"to-the-map\" points at \"BarLivingWrld\""),
                    HasSubstr("crowd: In wave 1, the enemies at column 0 of row 0 and column 2 of row 1"),
                    HasSubstr("far: Nobody fills \"${Location}\""),
                    HasSubstr("stall: Two offers of the section \"odds\" have the id \"ore\""),
                    HasSubstr("fair: There is no tab \"supplies\" with a section \"booth\""),
                    HasSubstr("square: There is no picture \"tied\"")));
}

}  // namespace
}  // namespace Havrel

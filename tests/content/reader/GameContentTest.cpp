#include <gmock/gmock.h>

#include "content/reader/GameContent.h"
#include "data/CharacterShardResource.h"
#include "data/SpriteDataRef.h"
#include "engine/files/WriteFile.h"
#include "serialization/loose/LooseJson.h"
#include "tests/kit/TemporaryFolder.h"

namespace Havrel {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class ContentFolder : public testing::Test {
protected:
    void Write(const std::string& file, std::string_view text) {
        std::filesystem::create_directories((Folder.Path() / file).parent_path());
        WriteFile(Folder.Path() / file, text, Flush::Later);
    }

    TemporaryFolder Folder;
};

TEST_F(ContentFolder, WritesOutPatternsAndShorthands) {
    Write("design/a.json", R"({
        "CharacterShardResource": [{"$like": "shard", "$id": "ann", "color": "rgb:ff0000"}]})");
    Write("design/b.json", R"({
        "Patterns": {"shard": {"$name": "Shard", "uid": "{id}-shard", "localizationKey": "IDS_{id}|{name}",
                               "character": "@Ann", "iconSprite": "&icons:{id}"}},
        "EventData": [{"uid": "x1", "friendlyName": "H_Ann"}]})");
    Write("live-events/c.json", R"({"Sales": [{"ends": "now:+2h", "sells": "uid:H_Ann"}]})");

    const GameContent content(Folder.Path());

    EXPECT_THAT(content.Problems(), ElementsAre());
    const auto shard = content.Design().Get<CharacterShardResource>("ann-shard");
    ASSERT_TRUE(shard);
    EXPECT_EQ(shard->Character.Uid, "x1");
    EXPECT_EQ(shard->IconSprite->AssetName, "ann");
    EXPECT_EQ(shard->Color->Red, 1);
    EXPECT_EQ(content.Texts()[*shard->LocalizationKey], "Shard");
    EXPECT_EQ(ToJson(content.LiveEvents(5)), R"([{"ends":7200005,"sells":"x1"}])");
}

TEST_F(ContentFolder, NamesFileAndUidOfWhatIsWrongAndKeepsTheRest) {
    Write("design/a.json", R"({
        "Patterns": {"loop": {"$like": "loop"}},
        "EventData": [{"$like": "loop"}, {"uid": "slip", "freindlyName": "x"}, {"uid": "sound"}],
        "CharacterShardResource": [{"uid": "lost", "character": "@Nobody"}]})");

    const GameContent content(Folder.Path());

    EXPECT_THAT(content.Problems(),
                ElementsAre(HasSubstr("like itself"), HasSubstr("design/a.json, slip: No record has a field"),
                            HasSubstr("design/a.json, lost: There is no record \"Nobody\"")));
    EXPECT_EQ(content.Design().All().size(), 1);
}

}  // namespace
}  // namespace Havrel

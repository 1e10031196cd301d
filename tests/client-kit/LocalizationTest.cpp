/*
 * Tests the lookup of localized texts and their use in labels that change. Parsed tables are
 * loaded into one manager, which searches them in the order of loading and falls back to the key
 * in brackets. Labels first replace the keys in their text and then the variables, each in a
 * single pass. The static lookup of LocalizationUtil goes through the living manager, so the tests
 * check both ways in.
 */
#include <gmock/gmock.h>

#include "client-kit/localization/DynamicText.h"
#include "client-kit/localization/ILocalizable.h"
#include "client-kit/localization/LocalizationManager.h"
#include "client-kit/localization/TextMarkers.h"
#include "data/localization/LocalizationUtil.h"
#include "engine/loop/FrameLoop.h"
#include "engine/objects/GameObject.h"

namespace Brannoc {
namespace {

using Havrel::LocalizationUtil;
using testing::ElementsAre;

class Texts : public testing::Test {
protected:
    int Load(std::string_view json) { return Manager->Load(Localization::Parse(json)); }

    // Must stay above Manager, which is created as a component and so needs a running loop.
    FrameLoop Frames;
    LocalizationManager* Manager = GameObject::Create("Texts")->AddComponent<LocalizationManager>();
};

TEST_F(Texts, ComeFromTheEarliestTableThatHasTheKey) {
    int updates = 0;
    Manager->Updated += [&] { ++updates; };
    // The number returned names the table for Unload. Numbers aren't used again: after two tables
    // and UnloadAll the next one is 3.
    const int first = Load(R"({"A": "first", "EMPTY": ""})");
    Load(R"({"A": "second", "B": "b"})");
    EXPECT_EQ(Manager->GetLocalizedValue("A"), "first");
    EXPECT_EQ(Manager->GetLocalizedValue("EMPTY"), "");
    EXPECT_EQ(Manager->GetLocalizedValue("a"), "[a]");
    EXPECT_THAT(Manager->Keys(), ElementsAre("A", "EMPTY", "B"));

    EXPECT_TRUE(Manager->Unload(first));
    EXPECT_FALSE(Manager->Unload(first));
    EXPECT_EQ(LocalizationUtil::Localize("A"), "second");
    Manager->UnloadAll();
    EXPECT_EQ(LocalizationUtil::Localize("A"), "[A]");
    // Two loads, the one Unload that found its table, and UnloadAll. The second Unload of the same
    // table raises nothing.
    EXPECT_EQ(updates, 4);
    EXPECT_EQ(Load("{}"), 3);
}

TEST_F(Texts, AreMadeOfAnyValueButOnlyOfAWholeObject) {
    // What follows the closing brace is ignored, and of two equal keys the later one wins.
    Load(R"({"N": 1.5, "I": 7, "T": true, "Z": null, "L": [1], "D": "old", "D": "new"} trailing)");
    const std::pair<const char*, const char*> cases[] = {{"N", "1.5"}, {"I", "7"},         {"T", "True"},
                                                         {"Z", ""},    {"L", "[\n  1\n]"}, {"D", "new"}};
    for (const auto& [key, text] : cases)
        EXPECT_EQ(Manager->GetLocalizedValue(key), text);

    // Nothing, an array and an object without its closing brace are all refused, and the last
    // leaves no X behind, so a table is taken whole or not at all.
    for (const char* broken : {"", "[]", R"({"X": "x")"})
        EXPECT_THROW(Load(broken), Exception) << broken;
    EXPECT_THROW(Localization::LoadFromStreamingAssets("missing.json"), IOException);
    EXPECT_FALSE(Manager->ContainsKey("X"));
}

TEST_F(Texts, AreFoundByTheTransformedKey) {
    Load(R"({"A": "a"})");
    Manager->SetKeyTransform(InputTransform::BasicTrim);
    EXPECT_EQ(LocalizationUtil::Localize(" A\n"), "a");
    // The fallback shows the transformed key as well, trimmed at the ends but with its inner space
    // kept.
    EXPECT_EQ(Manager->GetLocalizedValue("\tB C "), "[B C]");
    EXPECT_EQ(Manager->GetLocalizedValue("  "), "[]");
    Manager->SetKeyTransform(nullptr);
    EXPECT_FALSE(Manager->ContainsKey(" A"));
}

TEST_F(Texts, HaveOneManager) {
    Load(R"({"A": "a"})");
    const Ref<LocalizationManager> second = GameObject::Create("Second")->AddComponent<LocalizationManager>();
    Frames.Step(0.02);
    // The second manager has destroyed itself within a frame, and the tables of the first are
    // untouched.
    EXPECT_FALSE(second);
    EXPECT_EQ(LocalizationManager::GetInstance(), Manager);
    EXPECT_EQ(LocalizationUtil::Localize("A"), "a");

    DestroyImmediate(Manager->GetGameObject());
    EXPECT_FALSE(LocalizationManager::GetInstance());
    EXPECT_EQ(LocalizationUtil::Localize("A"), "[A]");
}

struct Display final : Component, ILocalizable {
    void UpdateText(const std::string& text) override { Text = text; }

    std::string Text;
};

TEST_F(Texts, HaveTheirKeysAndThenTheirVariablesResolvedOnce) {
    Load(R"({"HI": "Hello ${Name}", "SELF": "loc:SELF", "ÉTÉ": "summer"})");
    GameObject* const label = GameObject::Create("Label");
    const Display* const display = label->AddComponent<Display>();
    auto* const dynamic = label->AddComponent<DynamicText>();
    // The value looks like a key and a variable at once. It must appear as it is, since inserted
    // text isn't searched again.
    dynamic->SetVariable("Name", "loc:HI ${Name}");

    // A key ends at the full stop, at the dash and at a byte that isn't valid UTF-8, while
    // accented letters belong to it. A name that is empty, has a space or isn't closed stays as
    // written, and of nested variables the inner one is replaced.
    const std::pair<const char*, const char*> cases[] = {
        {"loc:HI.Bye", "Hello loc:HI ${Name}.Bye"},
        {"loc:SELF loc: loc:NONE", "loc:SELF loc: [NONE]"},
        {"loc:ÉTÉ—loc:ÉTÉ\xff", "summer—summer\xff"},
        {"${Other} ${} ${a b} ${${Other}} ${open", "[Other] ${} ${a b} ${[Other]} ${open"},
    };
    for (const auto& [source, shown] : cases) {
        dynamic->Text = source;
        dynamic->UpdateText();
        EXPECT_EQ(display->Text, shown);
    }
    // Names are listed as often as they occur. A percent sign isn't part of a name unless it is
    // passed as an extra character, as in the call below.
    EXPECT_THAT(GetVariablesFromString("${A}${A} ${B} ${C%}"), ElementsAre("A", "A", "B"));
    EXPECT_EQ(ReplaceVariables(
                  "${C%}", [](std::string_view name) { return std::string(name); }, "%^"),
              "C%");
}

}  // namespace
}  // namespace Brannoc

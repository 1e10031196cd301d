// What is named in one place and given in another, which the compiler can't hold together.

#include <gtest/gtest.h>
#include <regex>

#include "client-kit/assets/BundledReference.h"
#include "data/ColorType.h"
#include "data/ObjectiveResourceType.h"
#include "data/QuestType.h"
#include "data/SaleType.h"
#include "data/TileType.h"
#include "data/constants/TutorialButtons.h"
#include "data/localization/LocalizationUtil.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "engine/files/ReadFile.h"
#include "engine/objects/FindObjects.h"
#include "game/ui/widgets/input/TutorialButton.h"
#include "models/objectives/ObjectiveParameter.h"
#include "tests/app/Tourist.h"

namespace Havrel {
namespace {

/// Each quoted word of these folders that begins so, with a file that holds it.
std::map<std::string, std::string> FindQuoted(std::initializer_list<const char*> folders,
                                              std::string_view prefix) {
    std::map<std::string, std::string> found;
    const std::string opening = "\"" + std::string(prefix);
    for (const char* const folder : folders) {
        for (const auto& file : std::filesystem::recursive_directory_iterator(ProjectFolder() / folder)) {
            if (!file.is_regular_file() || file.path().extension() == ".md") continue;
            const std::string text = ReadFile(file.path()).value();
            // The search includes the opening quote, so the word begins one further on. With
            // quotes at 10 and 17, it has 17 - 10 - 1 = 6 letters, as "IDS_OK" does. A word that
            // was found before keeps its first file.
            for (auto at = text.find(opening); at != std::string::npos; at = text.find(opening, at + 1))
                found.emplace(text.substr(at + 1, text.find('"', at + 1) - at - 1), file.path().filename());
        }
    }
    return found;
}

// Loads what the sample content mentions and expects no reason for a failure. Comparing the reason
// with an empty text, instead of asking for success, prints it when the test fails.
TEST(Completeness, EveryAssetThatTheContentNamesCanBeLoaded) {
    TestGame game;
    game.Start();
    std::set<std::pair<std::string, std::string>> tried;
    for (const auto& asset : SampleContent().MentionedAssets()) {
        // An asset may be mentioned in several places but is tried once for each bundle and name,
        // so a message tells only the first place.
        if (asset.Name.empty() || !tried.emplace(asset.Bundle, asset.Name).second) continue;
        const auto load = BundledReference<>(asset.Name, asset.Bundle).Load();
        game.Play().WaitUntil("it is loaded", [&] { return load->IsDone(); });
        EXPECT_EQ(load->FailReason(), "") << asset.Place << ": " << asset.Bundle << ":" << asset.Name;
    }
}

// Searches the sources themselves for quoted keys and looks each one up, so a key counts even if
// no test ever reaches the code that uses it.
TEST(Completeness, EveryKeyThatTheCodeNamesHasAText) {
    TestGame game;
    game.Start();
    // A key can't end in an underscore. A beginning such as "IDS_SHOP_", or a word with lower-case
    // letters or placeholders in it, doesn't match and needs no text.
    const std::regex wholeKey("IDS_[A-Z0-9_]*[A-Z0-9]");
    for (const auto& [key, file] : FindQuoted({"app", "battle", "data", "game", "models"}, "IDS_")) {
        // Popups are given the stem of their keys.
        const bool hasText = LocalizationUtil::Contains(key) || LocalizationUtil::Contains(key + "_TITLE");
        EXPECT_TRUE(hasText || !std::regex_match(key, wholeKey)) << file << ": " << key;
    }
}

// Builds a parameter for each value of several types and asks it for its text. One that begins
// with "[IDS_" counts as missing, just as an empty one does.
TEST(Completeness, WhateverATaskMayAskForHasAText) {
    TestGame game;
    game.Start();
    const auto expectText = [&](const ObjectiveParameter& parameter) {
        const std::string text = parameter.GetLocalizedString(*game.Get<IDatabaseService>());
        EXPECT_FALSE(text.empty() || text.starts_with("[IDS_")) << text;
    };
    const auto expectTexts = [&](ObjectiveParameterType type, auto first, auto last) {
        // Goes through the numbers between both ends, so the enumeration must have no gaps there.
        // A value added after the last one is tested only when the call below names it.
        for (int value = static_cast<int>(first); value <= static_cast<int>(last); ++value)
            expectText({type, value});
    };
    using Type = ObjectiveParameterType;
    expectTexts(Type::ResourceType, ObjectiveResourceType::Credits, ObjectiveResourceType::PvpEnergy);
    expectTexts(Type::SpecialTile, TileType::Base, TileType::Morvokh);
    expectTexts(Type::Purchase, SaleType::Gear, SaleType::SpecialOffer);
    expectTexts(Type::CharacterColor, ColorType::Blue, ColorType::Yellow);
    expectTexts(Type::QuestType, QuestType::Daily, QuestType::Milestone);
    // Shop tabs are told apart by texts, not numbers, so their list takes the place of a range.
    for (const std::string_view uid : PseudoEnums::Described<PseudoEnums::ShopTab>::Uids)
        expectText({Type::ShopTabType, std::string(uid)});
}

// Visits the places of the game as a prepared player and checks the buttons found at each. The
// check runs from the buttons to the known ids: an id that no button bears goes unnoticed here.
TEST(Completeness, TutorialsMayPointAtWhateverButtonBearsAnId) {
    constexpr int LevelThatOpensAll = 5;
    Tourist you;
    you.Prepare({}, LevelThatOpensAll);
    you.WalkAround([](std::string_view place) {
        for (const TutorialButton* const button : FindComponents<TutorialButton>()) {
            const std::string& id = button->TutorialButtonID;
            // A button may go without an id, but one that it has must be known.
            EXPECT_TRUE(id.empty() || IsTutorialButton(id)) << place << ": " << id;
        }
    });
}

}  // namespace
}  // namespace Havrel

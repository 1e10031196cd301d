/*
 * Covers the settings and the component behind the look of a battle: scales by row and by body
 * type, colours and icons of gems, and the intensity of mood effects. The lookups fall back on
 * some value when nothing fits, and the tests check both that value and whether a warning is
 * reported. The mood test builds real objects, because it depends on the renderer having materials
 * of its own.
 */
#include <gmock/gmock.h>

#include "data/SpriteDataRef.h"
#include "data/presentation/BattleUiData.h"
#include "data/presentation/BattleVfxData.h"
#include "data/presentation/CharacterBodyTypeSettings.h"
#include "data/presentation/HitzoneScaleSettings.h"
#include "data/presentation/MoodVfx.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Instantiate.h"
#include "engine/rendering/Material.h"
#include "engine/rendering/Renderer.h"
#include "tests/data/kit/RecordedReports.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace Havrel {
namespace {

using testing::ElementsAre;

TEST(HitzoneScaleSettings, TakesRowsBehindTheMiddleForTheBack) {
    HitzoneScaleSettings settings;
    settings.FirstRowScale.X = 1;
    settings.MiddleRowScale.X = 2;
    settings.BackRowScale.X = 3;
    // Only rows 0 and 1 have scales of their own; any other number tested, even -1, gets the back
    // row's.
    for (const auto& [row, scale] : {std::pair{0, 1.f}, {1, 2.f}, {2, 3.f}, {5, 3.f}, {-1, 3.f}})
        EXPECT_EQ(settings.GetHitzoneScaleForRow(row).X, scale);
}

TEST(CharacterBodyTypeSettings, WarnsOfATypeWithoutAnEntry) {
    CharacterBodyTypeSettings settings;
    settings.SetName("Bodies");
    // With two entries for one type the first wins, so the scale is 3.
    settings.ScaleByBodyTypes = {{CharacterBodyType::Huge, 3, {}}, {CharacterBodyType::Huge, 4, {}}};
    RecordedReports reports;
    EXPECT_EQ(settings.GetBodyTypeConfig(CharacterBodyType::Huge).Scale, 3);
    EXPECT_EQ(settings.GetBodyTypeConfig(CharacterBodyType::Lanky).Scale, 1);
    EXPECT_THAT(reports.Take(),
                ElementsAre("Body Type of Lanky not found in the settings Bodies! Using a default one"));
}

TEST(BattleUiData, ShowsNoGemsColourInRed) {
    GameLoop game;
    BattleUiData data;
    // The colours are indexed by the enumerator's number. Bytes become fractions of 255, so 51
    // reads as 0.2.
    data.Colors[static_cast<int>(ColorType::Red)] = {
        std::make_shared<SpriteDataRef>(), nullptr, {255, 0, 51, 255}};
    EXPECT_EQ(data.GetEnemyColor(ColorType::Red), (Color{1, 0, 0.2f, 1}));
    EXPECT_NE(data.GetDefaultColorIcon(ColorType::Red), nullptr);

    RecordedReports reports;
    // Without a colour the enemy colour falls back on red, but the icon stays null. Both lookups
    // leave a report.
    EXPECT_EQ(data.GetEnemyColor(ColorType::NoColor), data.GetEnemyColor(ColorType::Red));
    EXPECT_FALSE(reports.Take().empty());
    EXPECT_EQ(data.GetDefaultColorIcon(ColorType::NoColor), nullptr);
    EXPECT_FALSE(reports.Take().empty());
}

TEST(MoodVfx, ScalesWhatTheMaterialsWereMadeWith) {
    GameLoop game;
    const auto makeMaterial = [](float intensity) {
        const auto material = std::make_shared<Material>();
        material->SetFloat("_Intensity", intensity);
        return material;
    };
    const auto shared = makeMaterial(3);
    auto* const object = GameObject::Create("Mood");
    // The object stays inactive until the materials and the list of renderers are in place, so
    // MoodVfx has them when it is switched on.
    object->SetActive(false);
    auto* const renderer = object->AddComponent<Renderer>();
    renderer->SharedMaterials = {shared, makeMaterial(5)};
    auto* const mood = object->AddComponent<MoodVfx>();
    mood->Renderers.emplace_back(renderer);
    object->SetActive(true);

    const auto intensities = [&] {
        return std::vector{renderer->Materials()[0]->GetFloat("_Intensity"),
                           renderer->Materials()[1]->GetFloat("_Intensity")};
    };
    mood->SetInterpolatedIntensityForEachMaterial(2);
    // The factor multiplies the original values, 3 and 5. It works on the renderer's own
    // materials, so the shared one keeps its 3.
    EXPECT_THAT(intensities(), ElementsAre(6, 10));
    EXPECT_EQ(shared->GetFloat("_Intensity"), 3);
    mood->ResetToOriginalItensities();
    EXPECT_THAT(intensities(), ElementsAre(3, 5));
    // Scaling the clone to 0 must not reach the original's materials.
    Instantiate(mood)->SetInterpolatedIntensityForEachMaterial(0);
    EXPECT_THAT(intensities(), ElementsAre(3, 5)) << "each clone has a mood of its own";
}

}  // namespace
}  // namespace Havrel

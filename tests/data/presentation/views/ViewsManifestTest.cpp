/*
 * Checks the manifest's fixed set of view names, which are case-sensitive. Setting a name outside
 * the set throws, while getting one reports it and returns null.
 */
#include <gmock/gmock.h>

#include "core/errors/Errors.h"
#include "data/GameObjectDataRef.h"
#include "data/presentation/views/ViewsManifest.h"
#include "tests/data/kit/RecordedReports.h"

namespace Havrel {
namespace {

TEST(ViewsManifest, ReportsOnlyNamesThatNoViewHas) {
    ViewsManifest manifest;
    // The names exist before anything is set, so adding or removing a view changes this count.
    EXPECT_EQ(manifest.Views().size(), 120u);
    const auto battle = std::make_shared<GameObjectDataRef>();
    manifest.Set("BattleView", battle);
    EXPECT_THROW(manifest.Set("battleview", battle), KeyNotFoundException);

    RecordedReports reports;
    EXPECT_EQ(manifest.Get("BattleView"), battle);
    // This view is known but has no reference yet: null again, but without a report.
    EXPECT_EQ(manifest.Get("ShowcaseRecruitmentShardView"), nullptr);
    EXPECT_THAT(reports.Take(), testing::IsEmpty());
    EXPECT_EQ(manifest.Get("battleview"), nullptr);
    EXPECT_THAT(reports.Take().at(0), testing::StartsWith("View 'battleview' could not be mapped to a view"));
}

}  // namespace
}  // namespace Havrel

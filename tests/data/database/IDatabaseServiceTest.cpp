/*
 * Checks how records are looked up by uid, by type and by configuration class, with
 * RecordsInMemory holding them in the order of adding. A uid lookup that fails gives null and a
 * report, while a missing configuration throws.
 */
#include <gmock/gmock.h>

#include "data/CharacterData.h"
#include "data/ColorConfig.h"
#include "data/FormulaData.h"
#include "data/database/DataExtensionMethods.h"
#include "tests/data/kit/RecordedReports.h"
#include "tests/data/kit/RecordsInMemory.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace Havrel {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

TEST(IDatabaseService, FindsRecordsByUidAndType) {
    GameLoop game;
    RecordsInMemory database;
    auto& formula = database.Add<FormulaData>("power");
    formula.FriendlyName = "Power";
    RecordedReports reports;

    EXPECT_EQ(GetData<FormulaData>(DataReference("power"), database).get(), &formula);
    EXPECT_EQ(database.Get<BaseData>("power").get(), &formula);
    // No reference and an empty uid ask for nothing, so null comes back without a report.
    EXPECT_EQ(GetData<FormulaData>(std::nullopt, database), nullptr);
    EXPECT_EQ(database.Get<FormulaData>(""), nullptr);
    EXPECT_THAT(reports.Take(), IsEmpty());

    EXPECT_EQ(database.Get<FormulaData>("speed"), nullptr);
    EXPECT_EQ(reports.Take().back(), "!the data for uid 'speed' cannot be found.");
    // The uid exists but its record is of another class. The report names both classes and the
    // FriendlyName set above.
    EXPECT_EQ(database.Get<CharacterData>("power"), nullptr);
    EXPECT_EQ(reports.Take().back(),
              "!the uid 'power' belongs to FormulaData - Power and cant be casted to CharacterData");
}

TEST(IDatabaseService, GivesTheFirstConfigurationOfItsClass) {
    RecordsInMemory database;
    EXPECT_THROW(database.GetConfig<ColorConfig>(), IndexOutOfRangeException);
    const auto& first = database.Add<ColorConfig>("a");
    const auto& second = database.Add<ColorConfig>("b");
    // A record of a third class, which GetAll has to leave out.
    database.Add<FormulaData>("c");
    EXPECT_EQ(database.GetConfig<ColorConfig>().get(), &first);
    EXPECT_THAT(database.GetAll<ColorConfig>(),
                ElementsAre(testing::Pointer(&first), testing::Pointer(&second)));
}

}  // namespace
}  // namespace Havrel

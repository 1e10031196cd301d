/*
 * Checks the record types both as a whole and by example. The first test makes two records of each
 * registered type and compares them; the others take single types to pin field limits, defaults,
 * equality, member addresses and enum numbers. Takes is the helper for limits: it finds a field by
 * its key in the type's WireType and puts a value to the field's check without making a record.
 */
#include <gtest/gtest.h>
#include <set>

#include "data/BoardPosition.h"
#include "data/ColorInfo.h"
#include "data/DataTypes.h"
#include "data/FactionTeamsState.h"
#include "data/FormulaData.h"
#include "data/FormulaRef.h"
#include "data/GridPosition.h"
#include "data/HasTagConditionData.h"
#include "data/LeaderboardRewardResource.h"
#include "data/PvpPlayerProfile.h"
#include "data/PvpPlayerSeasonState.h"
#include "data/TirroAccessTokenFields.h"
#include "data/TriggerType.h"
#include "serialization/SerializerRegistry.h"
#include "serialization/interop/TirroSerializerInterop.h"
#include "serialization/records/EnumType.h"
#include "serialization/records/RecordType.h"

namespace Havrel {
namespace {

TEST(DataTypes, EveryRecordCanBeMadeAndEqualsAnotherLikeIt) {
    RegisterDataTypes();
    std::size_t records = 0;
    for (const TypeDescriptor* type : SerializerRegistry::Types()) {
        if (type->Kind != TypeKind::Record) continue;
        const auto& recordType = static_cast<const RecordType&>(*type);
        const auto one = recordType.Create(), other = recordType.Create();
        // Compares addresses: a record must point to the very descriptor that is registered, not
        // to an equal one.
        ASSERT_EQ(&one->GetRecordType(), type) << type->FullName;
        const bool byValue = recordType.Traits().Equality == RecordEquality::ByValue;
        // The two records are fresh and alike, so they are equal exactly when the type compares by
        // value. With identity they are two different objects and the result must be false.
        EXPECT_EQ(*one == *other, byValue) << type->FullName;
        ++records;
    }
    EXPECT_GT(records, 600u);
}

/// Whether a value keeps to the limits of a field.
template <class T, class Value>
bool Takes(std::string_view key, const Value& value) {
    // The key must name a field of T, as the result of the lookup is used without a test. The
    // value is passed on by address, so callers hand over std::string or std::optional objects for
    // text and not bare literals.
    const FieldCheck& check = T::WireType.FindField(key)->Check;
    // A field without a check takes whatever it is given.
    return !check.IsThere || check.Accepts(&value);
}

TEST(DataTypes, FieldsHaveTheLimitsOfTheSchema) {
    EXPECT_TRUE(Takes<LeaderboardRewardResource>("amount", 0));  // in 0..
    EXPECT_FALSE(Takes<LeaderboardRewardResource>("amount", -1));
    // The limits are inclusive: 4 passes and 5 fails.
    EXPECT_TRUE(Takes<FactionTeamsState>("currentFactionTeamIndex", 4));  // in ..4
    EXPECT_FALSE(Takes<FactionTeamsState>("currentFactionTeamIndex", 5));
    EXPECT_TRUE(Takes<GridPosition>("rowPosition", 4));  // in 0..4
    EXPECT_FALSE(Takes<GridPosition>("rowPosition", 5));
    EXPECT_FALSE(Takes<GridPosition>("rowPosition", -1));
    EXPECT_TRUE(Takes<TirroAccessTokenFields>("g", std::string(10, 'a')));  // identifier in ..10
    EXPECT_FALSE(Takes<TirroAccessTokenFields>("g", std::string(11, 'a')));
    EXPECT_FALSE(Takes<ColorInfo>("localizationKey", std::string(" ")));  // not blank
    // An optional without a value passes, while one that holds a blank text fails as a plain
    // string does. The check looks inside the optional when there is something in it.
    EXPECT_TRUE(Takes<PvpPlayerProfile>("botName", std::optional<std::string>()));
    EXPECT_FALSE(Takes<PvpPlayerProfile>("botName", std::optional<std::string>(" ")));
}

TEST(DataTypes, FieldsWithADefaultMayBeMissing) {
    // An empty document leaves Row at 1, so the default is the record's own and not the zero of an
    // integer.
    const auto position = TirroSerializerInterop::ReadJson<BoardPosition>("{}");
    EXPECT_EQ(position.Row, 1);
}

TEST(DataTypes, CompareAsTheirBaseDoesUnlessTheySayOtherwise) {
    // Both lines compare two fresh, alike objects. The first type compares by identity and gives
    // false, the second by its content and gives true.
    EXPECT_FALSE(FactionTeamsState() == FactionTeamsState());
    EXPECT_TRUE(PvpPlayerSeasonState() == PvpPlayerSeasonState());
}

TEST(DataTypes, FieldsOfAMixinLieWhereTheTableSays) {
    HasTagConditionData condition;
    condition.InvertOutput = true;
    condition.TargetGraph = DataReference("graph");
    condition.Tags = {7};
    const auto member = [&](std::string_view key) {
        // The cast matters: In starts from the Record base, whose address may differ from that of
        // the whole object or of a mixin. A wrong offset would yield another address than the
        // member's, which the comparisons below would show.
        return HasTagConditionData::WireType.FindField(key)->In(static_cast<const Record&>(condition));
    };
    EXPECT_EQ(member("invertOutput"), &condition.InvertOutput);
    EXPECT_EQ(member("targetGraph"), &condition.TargetGraph);
    EXPECT_EQ(member("tags"), &condition.Tags);
}

TEST(DataTypes, ValuesCompareTheRecordsThatTheyPointTo) {
    const auto inPlace = [](const char* equation) {
        // Each call makes a new FormulaData, so equal pointers can't be the reason why two
        // references are equal; the comparison has to reach the equation.
        auto formula = std::make_shared<FormulaData>();
        formula->EquationString = equation;
        return FormulaRef(std::move(formula), {});
    };
    EXPECT_EQ(inPlace("a+b"), inPlace("a+b"));
    EXPECT_NE(inPlace("a+b"), inPlace("a-b"));
}

TEST(DataTypes, EnumerationsKeepTheirNumbersInDocumentsApart) {
    // The lookup goes by the number 10, but the cast takes value.Value. Using the id itself as the
    // enumerator would mix up two separate numberings.
    const EnumValue& value = GetEnumType(TriggerType{}).GetValueById(10);
    EXPECT_EQ(static_cast<TriggerType>(value.Value), TriggerType::BattleStart);
    EXPECT_EQ(ToString(TriggerType::BattleStart), "BattleStart");
}

}  // namespace
}  // namespace Havrel

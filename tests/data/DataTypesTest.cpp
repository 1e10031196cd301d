#include <gtest/gtest.h>
#include <set>

#include "data/DataTypes.h"
#include "data/FormulaData.h"
#include "data/FormulaRef.h"
#include "data/HasTagConditionData.h"
#include "data/TriggerType.h"
#include "serialization/SerializerRegistry.h"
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
        ASSERT_EQ(&one->GetRecordType(), type) << type->FullName;
        const bool byValue = recordType.Traits().Equality == RecordEquality::ByValue;
        EXPECT_EQ(*one == *other, byValue) << type->FullName;
        ++records;
    }
    EXPECT_GT(records, 600u);
}

TEST(DataTypes, FieldsOfAMixinLieWhereTheTableSays) {
    HasTagConditionData condition;
    condition.InvertOutput = true;
    condition.TargetGraph = DataReference("graph");
    condition.Tags = {7};
    const auto member = [&](std::string_view key) {
        return HasTagConditionData::WireType.FindField(key)->In(static_cast<const Record&>(condition));
    };
    EXPECT_EQ(member("invertOutput"), &condition.InvertOutput);
    EXPECT_EQ(member("targetGraph"), &condition.TargetGraph);
    EXPECT_EQ(member("tags"), &condition.Tags);
}

TEST(DataTypes, ValuesCompareTheRecordsThatTheyPointTo) {
    const auto inPlace = [](const char* equation) {
        auto formula = std::make_shared<FormulaData>();
        formula->EquationString = equation;
        return FormulaRef(std::move(formula), {});
    };
    EXPECT_EQ(inPlace("a+b"), inPlace("a+b"));
    EXPECT_NE(inPlace("a+b"), inPlace("a-b"));
}

TEST(DataTypes, EnumerationsKeepTheirNumbersInDocumentsApart) {
    const EnumValue& value = GetEnumType(TriggerType{}).GetValueById(10);
    EXPECT_EQ(static_cast<TriggerType>(value.Value), TriggerType::BattleStart);
    EXPECT_EQ(ToString(TriggerType::BattleStart), "BattleStart");
}

}  // namespace
}  // namespace Havrel

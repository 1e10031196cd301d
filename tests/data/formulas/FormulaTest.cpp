/*
 * Checks solving a formula from named values, finding the formula that a FormulaRef means, and the
 * guard on its type. Solve takes formulas of type Double and SolveBool those of type Boolean.
 */
#include <gtest/gtest.h>

#include "data/FormulaData.h"
#include "data/FormulaRef.h"
#include "data/formulas/Formula.h"
#include "data/formulas/FormulasParameters.h"
#include "tests/data/kit/RecordedReports.h"
#include "tests/data/kit/RecordsInMemory.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace Havrel {
namespace {

FormulaData MakeFormula(std::string text, FormulaType type) {
    FormulaData formula;
    formula.EquationString = std::move(text);
    formula.Type = type;
    return formula;
}

TEST(Formula, ReadsADictionaryOrAFewPairs) {
    using namespace FormulasParameters;
    RecordedReports reports;
    const FormulaData damage = MakeFormula("Attack*2+Damage", FormulaType::Double);
    // The same formula is solved from a short list of pairs, 10*2+0.5, and from a whole
    // dictionary, 3*2+1.
    EXPECT_EQ(Solve(damage, {{Attack, 10}, {Damage, 0.5}}), 20.5);
    EXPECT_EQ(Solve(damage, FormulaVariables{{Attack, 3}, {Damage, 1}}), 7);
    EXPECT_TRUE(SolveBool(MakeFormula("Damage<5", FormulaType::Boolean), {{Damage, 4}}));
    EXPECT_TRUE(reports.Take().empty()) << "every value is there";
}

TEST(Formula, StandsInTheRecordOrIsReferredTo) {
    RecordsInMemory database;
    const auto& shared = database.Add<FormulaData>("power");
    FormulaRef reference;
    EXPECT_EQ(GetFormula(reference, database), nullptr);
    reference.Reference = DataReference("power");
    EXPECT_EQ(GetFormula(reference, database).get(), &shared);
    const auto own = std::make_shared<FormulaData>();
    // The reference to "power" is still set, so this shows that a formula held in the record
    // itself takes precedence.
    reference.Formula = own;
    EXPECT_EQ(GetFormula(reference, database), own);
    // Where GetFormula gives null for an empty FormulaRef, building a Formula from an empty uid
    // throws.
    EXPECT_THROW(Formula(DataReference(""), database), KeyNotFoundException);
}

TEST(Formula, ReportsTheWrongKindAndGivesNothing) {
    GameLoop game;
    RecordedReports reports;
    // The type decides before the text does: "1<2" would hold, yet the result is 0 and a report.
    EXPECT_EQ(Solve(MakeFormula("1<2", FormulaType::Boolean), {}), 0);
    EXPECT_EQ(reports.Take().back(), "!Trying to solve an expression equation with a boolean equation");
    EXPECT_FALSE(SolveBool(MakeFormula("1", FormulaType::Double), {}));
    EXPECT_EQ(reports.Take().back(), "!Trying to solve a boolean equation with an expression equation");
}

}  // namespace
}  // namespace Havrel

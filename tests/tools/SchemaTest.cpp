/*
 * Feeds short schema texts through parsing, model building and checking, and compares the messages
 * that come out. ErrorsOf is the one way in: it takes the texts of one or more files and gives
 * back the messages as strings, with file and line. The table of mistakes runs through a
 * parameterized test that expects a single message for a text, while the tests around it cover the
 * Avro dialect, several files, and several mistakes at once. Because messages are compared word
 * for word, a change to their wording or to the line they point at has to be made here too.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "tools/schema/Check.h"
#include "tools/schema/Parser.h"

namespace Schema {
namespace {

// The files are named by their position in texts, a.schema, b.schema and so on, which is where the
// names in the expected messages come from. An empty result means that the schema was accepted.
std::vector<std::string> ErrorsOf(const std::vector<std::string>& texts, Dialect dialect = Dialect::Data) {
    Errors errors;
    std::vector<File> files;
    for (const std::string& text : texts) {
        // The name is built before the file is added, so the size is still the index of this file:
        // 0 gives a, 1 gives b.
        files.push_back(
            Parse(std::string(1, static_cast<char>('a' + files.size())) + ".schema", text, errors, dialect));
    }
    const Model model(files, errors, dialect);
    // Check runs only on a model that was read without errors. A text with a mistake in its syntax
    // therefore yields the messages of the earlier steps alone, and a case meant for Check must
    // parse cleanly.
    if (errors.All().empty()) Check(model, errors);
    return errors.All();
}

TEST(AvroSchemas, RefuseWhatPositionsCannotTell) {
    // In this dialect numbers have to follow on without a gap, and fields from a base count: E
    // brings field 0, so the first field of A has to be 1, not 2. The enumeration jumps from 0 to
    // 2 in the same way. The last case shows that being optional doesn't allow a record to hold
    // itself.
    const std::pair<const char*, const char*> cases[] = {
        {"mixin E {\n  0  x  bool\n}\nrecord A 1 : E {\n  2  y  bool\n}",
         "a.schema:5: error: the number here has to be 1"},
        {"enum A {\n  0  B\n  2  C\n}", "a.schema:3: error: the number here has to be 1"},
        {"record A {\n  0  next  A?\n}", "a.schema:2: error: 'A' would hold itself"},
    };
    for (const auto& [text, message] : cases)
        EXPECT_THAT(ErrorsOf({text}, Dialect::Avro), testing::ElementsAre(message));
}

struct Mistake {
    // Becomes the end of the test's name, so it has to be unique in the table and made of letters
    // and digits.
    const char* What;
    const char* Text;
    // The whole message, including the file and the line within Text, counted from 1.
    const char* Message;
};

class Mistakes : public testing::TestWithParam<Mistake> {};

TEST_P(Mistakes, AreReportedWhereTheyStand) {
    // The matcher wants exactly one message. A text with a second mistake, or one whose mistake
    // sets off a further message, fails even if the expected message is among them.
    EXPECT_THAT(ErrorsOf({GetParam().Text}), testing::ElementsAre(GetParam().Message));
}

// To add a case, keep the rest of its text valid: give types their numbers, declare what is used,
// and let a union have a record. The two int8 defaults lie one step outside the range of -128 to
// 127, and 65536 lies one above the largest type number. Where two places clash, the message
// stands at the later one and names the earlier.
INSTANTIATE_TEST_SUITE_P(
    All, Mistakes,
    testing::Values(
        Mistake{"UnknownType", "record A 1 {\n  0  b  list<Wizard>\n}",
                "a.schema:2: error: the type 'Wizard' isn't declared"},
        Mistake{"FieldNumberTakenByTheBase", "union A {\n  3  x  bool\n}\nrecord B 1 : A {\n  3  y  bool\n}",
                "a.schema:5: error: the field number 3 is already taken in a.schema:2"},
        Mistake{"KeyTwice", "record A 1 {\n  0  x  bool\n  1  x as Y  bool\n}",
                "a.schema:3: error: the key x is already taken in a.schema:2"},
        Mistake{"TypeNumberTwice", "record A 1\nenum B 1 {\n  0  C\n}",
                "a.schema:2: error: the type number 1 is already taken in a.schema:1"},
        Mistake{"MemberNumberTwice", "enum A 1 {\n  0  B\n  0  C\n}",
                "a.schema:3: error: the member number 0 is already taken in a.schema:2"},
        Mistake{"UnionWithoutMembers", "record A 1\nunion B",
                "a.schema:2: error: no record derives from the union 'B'"},
        Mistake{"UnknownBase", "record A 1 : B",
                "a.schema:1: error: 'A' derives from 'B', which isn't declared"},
        Mistake{"RecordAsBase", "record A 1\nrecord B 2 : A",
                "a.schema:2: error: 'B' derives from 'A', which is no union or mixin"},
        Mistake{"BasesInACircle", "union A : A", "a.schema:1: error: the bases of 'A' lead back to itself"},
        Mistake{"SecondUnion", "union A\nunion B\nrecord C 1 : A, B",
                "a.schema:3: error: 'C' derives from a second union, 'B'; make it a mixin"},
        Mistake{"DefaultOutOfRange", "record A 1 {\n  0  x  int8 = 128\n}",
                "a.schema:2: error: the default '128' is no int8"},
        Mistake{"DefaultBelowTheRange", "record A 1 {\n  0  x  int8 = -129\n}",
                "a.schema:2: error: the default '-129' is no int8"},
        Mistake{"DefaultThatIsNoNumber", "record A 1 {\n  0  x  float32 = 1.5x\n}",
                "a.schema:2: error: the default '1.5x' is no float32"},
        Mistake{"DefaultThatIsNoBool", "record A 1 {\n  0  x  bool = yes\n}",
                "a.schema:2: error: the default 'yes' is no bool"},
        Mistake{"DefaultThatIsNoMember", "enum A 1 {\n  0  Red\n}\nrecord B 2 {\n  0  a  A = Blue\n}",
                "a.schema:5: error: the default 'Blue' is no A"},
        Mistake{"DefaultOfWhatMayBeAbsent", "record A 1 {\n  0  x  int32? = 1\n}",
                "a.schema:2: error: 'x' may be absent, so it has no default"},
        Mistake{"MixinAsType", "mixin A\nrecord B 1 {\n  0  a  A\n}",
                "a.schema:3: error: 'A' is a mixin, which no field can hold"},
        Mistake{"ElementThatMayBeAbsent", "record A 1 {\n  0  x  list<int32?>\n}",
                "a.schema:2: error: what a list, set or map holds can't be absent"},
        Mistake{"MapWithOneType", "record A 1 {\n  0  x  map<int32>\n}",
                "a.schema:2: error: 'map' is made of 2 types, not 1"},
        Mistake{"RecordAsKey", "record A 1 {\n  0  x  map<A, int32>\n}",
                "a.schema:2: error: 'A' can't be the key of a map"},
        Mistake{"BlankNumber", "record A 1 {\n  0  x  int32 not blank\n}",
                "a.schema:2: error: 'x' is no text"},
        Mistake{"TextWithARange", "record A 1 {\n  0  x  string not blank in ..5\n}",
                "a.schema:2: error: 'x' is no number, so it has no range"},
        Mistake{"IdentifierOfAnyLength", "record A 1 {\n  0  x  string identifier\n}",
                "a.schema:2: error: an identifier has a greatest length, as in 'identifier in ..10'"},
        Mistake{"RangeOfWhatMayBeAbsent", "record A 1 {\n  0  x  int32? in 0..\n}",
                "a.schema:2: error: 'x' may be absent, so it has no range"},
        Mistake{"ValueWithABase", "mixin A\nvalue B 1 : A {\n  0  x  bool\n}",
                "a.schema:2: error: 'B' is a value, which derives from nothing"},
        Mistake{"NumberTooLarge", "record A 65536", "a.schema:1: error: 65536 isn't between 0 and 65535"},
        Mistake{"Unreadable", "record A {\n  0  a  bool\n}",
                "a.schema:1: error: the number of the type should stand before '{'"},
        Mistake{"TextWithoutEnd", "record A 1 {\n  0  x  string = \"gold\n}",
                "a.schema:2: error: the text doesn't end"},
        Mistake{"Unclosed", "record A 1 {\n  0  a  bool",
                "a.schema:2: error: the last declaration isn't closed"},
        Mistake{"EnumerationWithoutMembers", "enum A 1 {\n}", "a.schema:1: error: 'A' has no members"},
        Mistake{"MemberNamedAsItsRecord", "record Shop 1 {\n  0  shop  bool\n}",
                "a.schema:2: error: a member of 'Shop' can't have the same name"},
        Mistake{"CommandTwice", "record A 1\nrecord B 2\ncommand do.it A -> B\ncommand do.it B -> A",
                "a.schema:4: error: the command do.it is already taken in a.schema:3"},
        Mistake{"RequestTwice", "record A 1\ncommand do.it A -> A\ncommand do.this A -> A",
                "a.schema:3: error: the request A is already taken in a.schema:2"},
        Mistake{"CommandWithoutRecord", "record A 1\ncommand do.it A -> B",
                "a.schema:2: error: the record 'B' isn't declared"},
        Mistake{"EventWithoutRecord", "event it.happened A",
                "a.schema:1: error: the record 'A' isn't declared"}),
    [](const auto& info) { return info.param.What; });

TEST(Schema, ANameIsTakenAcrossFiles) {
    EXPECT_THAT(ErrorsOf({"record A 1", "\nenum A 2 {\n  0  B\n}"}),
                testing::ElementsAre("b.schema:2: error: 'A' is already declared in a.schema:1"));
}

TEST(Schema, BasesMayNotLeadRoundOverSeveralRecords) {
    // A, B and C each lead back to themselves, which makes three messages. D only leads into the
    // circle and isn't on it, so it adds none.
    EXPECT_THAT(ErrorsOf({"mixin A : B\nmixin B : C\nmixin C : A\nrecord D 1 : A"}), testing::SizeIs(3));
}

TEST(Schema, ReportsEveryMistakeOfAFileAtOnce) {
    // A bad line must not stop the reading, or the mistakes after it would stay hidden until the
    // first was mended.
    EXPECT_THAT(ErrorsOf({"record A 1 {\n  zero  a  bool\n  1  b  bool = \"x\" always\n}\nrecrod B 2"}),
                testing::SizeIs(3));
}

}  // namespace
}  // namespace Schema

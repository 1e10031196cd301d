/*
 * Checks the conversions between enum members, record uids and the records themselves. A uid
 * without a member becomes Invalid, and a member without a uid becomes an empty string, so neither
 * direction throws.
 */
#include <gtest/gtest.h>

#include "data/CharacterFactionData.h"
#include "data/ShopTabType.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "tests/data/kit/RecordsInMemory.h"

namespace Havrel {
namespace {

using namespace PseudoEnums;

TEST(PseudoEnumConverter, ConvertsBetweenMembersAndUids) {
    EXPECT_EQ(PseudoEnumConverter::GetUid(ShopTab::Upgrades), "rw0gsgov");
    EXPECT_EQ(PseudoEnumConverter::Convert<ShopTab>("rw0gsgov"), ShopTab::Upgrades);
    // Uids are compared with their case, so one capital letter is enough to miss.
    EXPECT_EQ(PseudoEnumConverter::Convert<ShopTab>("Rw0gsgov"), ShopTab::Invalid);
    EXPECT_EQ(PseudoEnumConverter::GetUid(ShopTab::Invalid), "");
    // A number cast to the enum without having a uid is treated like Invalid.
    EXPECT_EQ(PseudoEnumConverter::GetUid(ShopTab{10}), "");
}

TEST(PseudoEnumConverter, TakesNoReferenceForTheFirstMemberButNoRecordForNone) {
    // No reference means Hero, not Invalid, so a caller can't tell an absent reference from one to
    // Hero.
    EXPECT_EQ(PseudoEnumConverter::Convert<Faction>(""), Faction::Hero);
    EXPECT_EQ(PseudoEnumConverter::ToPseudoEnum<Faction>(std::nullopt), Faction::Hero);
    EXPECT_EQ(PseudoEnumConverter::ToPseudoEnum<Faction>(DataReference("uuc6u4ka")), Faction::Villain);

    CharacterFactionData faction;
    // Here nullptr selects the overload for records, where nothing means Invalid, unlike the
    // nullopt above. A record whose uid was never set counts as nothing too.
    EXPECT_EQ(PseudoEnumConverter::ToPseudoEnum<Faction>(nullptr), Faction::Invalid);
    EXPECT_EQ(PseudoEnumConverter::ToPseudoEnum<Faction>(&faction), Faction::Invalid);
    faction.Uid = "uuc6u4ka";
    EXPECT_EQ(PseudoEnumConverter::ToPseudoEnum<Faction>(&faction), Faction::Villain);
}

TEST(PseudoEnumConverter, FindsTheRecordOfAMember) {
    RecordsInMemory database;
    const auto& villain = database.Add<CharacterFactionData>("uuc6u4ka");
    // The addresses are compared: the result is the database's own record, not a copy.
    EXPECT_EQ(PseudoEnumConverter::GetData(Faction::Villain, database).get(), &villain);
    EXPECT_EQ(PseudoEnumConverter::GetData(Faction::Invalid, database), nullptr);
}

}  // namespace
}  // namespace Havrel

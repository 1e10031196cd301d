/*
 * Compares checksums, GUIDs and hashes with published or fixed values. Data is fed whole and in
 * pieces, because the result must depend on the bytes alone and not on how they were split.
 */
#include <gtest/gtest.h>
#include <string_view>

#include "support/bytes/Base64.h"
#include "support/bytes/Crc.h"
#include "support/bytes/GuidUtilities.h"
#include "support/bytes/HashWriter.h"

namespace Ovrin {
namespace {

TEST(Crc, MatchesItsCheckValueInOnePieceAndInTwo) {
    constexpr std::string_view digits = "123456789";
    EXPECT_EQ(Crc::Calculate(digits), 0xCBF43926u);
    // The CRC of the first part is passed as the start for the second. The splits at 0 and 9 also
    // cover an empty part on either side.
    for (std::size_t split = 0; split <= digits.size(); ++split)
        EXPECT_EQ(Crc::Calculate(digits.substr(split), Crc::Calculate(digits.substr(0, split))), 0xCBF43926u);
}

TEST(Guid, ReadsItsTextAndItsSavedLayout) {
    const auto guid = Guid::TryParse("00112233-4455-6677-8899-AABBCCDDEEFF");
    ASSERT_TRUE(guid);
    EXPECT_EQ(guid->ToString(), "00112233-4455-6677-8899-aabbccddeeff");
    // The first three groups are saved with their lowest byte first, so 00112233 begins with 33
    // and 4455 with 55. The last eight bytes keep the order of the text.
    const auto saved = guid->ToByteArray();
    EXPECT_EQ(saved[0], std::byte{0x33});
    EXPECT_EQ(saved[4], std::byte{0x55});
    EXPECT_EQ(saved[15], std::byte{0xFF});
    EXPECT_EQ(Guid::FromByteArray(saved), guid);
    // Hyphens are required at their places: the last text has the right length but a 0 where the
    // fourth hyphen belongs.
    for (const char* text : {"", "00112233445566778899aabbccddeeff", "00112233-4455-6677-8899-aabbccddeefg",
                             "00112233-4455-6677-88990aabbccddeeff"})
        EXPECT_FALSE(Guid::TryParse(text)) << text;
    EXPECT_NE(Guid::New(), Guid::New());
}

TEST(Guid, BelongsToItsName) {
    const Guid dns = Guid::TryParse("6ba7b810-9dad-11d1-80b4-00c04fd430c8").value();
    // The same namespace and name must always give the same GUID; the 3 that opens the third group
    // marks the name-based kind made with MD5.
    EXPECT_EQ(GuidUtilities::Create(dns, "www.example.com").ToString(),
              "5df41881-3aed-3515-88a7-2f4a814cf09e");
}

TEST(HashWriter, GivesTheKnownHashesOneAfterAnother) {
    for (const auto& [algorithm, expected] :
         {std::pair{HashAlgorithm::Md5, "kAFQmDzST7DWlj99KOF/cg=="},
          {HashAlgorithm::Sha1, "qZk+NkcGgWq6PiVxeFDCbJzQ2J0="},
          {HashAlgorithm::Sha256, "ungWv48Bz+pBQUDeXa4iI7ADYaOWF3qctBD/YfIAFa0="}}) {
        HashWriter hash(algorithm);
        hash.Write("a");
        hash.Write("bc");
        EXPECT_EQ(ToBase64(hash.Finish()), expected);
        // The writer is used again after Finish, so anything left over from the first round would
        // change this hash.
        hash.Write("abc");
        EXPECT_EQ(ToBase64(hash.Finish()), expected);
    }
}

}  // namespace
}  // namespace Ovrin

/*
 * Checks the byte-level helpers against fixed byte sequences, mostly written as hex so that a
 * failure is readable. Each test covers one format and pairs a good input with damaged, truncated
 * or oversized ones, which must throw instead of giving partial data.
 */
#include <gmock/gmock.h>

#include "core/errors/Errors.h"
#include "support/bytes/Aes.h"
#include "support/bytes/Base64.h"
#include "support/bytes/BinaryReader.h"
#include "support/bytes/BinaryWriter.h"
#include "support/bytes/Gzip.h"
#include "support/bytes/HashWriter.h"
#include "support/bytes/Hex.h"
#include "support/text/Text.h"

namespace Ovrin {
namespace {

TEST(Hex, ReadsBothCasesAndRefusesHalfBytes) {
    EXPECT_EQ(ToHex(FromHex(" 00 7fA0\nff")), "007fa0ff");
    // White space may separate bytes but not the two digits of one, so "0 0" fails although "00
    // 7f" is read.
    for (const char* text : {"0", "0 0", "0g", "-1", "0x"})
        EXPECT_THROW(FromHex(text), FormatException) << text;
}

TEST(BigEndian, PutsTheMostSignificantByteFirst) {
    std::vector<std::byte> bytes;
    BinaryWriter writer(bytes);
    writer.WriteBigEndian<std::int16_t>(-2);
    writer.WriteBigEndian(1.0f);
    EXPECT_EQ(ToHex(bytes), "fffe3f800000");

    BinaryReader reader(bytes);
    EXPECT_EQ(reader.ReadBigEndian<std::int16_t>(), -2);
    // Four bytes are left and a double needs eight. The failed read must not move the position, or
    // the float after it could not be read.
    EXPECT_THROW(reader.ReadBigEndian<double>(), IOException);
    EXPECT_EQ(reader.ReadBigEndian<float>(), 1.0f);
}

TEST(Gzip, UnpacksWhatOthersPackedButNoPartOfIt) {
    const auto packed = FromBase64("H4sIAAAAAAACA4uuVirNTFGyUipRqo0FAHP1A8gNAAAA");
    EXPECT_EQ(Gunzip(packed, 100), R"([{"uid":"t"}])");
    // Each shorter beginning must throw, including those that lack only bytes of the trailer after
    // the compressed data.
    for (std::size_t size = 0; size < packed.size(); ++size)
        EXPECT_THROW(Gunzip(std::span(packed).first(size), 100), InvalidDataException) << size;
}

TEST(Gzip, UnpacksUpToTheLimitOnly) {
    for (const std::size_t size : {1, 1'000'000}) {
        const std::string text(size, 'x');
        EXPECT_EQ(Gunzip(Gzip(text), size), text);
        // The limit is inclusive: a text of exactly that size passes, and one byte less is
        // refused.
        EXPECT_THROW(Gunzip(Gzip(text), size - 1), InvalidDataException);
    }
    EXPECT_EQ(Gunzip(Gzip(""), 0), "");
}

TEST(Aes, GivesAKnownCipherTextAndRefusesADamagedOne) {
    const auto key = FromHex("000102030405060708090a0b0c0d0e0f101112131415161718191a1b1c1d1e1f");
    const auto vector = FromHex("a0a1a2a3a4a5a6a7a8a9aaabacadaeaf");
    const std::string_view text = R"({"LastAccountId":42})";

    // The 20 bytes of text are padded to two blocks of 16, which gives 32 bytes of cipher text.
    const auto encrypted = Aes::Encrypt(AsBytes(text), key, vector);
    EXPECT_EQ(ToHex(encrypted), "62f3314a93b471cc8c0d0c3c8b72c154d4f6ec210dac3062290fe98ea33a262d");
    EXPECT_EQ(AsText(Aes::Decrypt(encrypted, key, vector)), text);
    // 31 bytes are not a whole number of blocks.
    EXPECT_THROW(Aes::Decrypt(std::span(encrypted).first(31), key, vector), InvalidDataException);
    // The 16-byte vector stands in as a key here and is refused for its length; the real key has
    // 32 bytes.
    EXPECT_THROW(Aes::Decrypt(encrypted, vector, vector), ArgumentException);
    EXPECT_NE(Aes::NewVector(), Aes::NewVector());
}

TEST(HashWriter, GivesTheCrcLeastSignificantByteFirstAndBeginsAnew) {
    HashWriter crc(HashAlgorithm::Crc32);
    crc.Write("12345");
    crc.Write("6789");
    EXPECT_EQ(ToHex(crc.Finish()), "2639f4cb");
    // Finish resets the state, so a second call gives the CRC of no input, which is zero.
    EXPECT_EQ(ToHex(crc.Finish()), "00000000");
}

}  // namespace
}  // namespace Ovrin

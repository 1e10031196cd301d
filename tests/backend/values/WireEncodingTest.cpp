/*
 * Checks the byte formats shared with the server, from single values up to packets and frames,
 * along with the request hash. Encoded and FromHex let a case stand as a value beside its hex
 * bytes, and the same bytes are then read back. Further tests hold the decoders to their limits
 * and to the errors they raise for incomplete input. Numbers are typed by width, so the C++ type
 * of a literal decides its bytes.
 */
#include <gmock/gmock.h>

#include "backend/sfc/protocol/Frame.h"
#include "backend/sfc/protocol/Packet.h"
#include "backend/values/HashText.h"
#include "backend/values/Values.h"
#include "backend/values/WireEncoding.h"
#include "support/bytes/Hex.h"
#include "support/text/Text.h"
#include "tests/backend/kit/BytesInMemory.h"

namespace OvrinNet {
namespace {

using testing::HasSubstr;
using testing::ThrowsMessage;

std::vector<std::byte> Encoded(const LooseValue& value) {
    std::vector<std::byte> bytes;
    EncodeValue(value, bytes);
    return bytes;
}

std::string Repeated(std::string_view text, int times) {
    std::string all;
    while (times-- > 0)
        all += text;
    return all;
}

TEST(WireEncoding, HasTheServersBytesForEachType) {
    // A type byte comes first, then the content with its highest byte in front: 256 is 04 and
    // 00000100. Texts, lists and maps carry a two-byte count. A map key has a length but no type
    // byte, so "s" is 000173.
    const std::pair<LooseValue, const char*> cases[] = {
        {nullptr, "00"},
        {true, "01 01"},
        {std::uint8_t{200}, "02 c8"},
        {std::int16_t{-2}, "03 fffe"},
        {256, "04 00000100"},
        {"", "08 0000"},
        {LooseList{1, nullptr, "a"}, "11 0003 0400000001 00 08000161"},
        {LooseMap{{"s", std::int64_t{7}}}, "12 0001 000173 050000000000000007"},
    };
    for (const auto& [value, bytes] : cases) {
        EXPECT_EQ(Encoded(value), FromHex(bytes)) << value;
        EXPECT_EQ(DecodeValue(FromHex(bytes)), value);
    }
    // A float goes out as an empty map, so it cannot stand among the round trips above.
    EXPECT_EQ(Encoded(1.5f), FromHex("12 0000"));
    // When a key comes twice, the later value wins.
    EXPECT_EQ(DecodeValue(FromHex("12 0002 000161 0101 000161 0100")), LooseValue(LooseMap{{"a", false}}));
    // A byte that is not valid UTF-8 becomes the replacement character and raises no error.
    EXPECT_EQ(DecodeValue(FromHex("08 0002 61ff")), "a\uFFFD");
}

TEST(WireEncoding, HoldsTextsOf65535Bytes) {
    const LooseValue longest = std::string(65'535, 'x');
    EXPECT_EQ(DecodeValue(Encoded(longest)), longest);
    EXPECT_THROW(Encoded(std::string(65'536, 'x')), ArgumentOutOfRangeException);

    // Each sign takes three bytes, 150,000 in all. The first piece holds 21,844 whole signs; a cut
    // inside a sign would leave a piece that is not valid UTF-8 by itself.
    const std::string text = Repeated("€", 50'000);
    const auto pieces = CutIntoWireTexts(text);
    ASSERT_EQ(pieces.size(), 3u);
    EXPECT_EQ(pieces[0].size(), 65'532u);
    EXPECT_TRUE(std::ranges::all_of(pieces, IsValidUtf8));
    EXPECT_EQ(pieces[0] + pieces[1] + pieces[2], text);
}

TEST(WireEncoding, RefusesWhatAHostilePeerSends) {
    // Two cases declare more than follows, such as five bytes of text with only two present. The
    // last one is complete but large: 16 lists of 65,535 nulls, counted with the lists and the
    // outer one, make 1,048,577 values.
    const std::pair<std::string, const char*> cases[] = {
        {"", "end of the stream"},
        {"06", "Attempted to deserialize a '6', which is not supported."},
        {"08 0005 6162", "end of the stream"},
        {"11 ffff 00", "end of the stream"},
        {Repeated("110001", 21'844) + "00", "nested too deeply"},
        {"110010" + Repeated("11ffff" + Repeated("00", 65'535), 16), "too many values"},
    };
    for (const auto& [bytes, message] : cases)
        EXPECT_THAT([&] { DecodeValue(FromHex(bytes)); }, ThrowsMessage<Exception>(HasSubstr(message)));
    // The limit itself is still allowed: MostValueLevels lists around one null.
    EXPECT_NO_THROW(DecodeValue(FromHex(Repeated("110001", MostValueLevels) + "00")));
}

TEST(Packet, SaysWhatIsMissing) {
    // The widths matter: a 1 written as a plain int "doesn't fit" as an action, while the 16-bit
    // one gets as far as the missing controller. The cases grow entry by entry, which fixes the
    // order of the checks.
    const std::int16_t action = 1;
    const std::uint8_t controller = 1;
    const std::pair<LooseValue, const char*> cases[] = {
        {7, "Root value is not an object"},
        {LooseMap{}, "Packet was missing action ID."},
        {LooseMap{{"a", 1}}, "doesn't fit"},
        {LooseMap{{"a", action}}, "Packet was missing controller ID."},
        {LooseMap{{"a", action}, {"c", controller}}, "Packet was missing command data."},
        {LooseMap{{"a", action}, {"c", controller}, {"p", LooseMap{}}}, "Command was missing name."},
    };
    for (const auto& [value, message] : cases)
        EXPECT_THAT([&] { DecodePacket(Encoded(value)); }, ThrowsMessage<Exception>(HasSubstr(message)));
}

TEST(Frame, TakesFourBytesForTheSizeFrom65536On) {
    // A two-byte size ends at 65,535. One more byte of body turns the first byte from 80 into 88,
    // and four bytes of size follow it.
    for (const auto& [size, header] : {std::pair(65'535u, "80ffff"), {65'536u, "8800010000"}}) {
        const std::vector<std::byte> body(size, std::byte{7});
        const auto frame = MakeFrame(body);
        EXPECT_EQ(ToHex(std::span(frame).first(frame.size() - size)), header);
        EXPECT_EQ(ReadFrame(std::make_shared<BytesInMemory>(frame)).Result(), body);
    }
    // The reader goes by the 08 bit and not by how large the body is, so a four-byte size of 1 is
    // fine. A first byte of a0 is read like 80.
    for (const char* frame : {"08 00000001 2a", "a0 0001 2a"})
        EXPECT_EQ(ReadFrame(std::make_shared<BytesInMemory>(FromHex(frame))).Result(), FromHex("2a"));
}

TEST(RequestHash, IsTheServers) {
    const auto hash = [](const char* command, LooseMap parameters, const char* salt) {
        return GenerateHash(command, parameters, salt, "quill");
    };
    EXPECT_EQ(hash("c.gt", {{"re", "O"}, {"s", 1}}, ""), "f852de2db3b14bd891443b3eca3b562a");
    EXPECT_EQ(hash("c.r", {{"s", 3}, {"re", "O"}, {"h", "old"}, {"_note", "x"}, {"f", 1.5}}, "pepper"),
              "cc3dc94c01d9deb2df5013a589cc8c4e");
    EXPECT_EQ(hash("hv.session.heartbeat", {{"data", LooseList{"{}"}}, {"re", "O"}, {"s", 9}}, "pepper"),
              "e17d5610bd4091f5cda90f0cc836df14");
    EXPECT_EQ(hash("c.gi", {{"b", std::int64_t{1067552000000}}, {"re", "C"}, {"s", 4}}, "pepper"),
              "562df1075e4a8b3c3d73a8fb0076bf56");
    // A nested map counts as its values joined in key order, 12 for "a" and then true for "z". The
    // entry under "_" adds nothing.
    EXPECT_EQ(hash("c", {{"m", LooseMap{{"z", true}, {"_", 1}, {"a", 12}}}}, ""),
              hash("c", {{"m", "12true"}}, ""));
}

}  // namespace
}  // namespace OvrinNet

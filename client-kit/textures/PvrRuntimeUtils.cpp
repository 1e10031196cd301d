/*
 * Converts between bytes and raw textures for two layouts: the PVR container, which is read in
 * either byte order, and the shorter local file, which is read and written. Reads go through
 * `From`, which throws when the bytes run out, and header fields through `WordAt` on top of it.
 */
#include "client-kit/textures/PvrRuntimeUtils.h"

#include <utility>

#include "support/bytes/BinaryReader.h"
#include "support/bytes/BinaryWriter.h"
#include "support/text/Text.h"

namespace Brannoc::PvrRuntimeUtils {

namespace {

// The two values are the same four bytes in opposite order, so the one that is read tells whether
// the other fields need reversing.
constexpr std::uint32_t VersionEndianessMatch = 0x03525650;
constexpr std::uint32_t VersionEndianessNotMatch = 0x50565203;

// Where the fields of a container are.
constexpr std::size_t FormatAt = 8;
constexpr std::size_t HeightAt = 24;
constexpr std::size_t WidthAt = 28;
constexpr std::size_t MetadataSizeAt = 48;
// Has 64 bits so that adding a metadata size from the file can't wrap: 0xFFFFFFFF in 32 bits would
// give 51, an offset inside the header.
constexpr std::uint64_t HeaderSize = 52;

using enum PvrTextureFormat;
constexpr std::pair<std::uint32_t, PvrTextureFormat> Formats[] = {
    {0, PvrtcRgb2}, {1, PvrtcRgba2}, {2, PvrtcRgb4},  {3, PvrtcRgba4}, {6, EtcRgb4},
    {22, Etc2Rgb},  {23, Etc2Rgba8}, {24, Etc2Rgba1}, {27, Astc4X4},   {29, Astc5X5},
    {31, Astc6X6},  {34, Astc8X8},   {38, Astc10X10}, {40, Astc12X12},
};

std::string_view From(std::string_view data, std::uint64_t offset, std::size_t atLeast = 0) {
    // An offset right at the end passes when nothing more is required, and gives an empty view.
    if (offset + atLeast > data.size())
        throw ArgumentOutOfRangeException("data", "The texture's data ends too early.");
    return data.substr(offset);
}

std::uint32_t WordAt(std::string_view data, std::size_t offset, bool isReversed = false) {
    // `From` checks that four bytes are there before the span is made over them.
    BinaryReader reader(std::as_bytes(std::span(From(data, offset, 4).data(), 4)));
    return isReversed ? reader.ReadBigEndian<std::uint32_t>() : reader.Read<std::uint32_t>();
}

}  // namespace

bool IsRawDataPvr(std::string_view data) {
    const std::uint32_t version = WordAt(data, 0);
    return version == VersionEndianessMatch || version == VersionEndianessNotMatch;
}

PvrTextureFormat UIntToTextureFormat(std::uint32_t containerFormat) noexcept {
    for (const auto& [number, format] : Formats) {
        if (number == containerFormat) return format;
    }
    // Reached for a number that isn't in the table, such as 4, so an unsupported container is
    // still read and just carries this format.
    return None;
}

RawTexture ReadRawData(std::string_view container) {
    const bool isReversed = WordAt(container, 0) == VersionEndianessNotMatch;
    const auto field = [&](std::size_t offset) { return WordAt(container, offset, isReversed); };
    // The pixel data begins after the metadata: with 15 bytes of that, at 52 + 15 = 67.
    return {field(WidthAt), field(HeightAt), UIntToTextureFormat(field(FormatAt)),
            std::string(From(container, HeaderSize + field(MetadataSizeAt)))};
}

RawTexture ReadLocalData(std::string_view file) {
    // Has to match `GenerateLocalData` field by field. Width comes first here, whereas the
    // container has height first, and the data starts after 3 * 4 = 12 bytes.
    return {WordAt(file, 0), WordAt(file, 4), static_cast<PvrTextureFormat>(WordAt(file, 8)),
            std::string(From(file, 12))};
}

std::string GenerateLocalData(const RawTexture& texture) {
    std::vector<std::byte> header;
    BinaryWriter writer(header);
    writer.Write(texture.Width);
    writer.Write(texture.Height);
    // The format is stored as the enum's own number, not the container's, so renumbering
    // `PvrTextureFormat` would change what existing files mean.
    writer.Write(static_cast<std::int32_t>(texture.Format));
    return std::string(AsText(header)) + texture.Data;
}

}  // namespace Brannoc::PvrRuntimeUtils

#include "support/bytes/Gzip.h"

#include <algorithm>
#include <fmt/format.h>
#include <limits>
#include <memory>
#include <new>
#include <zlib.h>

#include "core/errors/Errors.h"

namespace Ovrin {
namespace {

constexpr int GzipWindow = MAX_WBITS + 16;  // how zlib is asked for the gzip frame
constexpr int DefaultMemoryLevel = 8;
constexpr std::size_t LargestBlock = std::numeric_limits<uInt>::max() / 2;

void SetInput(z_stream& stream, std::span<const std::byte> input) {
    if (input.size() > LargestBlock) throw ArgumentOutOfRangeException("input");
    // It is only read from.
    stream.next_in = const_cast<Bytef*>(reinterpret_cast<const Bytef*>(input.data()));
    stream.avail_in = static_cast<uInt>(input.size());
}

}  // namespace

std::vector<std::byte> Gzip(std::string_view text) {
    z_stream stream{};
    SetInput(stream, std::as_bytes(std::span(text)));
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, GzipWindow, DefaultMemoryLevel,
                     Z_DEFAULT_STRATEGY) != Z_OK) {
        throw std::bad_alloc();
    }
    const std::unique_ptr<z_stream, decltype(&deflateEnd)> end(&stream, deflateEnd);

    std::vector<std::byte> packed(deflateBound(&stream, stream.avail_in));
    stream.next_out = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_out = static_cast<uInt>(packed.size());
    if (deflate(&stream, Z_FINISH) != Z_STREAM_END)
        throw InvalidOperationException("The text can't be packed.");
    packed.resize(stream.total_out);
    return packed;
}

std::string Gunzip(std::span<const std::byte> packed, std::size_t mostBytes) {
    z_stream stream{};
    SetInput(stream, packed);
    if (inflateInit2(&stream, GzipWindow) != Z_OK) throw std::bad_alloc();
    const std::unique_ptr<z_stream, decltype(&inflateEnd)> end(&stream, inflateEnd);

    mostBytes = std::min(mostBytes, LargestBlock);
    std::string text;
    for (int status = Z_OK; status != Z_STREAM_END;) {
        // One byte beyond the limit tells a stream that just fits from one that doesn't.
        text.resize(std::min(std::max(2 * text.size(), 4 * packed.size() + 64), mostBytes + 1));
        stream.next_out = reinterpret_cast<Bytef*>(text.data()) + stream.total_out;
        stream.avail_out = static_cast<uInt>(text.size() - stream.total_out);
        status = inflate(&stream, Z_NO_FLUSH);
        if (stream.total_out > mostBytes) {
            throw InvalidDataException(fmt::format("The packed data holds more than {} bytes.", mostBytes));
        }
        const bool wantsRoom = status == Z_OK && stream.avail_out == 0;
        if (status != Z_STREAM_END && !wantsRoom) {
            throw InvalidDataException("The packed data is damaged or cut off.");
        }
    }
    text.resize(stream.total_out);
    return text;
}

}  // namespace Ovrin

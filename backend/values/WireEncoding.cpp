/*
 * Turns trees of loose values into the game server's bytes and back, and cuts long texts to fit
 * that format. Encoding walks the tree with std::visit: the writer is called with the content of a
 * node, and lists and maps call it again for their children, appending to the same output.
 * Decoding moves one cursor forward through the bytes; a value consumes exactly its own, which
 * leaves the cursor at the start of the next. Both directions hold counts and text lengths in two
 * bytes, the limit that CutIntoWireTexts works around.
 */
#include "backend/values/WireEncoding.h"

#include <fmt/format.h>
#include <limits>

#include "backend/values/ValueExceptions.h"
#include "support/bytes/BinaryReader.h"
#include "support/bytes/BinaryWriter.h"
#include "support/text/Text.h"

namespace OvrinNet {

namespace {

class SfcWriter {
public:
    explicit SfcWriter(std::vector<std::byte>& output) : _output(output) {}

    void operator()(std::monostate) { Add(DataType::Null); }
    void operator()(bool flag) { Add(DataType::Bool, std::uint8_t{flag}); }
    void operator()(std::uint8_t number) { Add(DataType::Byte, number); }
    void operator()(std::int16_t number) { Add(DataType::Short, number); }
    void operator()(std::int32_t number) { Add(DataType::Int, number); }
    void operator()(std::int64_t number) { Add(DataType::Long, number); }
    // Comes out as the three bytes 18, 0, 0: the object type and a count of zero.
    void operator()(std::floating_point auto) { (*this)(LooseMap()); }

    void operator()(const std::string& text) {
        Add(DataType::UtfString);
        AddText(text);
    }
    // Writes no length of its own. The bytes must start with the entry count, since ReadObject
    // expects it right after the type.
    void operator()(const LooseValue::Bytes& object) {
        Add(DataType::Object);
        _output.Write(object);
    }
    void operator()(const LooseList& list) {
        Add(DataType::Array);
        AddLength(list.size());
        for (const LooseValue& element : list)
            std::visit(*this, element.Content());
    }
    void operator()(const LooseMap& map) {
        Add(DataType::Object);
        AddLength(map.size());
        for (const auto& [key, value] : map) {
            AddText(key);
            std::visit(*this, value.Content());
        }
    }

private:
    // The type of the argument decides how many bytes are written, so callers must pass the exact
    // width: an int16 of 300 gives 3, 1, 44.
    void Add(DataType type, auto... number) {
        _output.Write(static_cast<std::uint8_t>(type));
        (_output.WriteBigEndian(number), ...);
    }
    void AddLength(std::size_t length) {
        // Must come before the cast, which would turn 65,536 into 0 and make the content read as
        // further values.
        if (length > std::numeric_limits<std::uint16_t>::max()) throw ArgumentOutOfRangeException("length");
        _output.WriteBigEndian(static_cast<std::uint16_t>(length));
    }
    void AddText(std::string_view text) {
        // The length counts bytes, not characters: a text of one two-byte character has length 2.
        AddLength(text.size());
        _output.Write(AsBytes(text));
    }

    BinaryWriter _output;
};

/// Reserves nothing by a count: only what has really come takes memory.
class SfcReader {
public:
    explicit SfcReader(std::span<const std::byte> bytes) : _input(bytes) {}

    LooseValue ReadValue(int level) {
        // Counts containers as well as what they hold, over the whole tree. The nesting limit
        // alone would not bound a wide message.
        if (++_values > MostValues) throw InvalidDataException("The message holds too many values.");
        const auto code = _input.Read<std::uint8_t>();
        switch (static_cast<DataType>(code)) {
            case DataType::Null:
                return {};
            case DataType::Bool:
                return _input.Read<std::uint8_t>() != 0;
            case DataType::Byte:
                return _input.Read<std::uint8_t>();
            case DataType::Short:
                return _input.ReadBigEndian<std::int16_t>();
            case DataType::Int:
                return _input.ReadBigEndian<std::int32_t>();
            case DataType::Long:
                return _input.ReadBigEndian<std::int64_t>();
            case DataType::UtfString:
                return ReadString();
            case DataType::Array:
                return ReadArray(Below(level));
            case DataType::Object:
                return ReadObject(Below(level));
        }
        // Reached for codes without a case, such as 6. The enum has a fixed underlying type, so
        // casting any byte to it is valid.
        throw UnsupportedDataTypeException(
            fmt::format("Attempted to deserialize a '{}', which is not supported.", code));
    }

private:
    // Bounds the recursion, and with it the stack. The outermost container is at level 0, so 64
    // nested ones pass and the 65th throws; a plain value at level 64 is still read.
    static int Below(int level) {
        if (level == MostValueLevels) throw InvalidDataException("The message is nested too deeply.");
        return level + 1;
    }

    int ReadLength() { return _input.ReadBigEndian<std::uint16_t>(); }
    std::string ReadString() { return DecodeUtf8(AsText(_input.ReadBytes(ReadLength()))); }

    LooseList ReadArray(int level) {
        LooseList list;
        for (int left = ReadLength(); left > 0; --left)
            list.push_back(ReadValue(level));
        return list;
    }

    LooseMap ReadObject(int level) {
        LooseMap map;
        for (int left = ReadLength(); left > 0; --left) {
            // Read in a statement of its own: the key comes first in the bytes, but the order in
            // which call arguments are evaluated is not fixed.
            const std::string key = ReadString();
            map.Set(key, ReadValue(level));
        }
        return map;
    }

    BinaryReader _input;
    int _values = 0;
};

}  // namespace

void EncodeValue(const LooseValue& value, std::vector<std::byte>& output) {
    std::visit(SfcWriter(output), value.Content());
}

// Bytes after the first value are left unread and raise no error.
LooseValue DecodeValue(std::span<const std::byte> bytes) { return SfcReader(bytes).ReadValue(0); }

// An empty text gives no pieces at all, not one empty piece.
std::vector<std::string> CutIntoWireTexts(std::string_view text) {
    constexpr std::size_t PieceSize = 65'534;
    constexpr std::size_t LongestCharacter = 4;
    const auto continuesCharacter = [](char byte) { return (byte & 0xC0) == 0x80; };

    std::vector<std::string> pieces;
    while (!text.empty()) {
        std::size_t size = std::min(text.size(), PieceSize);
        // Steps back while the next piece would start inside a UTF-8 character. With a three-byte
        // character at 65,533, the cut moves from 65,534 to 65,533. The lower bound of 65,530 ends
        // the search in malformed text, so a piece is never empty and the outer loop ends. The
        // first condition keeps text[size] in range.
        while (size < text.size() && continuesCharacter(text[size]) && size > PieceSize - LongestCharacter)
            --size;
        pieces.emplace_back(text.substr(0, size));
        text.remove_prefix(size);
    }
    return pieces;
}

}  // namespace OvrinNet

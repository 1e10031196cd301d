#include "sdk/analytics/store/AvroMessageBox.h"

#include "core/errors/Errors.h"
#include "sdk/analytics/records/AvroEncoder.h"

namespace Talvera {
namespace {

/// As much of a decoder as it takes to walk a box of our own.
class Reader {
public:
    explicit Reader(std::span<const std::byte> bytes) : _rest(bytes) {}

    /// There are no negative ones in a box.
    std::uint64_t Number() {
        std::uint64_t number = 0;
        for (int shift = 0; shift < 64; shift += 7) {
            const auto part = static_cast<std::uint64_t>(Take(1).front());
            number |= (part & 0x7f) << shift;
            if (part < 0x80) return number >> 1;
        }
        throw InvalidDataException("A number doesn't end.");
    }

    std::span<const std::byte> Counted() { return Take(Number()); }

    void SkipOptionalText() {
        if (Number() != 0) Counted();
    }

private:
    std::span<const std::byte> Take(std::uint64_t count) {
        if (count > _rest.size()) throw InvalidDataException("The box ends too early.");
        return std::exchange(_rest, _rest.subspan(count)).first(count);
    }

    std::span<const std::byte> _rest;
};

}  // namespace

AvroMessageBox AvroMessageBox::Of(const Events::MessageBox& box) {
    return {.Id = Guid::New().ToString(), .AvroBytes = Events::Serialize(box)};
}

std::vector<std::span<const std::byte>> AvroMessageBox::EventBytes() const {
    try {
        Reader reader(AvroBytes);
        std::vector<std::span<const std::byte>> events;
        for (std::uint64_t left = reader.Number(); left > 0; --left) {
            reader.Number();  // the schema id
            events.push_back(reader.Counted());
            reader.SkipOptionalText();  // the client's address
            reader.SkipOptionalText();  // the subject
        }
        return events;
    } catch (const InvalidDataException&) {
        return {};
    }
}

}  // namespace Talvera

#include <cstdint>
#include <cstdlib>
#include <optional>
#include <span>
#include <string_view>

#include "core/errors/Errors.h"
#include "serialization/TirroSerializer.h"
#include "serialization/interop/TirroSerializerInterop.h"
#include "support/text/Text.h"
#include "tests/serialization/kit/Samples.h"

namespace {

using namespace Ovrin;
using Sample::Hero;

/// A document is refused with one of our errors, or else what was read from it can be written and read again.
template <class Document, class Read, class Write>
void Try(const Document& document, Read read, Write write) {
    std::optional<Hero> hero;
    try {
        hero = read(document);
    } catch (const Exception&) {
        return;
    }
    const auto written = write(*hero);
    if (write(read(written)) != written) std::abort();
}

}  // namespace

/// The first byte chooses the form: b for bytes, j for JSON, any other for the game's dialect.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    [[maybe_unused]] static const bool isReady = (Sample::Register(), true);
    if (size == 0) return 0;
    const auto bytes = std::as_bytes(std::span(data, size)).subspan(1);
    const std::string_view text = AsText(bytes);

    if (*data == 'b') {
        Try(bytes, TirroSerializer::ReadBinary<Hero>,
            [](const Hero& hero) { return TirroSerializer::WriteBinary(hero); });
    } else if (*data == 'j') {
        Try(text, TirroSerializer::ReadJson<Hero>,
            [](const Hero& hero) { return TirroSerializer::WriteJson(hero); });
    } else {
        Try(text, TirroSerializerInterop::ReadJson<Hero>,
            [](const Hero& hero) { return TirroSerializerInterop::WriteJson(hero); });
    }
    return 0;
}

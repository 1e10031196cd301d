/*
 * Turns text into colours and back. Text that starts with '#' goes to the digit reader, other text
 * is looked up in a fixed table by exact spelling, and both report failure as an empty optional.
 * Writing goes through `Color32`, so the digits show clamped and rounded bytes.
 */
#include "engine/math/Color.h"

#include <charconv>
#include <fmt/core.h>
#include <utility>

namespace Ostrel {

namespace {

constexpr std::pair<std::string_view, Color> Named[] = {
    {"black", Color::Black()},         {"white", Color::White()},
    {"grey", Color::Grey()},           {"red", Color::Red()},
    {"green", Color::Green()},         {"blue", Color::Blue()},
    {"yellow", Color::Hex(0xFFEB04)},  {"orange", Color::Hex(0xFF8000)},
    {"purple", Color::Hex(0xA020F0)},  {"cyan", Color::Hex(0x00FFFF)},
    {"magenta", Color::Hex(0xFF00FF)}, {"clear", Color::Clear()}};

std::optional<Color> ParseDigits(std::string_view digits) {
    const std::size_t count = digits.size();
    if (count != 3 && count != 4 && count != 6 && count != 8) return std::nullopt;
    // Short forms spend one digit on each part, long ones two. "#F80" gives 15 / 15, 8 / 15 and 0
    // / 15, and alpha keeps its preset 1.
    const std::size_t width = count > 4 ? 2 : 1;
    float parts[] = {0, 0, 0, 1};
    for (std::size_t i = 0; i * width < count; ++i) {
        const char* const first = digits.data() + i * width;
        unsigned value = 0;
        // Reading may stop early at a character that isn't a hex digit, so the end position is
        // what tells whether the whole part was read.
        if (std::from_chars(first, first + width, value, 16).ptr != first + width) return std::nullopt;
        parts[i] = static_cast<float>(value) / (width == 2 ? 255 : 15);
    }
    return Color{parts[0], parts[1], parts[2], parts[3]};
}

}  // namespace

std::optional<Color> Color::TryParse(std::string_view text) {
    if (text.starts_with('#')) return ParseDigits(text.substr(1));
    for (const auto& [name, color] : Named) {
        if (name == text) return color;
    }
    return std::nullopt;
}

std::string Color::ToHexRgb() const { return ToHexRgba().substr(0, 6); }

std::string Color::ToHexRgba() const {
    const Color32 bytes = Color32::From(*this);
    return fmt::format("{:02X}{:02X}{:02X}{:02X}", bytes.R, bytes.G, bytes.B, bytes.A);
}

}  // namespace Ostrel

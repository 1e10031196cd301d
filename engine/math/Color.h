/*
 * Holds colours in two forms, floats for arithmetic and bytes for storage. Sums and products may
 * leave the range from 0 to 1, as nothing clamps them until `Color32::From` does. `Lerp` clamps
 * only the share and then builds on the operators for sum and factor, so alpha is blended just
 * like the other parts.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/math/Scalar.h"

namespace Ostrel {

/// Each part from 0 to 1; the alpha isn't multiplied into the others.
struct Color {
    float R = 0;
    float G = 0;
    float B = 0;
    float A = 1;

    static constexpr Color White() noexcept { return {1, 1, 1, 1}; }
    static constexpr Color Black() noexcept { return {0, 0, 0, 1}; }
    static constexpr Color Grey() noexcept { return {0.5f, 0.5f, 0.5f, 1}; }
    static constexpr Color Red() noexcept { return {1, 0, 0, 1}; }
    static constexpr Color Green() noexcept { return {0, 1, 0, 1}; }
    static constexpr Color Blue() noexcept { return {0, 0, 1, 1}; }
    static constexpr Color Clear() noexcept { return {0, 0, 0, 0}; }

    /// From 0xRRGGBB.
    static constexpr Color Hex(std::uint32_t rgb, float alpha = 1) noexcept {
        // The shift binds tighter than the mask, so each call picks one byte, and bits above the
        // lowest 24 are ignored. In 0xFF8000, `part(8)` finds 0x80, which gives 128 / 255, about
        // 0.502.
        const auto part = [rgb](int shift) { return static_cast<float>(rgb >> shift & 0xFF) / 255; };
        return {part(16), part(8), part(0), alpha};
    }

    /// Reads "#RGB", "#RGBA", "#RRGGBB", "#RRGGBBAA" and plain names such as "red".
    static std::optional<Color> TryParse(std::string_view text);

    /// "RRGGBB" and "RRGGBBAA".
    std::string ToHexRgb() const;
    std::string ToHexRgba() const;

    constexpr Color WithAlpha(float alpha) const noexcept { return {R, G, B, alpha}; }
    /// How bright it looks.
    constexpr float Luminance() const noexcept { return 0.299f * R + 0.587f * G + 0.114f * B; }

    friend constexpr bool operator==(const Color&, const Color&) noexcept = default;

    // Part by part, the alpha too.
    friend constexpr Color operator+(Color a, Color b) noexcept {
        return {a.R + b.R, a.G + b.G, a.B + b.B, a.A + b.A};
    }
    friend constexpr Color operator*(Color a, Color b) noexcept {
        return {a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A};
    }
    // Opaque white times 0.5 has an alpha of 0.5 too. To dim a colour and keep its alpha, follow
    // up with `WithAlpha`.
    friend constexpr Color operator*(Color color, float factor) noexcept {
        return {color.R * factor, color.G * factor, color.B * factor, color.A * factor};
    }
};

constexpr Color Lerp(Color from, Color to, float share) noexcept {
    return LerpUnclamped(from, to, Clamp01(share));
}

/// A colour as a texture holds it.
struct Color32 {
    std::uint8_t R = 0;
    std::uint8_t G = 0;
    std::uint8_t B = 0;
    std::uint8_t A = 0;

    static constexpr Color32 From(Color color) noexcept {
        const auto byte = [](float part) {
            // Adding 0.5 before the fraction is cut off rounds to the nearest byte: 0.5 becomes
            // 127.5 + 0.5 = 128. A NaN fails the comparison and becomes 0, which matters because
            // converting one to an integer is undefined.
            return static_cast<std::uint8_t>(part > 0 ? std::min(part, 1.f) * 255 + 0.5f : 0);
        };
        return {byte(color.R), byte(color.G), byte(color.B), byte(color.A)};
    }
    // Since `From` rounds, a byte comes back unchanged after a trip through `Color`.
    constexpr Color ToColor() const noexcept { return {R / 255.f, G / 255.f, B / 255.f, A / 255.f}; }

    friend constexpr bool operator==(const Color32&, const Color32&) noexcept = default;
};

}  // namespace Ostrel

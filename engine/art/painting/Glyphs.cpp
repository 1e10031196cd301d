/*
 * Turns an icon's name or a few letters into a path around the origin. Icons are sought first in a
 * small table of outlines written as text, then in the icon font, while letters come from the text
 * font alone. Both fonts are opened once, at first use, and read glyph by glyph through FreeType's
 * callbacks, which add to a path what they are handed. One lock guards both, since loading a glyph
 * overwrites what the face held before.
 */
#include "engine/art/painting/Glyphs.h"

#include <fmt/core.h>
#include <ft2build.h>
#include <mutex>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include "core/errors/Errors.h"
#include "engine/text/FontFiles.h"
#include "support/text/Text.h"

namespace Ostrel {

namespace {

constexpr Rect UnitBox{-0.5f, -0.5f, 1, 1};

/// The outlines of one font file, in units of its size.
class Face {
public:
    explicit Face(const std::string& file) {
        if (FT_Init_FreeType(&_library) == 0 && FT_New_Face(_library, file.c_str(), 0, &_face) == 0) return;
        // The destructor doesn't run when a constructor throws, so the library is released by hand
        // here.
        FT_Done_FreeType(_library);
        throw IOException(fmt::format("Could not read the font '{}'.", file));
    }
    Face(const Face&) = delete;
    // Closing the library also closes the faces opened from it.
    ~Face() { FT_Done_FreeType(_library); }

    /// 0 for a glyph that it doesn't have.
    unsigned Named(std::string_view name) const {
        return FT_Get_Name_Index(_face, std::string(name).c_str());
    }
    unsigned Of(char32_t character) const { return FT_Get_Char_Index(_face, character); }

    /// Moves the pen on to where the next glyph begins.
    Path Outline(unsigned glyph, float& pen) {
        static constexpr FT_Outline_Funcs tracer{.move_to = Trace<&Path::MoveTo>,
                                                 .line_to = Trace<&Path::LineTo>,
                                                 .conic_to = TraceCurve,
                                                 .cubic_to = TraceCurve};
        Path path;
        // Unscaled, so points and advance come in the font's own units: at 1000 to the em, an
        // advance of 600 moves the pen by 0.6. A glyph that can't be loaded adds nothing and
        // leaves the pen where it was.
        if (FT_Load_Glyph(_face, glyph, FT_LOAD_NO_SCALE) != 0) return path;
        FT_Outline_Decompose(&_face->glyph->outline, &tracer, &path);
        const float unit = 1.f / _face->units_per_EM;
        return path.Scaled(unit).Moved({std::exchange(pen, pen + _face->glyph->advance.x * unit), 0});
    }

private:
    using Point = const FT_Vector*;

    // Fonts count Y upwards and paths downwards.
    static Vector2 At(Point point) { return {static_cast<float>(point->x), static_cast<float>(-point->y)}; }

    template <void (Path::*Step)(Vector2)>
    static int Trace(Point end, void* path) {
        (static_cast<Path*>(path)->*Step)(At(end));
        // Anything but 0 would stop FreeType from walking on through the outline.
        return 0;
    }
    static int TraceCurve(Point handle, Point end, void* path) {
        static_cast<Path*>(path)->CurveTo(At(handle), At(end));
        return 0;
    }
    static int TraceCurve(Point first, Point second, Point end, void* path) {
        static_cast<Path*>(path)->CurveTo(At(first), At(second), At(end));
        return 0;
    }

    FT_Library _library = nullptr;
    FT_Face _face = nullptr;
};

std::mutex facesMutex;

/// In any units. Those that are the same on both sides only have their right half.
struct OwnIcon {
    std::string_view Name;
    bool IsSymmetric;
    std::string_view Outline;
};

constexpr OwnIcon OwnIcons[] = {
    {"bolt", false, "M14 0 L0 17 8.5 17 5 31 21 12 12 12 17.5 0"},
    {"moon", false, "M2 -10 C-14 -9 -13 10 0 10 Q6 10 9 4.5 C0 8 -7 -3 2 -10"},
    {"sparkle", true, "M0 -10 Q1 -1 10 0 Q1 1 0 10"},
    {"skull", false,
     "M0 -10 C12 -10 11 3 5.5 5 L5.5 10 3 10 3 7 1.2 7 1.2 10 -1.2 10 -1.2 7 -3 7 -3 10 -5.5 10 -5.5 5 "
     "C-11 3 -12 -10 0 -10 M1.5 -1.5 L6.6 -3.4 C7.6 2.6 1.5 2.6 1.5 -1.5 M-1.5 -1.5 L-6.6 -3.4 "
     "C-7.6 2.6 -1.5 2.6 -1.5 -1.5 M0 1.5 L1.4 4.4 -1.4 4.4"},
    {"swords", true,
     "M0 -3 L7 -10 11 -11 10 -7 3 0 6 3 8 1 9.5 2.5 7.5 5.5 11 9 9 11 5.5 7.5 2.5 9.5 1 8 3 6 0 3"},
    {"glove", false,
     "M-6 5 L-10.5 -1 Q-9.5 -4 -6 -0.5 L-6 -8 Q-4.3 -10.5 -2.7 -8 L-2.6 -9.5 Q-1 -12 0.6 -9.5 L0.7 -9 "
     "Q2.3 -11 3.9 -8.5 L4 -7 Q5.6 -9 7 -6.5 L7 2 5.5 5 M-6.5 6 L6 6 7 11 -7.5 11"},
    {"boot", false,
     "M-9 -11 L3 -11 3 -7 -9 -7 M-8 -6 L2 -6 2 1 Q11 2 11 7.5 L-8.5 7.5 M-9 8.5 L11 8.5 11 11 -2 11 -3 10 -4 "
     "11 -9 11"},
    {"armor", true, "M0 -7 Q3 -7 4 -10 L10 -8 12 -2 7.5 -1 6 6 0 6 M0 7 L6 7 7.5 11 0 12"},
    {"belt", false,
     "M-12 -3 L-6 -3 -6 3 -12 3 M6 -3 L12 -3 12 3 6 3 M-5 -6 L5 -6 5 6 -5 6 M-2.6 -3.6 L2.6 -3.6 2.6 3.6 "
     "-2.6 3.6 M-2 -0.8 L2 -0.8 2 0.8 -2 0.8"}};

}  // namespace

Path IconPath(std::string_view name) {
    // The table wins over a font glyph of the same name. The bolt, 21 by 31, is scaled by 0.86 /
    // 31 and so ends up about 0.58 by 0.86.
    if (const auto* const own = std::ranges::find(OwnIcons, name, &OwnIcon::Name); own != std::end(OwnIcons))
        return (own->IsSymmetric ? Path::Symmetric : Path::Parse)(own->Outline)
            .Fitted(UnitBox.Expanded(-0.07f));

    const std::scoped_lock lock(facesMutex);
    static Face face(FontFiles::Icons());
    const unsigned glyph = face.Named(name);
    if (glyph == 0) throw FormatException(fmt::format("There is no icon '{}'.", name));
    float pen = 0;
    const Path path = face.Outline(glyph, pen);
    // Centred but not resized, so icons of the font keep their sizes relative to each other.
    return path.Moved(-path.Extent().Center());
}

Path LettersPath(std::string_view text) {
    const std::scoped_lock lock(facesMutex);
    static Face face(FontFiles::Text("ExtraBold"));
    Path path;
    float pen = 0;
    for (const char16_t character : ToUtf16(text))
        path = std::move(path) + face.Outline(face.Of(character), pen);
    // Letters 2 wide and 0.7 high are halved to fit the width, so they end up 1 by 0.35.
    return path.Fitted({-0.5f, -0.35f, 1, 0.7f});
}

}  // namespace Ostrel

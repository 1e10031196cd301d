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
        FT_Done_FreeType(_library);
        throw IOException(fmt::format("Could not read the font '{}'.", file));
    }
    Face(const Face&) = delete;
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
        if (FT_Load_Glyph(_face, glyph, FT_LOAD_NO_SCALE) != 0) return path;
        FT_Outline_Decompose(&_face->glyph->outline, &tracer, &path);
        const float unit = 1.f / _face->units_per_EM;
        return path.Scaled(unit).Moved({std::exchange(pen, pen + _face->glyph->advance.x * unit), 0});
    }

private:
    using Point = const FT_Vector*;

    static Vector2 At(Point point) { return {static_cast<float>(point->x), static_cast<float>(-point->y)}; }

    template <void (Path::*Step)(Vector2)>
    static int Trace(Point end, void* path) {
        (static_cast<Path*>(path)->*Step)(At(end));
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

/// In any units.
Path OwnIcon(std::string_view name) {
    if (name == "bolt") return Path::Parse("M14 0 L0 17 8.5 17 5 31 21 12 12 12 17.5 0");
    if (name == "moon") return Path::Parse("M2 -10 C-14 -9 -13 10 0 10 Q6 10 9 4.5 C0 8 -7 -3 2 -10");
    if (name == "sparkle") return Path::Symmetric("M0 -10 Q1 -1 10 0 Q1 1 0 10");
    if (name == "skull") {
        return Path::Symmetric("M0 -10 C12 -10 11 3 5.5 5 L5.5 10 3 10 3 7 1.2 7 1.2 10 0 10") +
               Path::Circle({4, -1}, 2.6f).Paired() + Path::Symmetric("M0 1.5 L1.4 4.4 0 4.4");
    }
    if (name == "swords") {
        return Path::Symmetric(
            "M0 -3 L7 -10 11 -11 10 -7 3 0 6 3 8 1 9.5 2.5 7.5 5.5 11 9 9 11 5.5 7.5 2.5 9.5 1 8 3 6 0 3");
    }
    return {};
}

}  // namespace

Path IconPath(std::string_view name) {
    if (const Path own = OwnIcon(name); !own.Contours().empty()) return own.Fitted(UnitBox.Expanded(-0.07f));

    const std::scoped_lock lock(facesMutex);
    static Face face(FontFiles::Icons());
    const unsigned glyph = face.Named(name);
    if (glyph == 0) throw FormatException(fmt::format("There is no icon '{}'.", name));
    float pen = 0;
    const Path path = face.Outline(glyph, pen);
    return path.Moved(-path.Extent().Center());
}

Path LettersPath(std::string_view text) {
    const std::scoped_lock lock(facesMutex);
    static Face face(FontFiles::Text("ExtraBold"));
    Path path;
    float pen = 0;
    for (const char16_t character : ToUtf16(text))
        path = std::move(path) + face.Outline(face.Of(character), pen);
    return path.Fitted({-0.5f, -0.35f, 1, 0.7f});
}

}  // namespace Ostrel

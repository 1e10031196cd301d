/*
 * Lays out rich text with Pango at one fixed font size and paints it with Cairo. The constructor
 * hands over the text and its attributes once; after that, Arrange changes only the limits for
 * width, height and ellipsis. The font size asked for is kept as a mere scale, which Size, the
 * caret methods and Paint apply through FromLayout and ToLayout, where the y axis is also turned
 * over. Those methods answer for the latest Arrange, so a new size or room has to be set before
 * measuring or painting.
 */
#include "engine/text/TextLayout.h"

#include <fmt/core.h>
#include <pango/pangocairo.h>
#include <pango/pangofc-fontmap.h>

#include "core/errors/Errors.h"
#include "engine/art/painting/CairoContext.h"
#include "engine/text/FontFiles.h"
#include "engine/text/TextStyles.h"
#include "engine/textures/Sprite.h"
#include "engine/textures/Texture.h"

namespace Ostrel {

namespace {

/// Every text is laid out in this size and scaled, so that it breaks alike on any screen and in space.
constexpr int Em = 48 * PANGO_SCALE;

// In the size of the font.
constexpr float IconSize = 1.22f;
// The top of an icon lies this far above the baseline, so 1.22 - 0.98 = 0.24 of the font size
// hangs below it.
constexpr float IconRise = 0.98f;

// Builds a context that knows just the eight font files added here. The context keeps the font map
// alive and the map keeps the configuration, so both can be released before the return.
PangoContext* MakeContext() {
    FcConfig* const fonts = FcConfigCreate();
    for (const char* cut : {"Regular", "Italic", "Semibold", "SemiboldItalic", "Bold", "BoldItalic",
                            "ExtraBold", "ExtraBoldItalic"}) {
        const std::string file = FontFiles::Text(cut);
        if (!FcConfigAppFontAddFile(fonts, reinterpret_cast<const FcChar8*>(file.c_str())))
            throw IOException(fmt::format("Could not read the font '{}'.", file));
    }
    FcConfigSetCurrent(fonts);  // else all fonts of the machine would be looked through, for nothing
    PangoFontMap* const map = pango_cairo_font_map_new_for_font_type(CAIRO_FONT_TYPE_FT);
    pango_fc_font_map_set_config(PANGO_FC_FONT_MAP(map), fonts);
    FcConfigDestroy(fonts);
    PangoContext* const context = pango_font_map_create_context(map);
    g_object_unref(map);

    // Without hinting and rounding, the widths of letters grow in proportion to the font size. A
    // layout made at 48 can then be scaled without its letters drifting apart or its lines
    // breaking elsewhere.
    cairo_font_options_t* const options = cairo_font_options_create();
    cairo_font_options_set_antialias(options, CAIRO_ANTIALIAS_GRAY);
    cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
    cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
    pango_cairo_context_set_font_options(context, options);
    cairo_font_options_destroy(options);
    pango_context_set_round_glyph_positions(context, false);
    return context;
}

// The context is made at the first call and shared by all layouts. If a font can't be read, the
// exception leaves it unmade and the next call tries again.
PangoLayout* NewLayout(const TextFormat& format) {
    static PangoContext* const context = MakeContext();
    PangoLayout* const layout = pango_layout_new(context);
    PangoFontDescription* const font = pango_font_description_new();
    pango_font_description_set_family_static(font, "Open Sans");
    // An absolute size is in device units, so the resolution set for the screen has no influence.
    pango_font_description_set_absolute_size(font, Em);
    pango_font_description_set_weight(font, static_cast<PangoWeight>(format.Weight));
    pango_layout_set_font_description(layout, font);
    pango_font_description_free(font);

    constexpr PangoAlignment alignments[] = {PANGO_ALIGN_LEFT, PANGO_ALIGN_CENTER, PANGO_ALIGN_RIGHT};
    pango_layout_set_alignment(layout, alignments[static_cast<int>(format.Alignment) % 3]);
    // Breaks between words, and within a word only where it is too long for a line of its own.
    pango_layout_set_wrap(layout, PANGO_WRAP_WORD_CHAR);
    return layout;
}

// Turns the runs into Pango attributes, whose ranges count bytes of the text just as the runs do.
// The list takes over each attribute, and the layout holds its own reference to the list, so only
// the list is released here.
void SetAttributes(PangoLayout* layout, const RichText& text, FontWeight weight) {
    PangoAttrList* const list = pango_attr_list_new();
    pango_attr_list_insert(list, pango_attr_insert_hyphens_new(false));
    for (const RichText::Run& run : text.Runs) {
        const auto add = [&](PangoAttribute* attribute) {
            attribute->start_index = static_cast<unsigned>(run.Begin);
            attribute->end_index = static_cast<unsigned>(run.End);
            pango_attr_list_insert(list, attribute);
        };
        const auto part = [](float share) { return static_cast<guint16>(Clamp01(share) * 65535); };
        // In Pango units at the run's own scale: ems(1) for a scale of 0.75 is 0.75 * 49152 =
        // 36864.
        const auto ems = [&](float share) { return static_cast<int>(share * run.Scale * Em); };
        if (run.Tint) {
            add(pango_attr_foreground_new(part(run.Tint->R), part(run.Tint->G), part(run.Tint->B)));
            add(pango_attr_foreground_alpha_new(
                std::max<guint16>(part(run.Tint->A), 1)));  // 0 means "not set"
        }
        if (run.Scale != 1) add(pango_attr_size_new_absolute(ems(1)));
        // In a text that is bold already, a bold run goes one step further, or it wouldn't stand
        // out.
        if (run.IsBold)
            add(pango_attr_weight_new(weight < FontWeight::Bold ? PANGO_WEIGHT_BOLD
                                                                : PANGO_WEIGHT_ULTRABOLD));
        if (run.IsItalic) add(pango_attr_style_new(PANGO_STYLE_ITALIC));
        if (run.Link) add(pango_attr_underline_new(PANGO_UNDERLINE_SINGLE));
        if (run.Icon) {
            // Keeps a square free in the line; y counts downwards from the baseline, so the top is
            // negative. The picture itself comes from PaintIcons, which must use the same two
            // constants to hit this square.
            const PangoRectangle room{0, -ems(IconRise), ems(IconSize), ems(IconSize)};
            add(pango_attr_shape_new(&room, &room));
        }
    }
    pango_layout_set_attributes(layout, list);
    pango_attr_list_unref(list);
}

// The logical extents in Pango units. Their x need not be 0: a centred or right-aligned text
// begins somewhere inside the width that was set.
PangoRectangle BlockOf(PangoLayout* layout) {
    PangoRectangle block;
    pango_layout_get_extents(layout, nullptr, &block);
    return block;
}

void Dip(cairo_t* context, Color color) {
    cairo_set_source_rgba(context, color.R, color.G, color.B, color.A);
}

/// The letters in one colour, and that much thicker.
void PaintSilhouette(cairo_t* context, PangoLayout* layout, Vector2 offset, float width, Color color) {
    if (color.A <= 0) return;
    // Stroke and fill overlap, so they are drawn opaque into a group that is then laid down once
    // with the alpha. Drawn directly, a half transparent colour would be darker where the two
    // meet.
    cairo_push_group(context);
    // Offsets count upwards, but Cairo's y counts downwards.
    cairo_move_to(context, offset.X, -offset.Y);
    pango_cairo_layout_path(context, layout);
    Dip(context, color.WithAlpha(1));
    // Half of a stroke falls inside the path: a width of 3 needs a line of 6 to reach 3 beyond the
    // letters.
    cairo_set_line_width(context, 2 * width);
    cairo_stroke_preserve(context);
    cairo_fill(context);
    cairo_pop_group_to_source(context);
    cairo_paint_with_alpha(context, color.A);
}

}  // namespace

void TextLayout::Release::operator()(PangoLayout* layout) const noexcept { g_object_unref(layout); }

TextLayout::TextLayout(RichText text, const TextFormat& format)
    : _text(std::move(text)), _format(format), _layout(NewLayout(format)) {
    // The text goes in unchanged, because the runs and the indices that Pango returns both count
    // its bytes. With -1 it is read up to its terminating zero.
    pango_layout_set_text(_layout.get(), _text.Text.c_str(), -1);
    SetAttributes(_layout.get(), _text, format.Weight);
}

// The font size must be above 0, since limits and places are divided by it. The attributes stay as
// they are: 240 wide at size 24 is the same 10 ems as 480 at size 48, and breaks alike.
void TextLayout::Arrange(float fontSize, Vector2 room) {
    _format.FontSize = fontSize;
    // A little more, or rounding would break a line that has just the room it asked for.
    const auto limit = [&](float side) {
        // For 10 ems this gives 491520 + 491. The cap of 10000 ems keeps the product, about 491
        // million, within an int.
        return side > 0 ? static_cast<int>(std::min(side / fontSize, 1e4f) * Em) + Em / 100 : -1;
    };
    // With an ellipsis, Pango takes a height of -1 to mean one line per paragraph. That suits a
    // text that doesn't wrap, but would shorten a wrapped one that has no limit to its height, so
    // such a text isn't cut.
    const bool isCut = _format.HasEllipsis && (room.Y > 0 || !_format.Wraps);
    pango_layout_set_width(_layout.get(), _format.Wraps || isCut ? limit(room.X) : -1);
    pango_layout_set_height(_layout.get(), _format.Wraps ? limit(room.Y) : -1);
    pango_layout_set_ellipsize(_layout.get(), isCut ? PANGO_ELLIPSIZE_END : PANGO_ELLIPSIZE_NONE);
}

Vector2 TextLayout::Size() const {
    const PangoRectangle block = BlockOf(_layout.get());
    return FromLayout(block.x, block.y, block.width, block.height).Size();
}

int TextLayout::LineCount() const { return pango_layout_get_line_count(_layout.get()); }

// Gives nothing for a point outside the block or beside a shorter line, where Pango reports only
// the nearest character. Which half of the character was hit doesn't matter here.
std::optional<std::size_t> TextLayout::CharacterAt(Vector2 point) const {
    if (!Rect::At({}, Size()).Contains(point)) return std::nullopt;
    const Vector2 place = ToLayout(point);
    int index = 0;
    int trailing = 0;
    if (!pango_layout_xy_to_index(_layout.get(), static_cast<int>(place.X), static_cast<int>(place.Y), &index,
                                  &trailing))
        return std::nullopt;
    return index;
}

// A point outside is first moved to the edge of the block, and Pango fills in the nearest position
// even when it reports a miss, so its result isn't needed.
std::size_t TextLayout::CaretIndexAt(Vector2 point) const {
    const Vector2 place = ToLayout(Min(Max(Vector2{}, point), Size()));
    int index = 0;
    int trailing = 0;
    pango_layout_xy_to_index(_layout.get(), static_cast<int>(place.X), static_cast<int>(place.Y), &index,
                             &trailing);
    // On the far half of a character, trailing is the number of characters to step over, which has
    // to become bytes. A two-byte letter at 4, hit there, gives 6.
    return g_utf8_offset_to_pointer(_text.Text.c_str() + index, trailing) - _text.Text.c_str();
}

// A position past the end counts as the end. Of Pango's two carets for mixed writing directions,
// this is the strong one.
Rect TextLayout::CaretAt(std::size_t byte) const {
    PangoRectangle caret;
    pango_layout_get_cursor_pos(_layout.get(), static_cast<int>(std::min(byte, _text.Text.size())), &caret,
                                nullptr);
    return FromLayout(caret.x, caret.y, 0, caret.height);
}

void TextLayout::Paint(Bitmap& bitmap, const Rect& area, const TextInk& ink) const {
    // Cairo units for each unit of the caller: at font size 24 this is 48 / 24 = 2.
    const float unit = Em / PANGO_SCALE / _format.FontSize;
    const Vector2 corner = ToLayout({area.X, area.YMax()}) / PANGO_SCALE;
    CairoContext context(bitmap);
    // Stretches the area over the whole bitmap. An area 100 wide at font size 24 covers 200 Cairo
    // units, so a bitmap of 200 pixels gets a scale of 1. The area must not be empty, as its sides
    // are divisors.
    cairo_scale(context, bitmap.Width() / (area.Width * unit), bitmap.Height() / (area.Height * unit));
    cairo_translate(context, -corner.X, -corner.Y);

    // Each step covers the one before: shadow, outline, letters, icons. The shadow is as thick as
    // the outline, so that it matches the outlined letters.
    PaintSilhouette(context, _layout.get(), ink.ShadowOffset * unit, ink.OutlineWidth * unit, ink.Shadow);
    PaintSilhouette(context, _layout.get(), {}, ink.OutlineWidth * unit, ink.Outline);
    Dip(context, ink.Fill);
    // The silhouettes have moved and used up the current point, from which Pango draws.
    cairo_move_to(context, 0, 0);
    pango_cairo_show_layout(context, _layout.get());
    PaintIcons(context);
}

void TextLayout::PaintIcons(CairoContext& context) const {
    PangoLayoutIter* const cursor = pango_layout_get_iter(_layout.get());
    do {
        // By what was laid out, so that an icon behind an ellipsis is left out.
        const PangoLayoutRun* const laid = pango_layout_iter_get_run_readonly(cursor);
        // Pango ends each line with an empty run. The continue still goes through the loop's
        // condition, so the iterator moves on.
        if (!laid || laid->item->analysis.flags & PANGO_ANALYSIS_FLAG_IS_ELLIPSIS) continue;
        PangoRectangle place;
        pango_layout_iter_get_run_extents(cursor, nullptr, &place);
        double left = pango_units_to_double(place.x);
        for (const RichText::Run& run : _text.Runs) {
            // An icon belongs to the laid out run that holds its first byte: one that begins at 12
            // lies at offset 2 of an item that starts at 10. Several icons in one item are set
            // side by side by way of left.
            const int offset = static_cast<int>(run.Begin) - laid->item->offset;
            if (!run.Icon || offset < 0 || offset >= laid->item->length) continue;
            const Bitmap& icon = *TextStyles::Icon(*run.Icon).GetTexture()->Shown();
            const double em = pango_units_to_double(Em) * run.Scale;
            cairo_save(context);
            // Moves to the upper left corner of the square that SetAttributes kept free. At scale
            // 1 that is 47.04 above the baseline, with sides of 58.56.
            cairo_translate(context, left,
                            pango_units_to_double(pango_layout_iter_get_baseline(cursor)) - IconRise * em);
            cairo_scale(context, IconSize * em / icon.Width(), IconSize * em / icon.Height());
            context.Paste(icon, 0, 0);
            cairo_restore(context);
            left += IconSize * em;
        }
    } while (pango_layout_iter_next_run(cursor));
    pango_layout_iter_free(cursor);
}

// Measures from the bottom of the block to the bottom of the rectangle. In a block of two lines,
// each 49152 high, the upper one at font size 24 gets y = (98304 - 0 - 49152) * 24 / 49152 = 24.
Rect TextLayout::FromLayout(int x, int y, int width, int height) const {
    const PangoRectangle block = BlockOf(_layout.get());
    const float unit = _format.FontSize / Em;
    return {(x - block.x) * unit, (block.y + block.height - y - height) * unit, width * unit, height * unit};
}

// The way back from FromLayout, for a single point; the result is in Pango units, not yet divided
// by PANGO_SCALE.
Vector2 TextLayout::ToLayout(Vector2 point) const {
    const PangoRectangle block = BlockOf(_layout.get());
    const float unit = Em / _format.FontSize;
    return {block.x + point.X * unit, block.y + block.height - point.Y * unit};
}

}  // namespace Ostrel

/*
 * Lets Cairo draw straight into a bitmap's own pixels: a surface is laid over them, four bytes to
 * the pixel, and nothing is copied back, so the pixels must stay where they are while the context
 * lives.
 */
#include "engine/art/painting/CairoContext.h"

#include <cairo.h>

namespace Ostrel {

namespace {

cairo_surface_t* SurfaceOf(Bitmap& bitmap) {
    return cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(bitmap.Pixels().data()),
                                               CAIRO_FORMAT_ARGB32, bitmap.Width(), bitmap.Height(),
                                               bitmap.Width() * 4);
}

}  // namespace

CairoContext::CairoContext(Bitmap& bitmap) {
    cairo_surface_t* const surface = SurfaceOf(bitmap);
    _context = cairo_create(surface);
    // The context holds its own reference, so the surface lives on until the context is destroyed.
    cairo_surface_destroy(surface);
    cairo_set_line_join(_context, CAIRO_LINE_JOIN_ROUND);
    cairo_set_line_cap(_context, CAIRO_LINE_CAP_ROUND);
}

CairoContext::~CairoContext() { cairo_destroy(_context); }

void CairoContext::Paste(const Bitmap& picture, double x, double y, double alpha) {
    cairo_surface_t* const source = SurfaceOf(const_cast<Bitmap&>(picture));  // only read
    cairo_save(_context);
    cairo_set_source_surface(_context, source, x, y);
    cairo_paint_with_alpha(_context, alpha);
    cairo_restore(_context);
    cairo_surface_destroy(source);
}

}  // namespace Ostrel

/*
 * Writes a bitmap as a PNG file through a Cairo surface that borrows its pixels.
 */
#include "engine/textures/Png.h"

#include <cairo.h>
#include <filesystem>
#include <fmt/core.h>

#include "core/errors/Errors.h"

namespace Ostrel {

void WritePng(const std::string& path, const Bitmap& picture) {
    std::error_code ignored;  // the writing fails then, and tells
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), ignored);

    // Cairo only reads them here, and its ARGB32 has the same premultiplied layout, so nothing is
    // converted.
    auto* const bytes = reinterpret_cast<unsigned char*>(const_cast<Bitmap::Pixel*>(picture.Pixels().data()));
    cairo_surface_t* const surface = cairo_image_surface_create_for_data(
        bytes, CAIRO_FORMAT_ARGB32, picture.Width(), picture.Height(), picture.Width() * 4);
    // A surface that couldn't be created reports its error here too. It is released before the
    // throw.
    const cairo_status_t status = cairo_surface_write_to_png(surface, path.c_str());
    cairo_surface_destroy(surface);
    if (status != CAIRO_STATUS_SUCCESS)
        throw IOException(fmt::format("Could not write '{}': {}", path, cairo_status_to_string(status)));
}

}  // namespace Ostrel

#pragma once

#include "engine/textures/Bitmap.h"

struct _cairo;

namespace Ostrel {

/// Lets Cairo paint into a bitmap, for as long as it lives.
class CairoContext {
public:
    explicit CairoContext(Bitmap& bitmap);
    CairoContext(const CairoContext&) = delete;
    CairoContext& operator=(const CairoContext&) = delete;
    ~CairoContext();

    operator _cairo*() const noexcept { return _context; }

    /// Paints another bitmap, a pixel to the unit, with its upper left corner there.
    void Paste(const Bitmap& picture, double x, double y, double alpha = 1);

private:
    _cairo* _context;
};

}  // namespace Ostrel

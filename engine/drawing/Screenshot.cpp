/*
 * Paints a frame at the wanted scale and rasterizes it in memory, once the canvases have been
 * updated; storing it as a PNG is an optional last step.
 */
#include "engine/drawing/Screenshot.h"

#include "engine/application/Screen.h"
#include "engine/drawing/FramePainter.h"
#include "engine/drawing/Rasterize.h"
#include "engine/textures/Png.h"
#include "engine/ui/layout/Layout.h"

namespace Ostrel {

Bitmap TakeScreenshot(float scale) {
    Layout::UpdateCanvases();
    Bitmap picture(1, 1);
    Rasterize(FramePainter().Paint(scale), picture);
    return picture;
}

void SaveScreenshot(const std::string& path, int width) {
    // A width of 540 on a screen 1080 wide gives a scale of 0.5.
    WritePng(path, TakeScreenshot(static_cast<float>(width) / Screen::Size().X));
}

}  // namespace Ostrel

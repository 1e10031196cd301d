/*
 * Shows a draw list in one of two ways, settled once when the constructor tries to open a
 * renderer. Show first compares the list with what was shown before and returns if nothing
 * differs. With a card, the whole list is drawn anew from textures that are kept for as long as
 * their pictures live. Without one, the list is rasterized into a frame in memory, and the changed
 * parts are copied to the window's surface.
 */
#include "engine/window/Presenter.h"

#include <SDL.h>
#include <algorithm>
#include <array>
#include <cstring>

#include "engine/drawing/Rasterize.h"

namespace Ostrel {

namespace {

/// For colours that have their alpha multiplied in.
SDL_BlendMode Over() {
    // The source counts in full, since its alpha is already in it. A red of 0.5 with an alpha of
    // 0.5 over a red of 0.4 gives 0.5 + 0.4 * (1 - 0.5) = 0.7.
    return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA,
                                      SDL_BLENDOPERATION_ADD, SDL_BLENDFACTOR_ONE,
                                      SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}

/// Whether the driver of the latest card has the processor draw.
bool IsPretended() {
    constexpr unsigned Renderer = 0x1F01;
    using GetString = const char* (*)(unsigned);
    // This needs a current OpenGL context, so it is asked only after the renderer has been
    // created. Where there is no such function or no name, the card counts as real.
    const auto getString = reinterpret_cast<GetString>(SDL_GL_GetProcAddress("glGetString"));
    const char* const name = getString ? getString(Renderer) : nullptr;
    return name && std::ranges::any_of(std::array{"llvmpipe", "softpipe", "Software", "SwiftShader"},
                                       [name](const char* known) { return std::strstr(name, known); });
}

SDL_Renderer* OpenCard(SDL_Window* window, Presenter::Cards cards) {
    SDL_Renderer* const card =
        SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC);
    if (!card) return nullptr;
    // A renderer that can't blend premultiplied colours is given up as well, and drawing by hand
    // takes over.
    if (SDL_SetRenderDrawBlendMode(card, Over()) == 0 && (cards == Presenter::Cards::Any || !IsPretended()))
        return card;
    SDL_DestroyRenderer(card);
    return nullptr;
}

}  // namespace

Presenter::Presenter(SDL_Window* window, Cards cards) : _window(window), _card(OpenCard(window, cards)) {}

Presenter::~Presenter() {
    if (_card) SDL_DestroyRenderer(_card);  // and its textures with it
}

void Presenter::Show(const DrawList& list) {
    _changes.Find(list, _card ? Changes::Care::Exact : Changes::Care::Rough);
    if (_changes.AreNone()) return;
    _card ? ShowByCard(list) : ShowByHand(list);
}

void Presenter::ShowByCard(const DrawList& list) {
    static_assert(sizeof(Color32) == sizeof(SDL_Color));
    constexpr int stride = sizeof(DrawList::Corner);
    const Color32 background = Color32::From(list.Background());
    SDL_SetRenderDrawColor(_card, background.R, background.G, background.B, background.A);
    SDL_RenderClear(_card);
    for (const DrawList::Batch& batch : list.Batches()) {
        SDL_Texture* const texture = batch.Picture ? Uploaded(batch.Picture) : nullptr;
        // Without a texture the triangles would be filled with their plain tint, so the batch is
        // left out instead.
        if (batch.Picture && !texture) continue;
        const DrawList::Corner& first = list.Corners()[batch.First];
        // Position, tint and texture coordinates lie interleaved in the corners, hence the same
        // stride for all three. There are no indices: every three corners in a row make a
        // triangle.
        SDL_RenderGeometryRaw(_card, texture, &first.Position.X, stride,
                              reinterpret_cast<const SDL_Color*>(&first.Tint), stride, &first.Uv.X, stride,
                              batch.Count, nullptr, 0, 0);
    }
    SDL_RenderPresent(_card);
    ReleaseUnused();
}

void Presenter::ShowByHand(const DrawList& list) {
    SDL_Surface* const screen = SDL_GetWindowSurface(_window);
    if (!screen) return;
    Rasterize(list, _changes, _frame);
    const int width = _frame.Width();
    const int height = _frame.Height();
    // The surface only borrows the frame's pixels, 4 bytes each. Freeing it leaves them alone, but
    // it must not outlive them.
    const std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> frame(
        SDL_CreateRGBSurfaceWithFormatFrom(_frame.Pixels().data(), width, height, 32, width * 4,
                                           SDL_PIXELFORMAT_RGB888),
        SDL_FreeSurface);
    // Stretched, the changed areas no longer fall on whole pixels of the window, so everything is
    // copied. The linear stretch refuses surfaces of differing formats, and then the plain scaled
    // copy steps in.
    if (width != screen->w || height != screen->h) {
        if (SDL_SoftStretchLinear(frame.get(), nullptr, screen, nullptr) != 0)
            SDL_BlitScaled(frame.get(), nullptr, screen, nullptr);
        SDL_UpdateWindowSurface(_window);
        return;
    }

    std::vector<SDL_Rect> changed;
    // The last band may be lower than the others: if Side were 16 and the height 100, the band at
    // row 96 would get min(16, 4) = 4 rows.
    for (int row = 0; row < height; row += Changes::Side) {
        for (const Changes::Run& run : _changes.RunsAt(row))
            changed.push_back({run.Begin, row, run.End - run.Begin, std::min(Changes::Side, height - row)});
    }
    for (const SDL_Rect& area : changed) {
        // The blit writes the clipped area back into its target rectangle, so it gets a copy.
        SDL_Rect place = area;
        SDL_BlitSurface(frame.get(), &area, screen, &place);
    }
    SDL_UpdateWindowSurfaceRects(_window, changed.data(), static_cast<int>(changed.size()));
}

SDL_Texture* Presenter::Uploaded(const std::shared_ptr<const Bitmap>& picture) {
    // A new entry starts out as null and stays so if the texture can't be made, which keeps later
    // frames from trying again.
    const auto [entry, isNew] = _uploaded.try_emplace(picture);
    SDL_Texture*& texture = entry->second;
    if (!isNew) return texture;
    texture = SDL_CreateTexture(_card, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, picture->Width(),
                                picture->Height());
    if (!texture) return nullptr;
    SDL_UpdateTexture(texture, nullptr, picture->Pixels().data(), picture->Width() * 4);
    SDL_SetTextureBlendMode(texture, Over());
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    return texture;
}

void Presenter::ReleaseUnused() {
    // An expired picture can't come back, so its entry would never be found again and its texture
    // would stay until the renderer goes.
    std::erase_if(_uploaded, [](const auto& entry) {
        const auto& [picture, texture] = entry;
        if (picture.expired() && texture) SDL_DestroyTexture(texture);
        return picture.expired();
    });
}

}  // namespace Ostrel

#include "engine/window/Presenter.h"

#include <SDL.h>

#include "engine/drawing/Rasterize.h"

namespace Ostrel {

namespace {

/// For colours that have their alpha multiplied in.
SDL_BlendMode Over() {
    return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA,
                                      SDL_BLENDOPERATION_ADD, SDL_BLENDFACTOR_ONE,
                                      SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}

SDL_Renderer* OpenCard(SDL_Window* window) {
    SDL_Renderer* const card =
        SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC);
    if (!card || SDL_SetRenderDrawBlendMode(card, Over()) == 0) return card;
    SDL_DestroyRenderer(card);
    return nullptr;
}

}  // namespace

Presenter::Presenter(SDL_Window* window) : _window(window), _card(OpenCard(window)) {}

Presenter::~Presenter() {
    if (_card) SDL_DestroyRenderer(_card);  // and its textures with it
}

void Presenter::Show(const DrawList& list) { _card ? ShowByCard(list) : ShowByHand(list); }

void Presenter::ShowByCard(const DrawList& list) {
    static_assert(sizeof(Color32) == sizeof(SDL_Color));
    constexpr int stride = sizeof(DrawList::Corner);
    const Color32 background = Color32::From(list.Background());
    SDL_SetRenderDrawColor(_card, background.R, background.G, background.B, background.A);
    SDL_RenderClear(_card);
    for (const DrawList::Batch& batch : list.Batches()) {
        SDL_Texture* const texture = batch.Picture ? Uploaded(batch.Picture) : nullptr;
        if (batch.Picture && !texture) continue;
        const DrawList::Corner& first = list.Corners()[batch.First];
        SDL_RenderGeometryRaw(_card, texture, &first.Position.X, stride,
                              reinterpret_cast<const SDL_Color*>(&first.Tint), stride, &first.Uv.X, stride,
                              batch.Count, nullptr, 0, 0);
    }
    SDL_RenderPresent(_card);
    ReleaseUnused();
}

void Presenter::ShowByHand(const DrawList& list) {
    SDL_Surface* const surface = SDL_GetWindowSurface(_window);
    if (!surface) return;
    Rasterize(list, _frame);
    SDL_ConvertPixels(std::min(surface->w, _frame.Width()), std::min(surface->h, _frame.Height()),
                      SDL_PIXELFORMAT_RGB888, _frame.Pixels().data(), _frame.Width() * 4,
                      surface->format->format, surface->pixels, surface->pitch);
    SDL_UpdateWindowSurface(_window);
}

SDL_Texture* Presenter::Uploaded(const std::shared_ptr<const Bitmap>& picture) {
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
    std::erase_if(_uploaded, [](const auto& entry) {
        const auto& [picture, texture] = entry;
        if (picture.expired() && texture) SDL_DestroyTexture(texture);
        return picture.expired();
    });
}

}  // namespace Ostrel

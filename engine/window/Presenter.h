#pragma once

#include <map>
#include <memory>

#include "engine/drawing/DrawList.h"

struct SDL_Renderer;
struct SDL_Texture;
struct SDL_Window;

namespace Ostrel {

/// Brings lists of triangles into a window: through the graphics card, or drawn by ourselves where there is
/// none.
class Presenter {
public:
    explicit Presenter(SDL_Window* window);
    Presenter(const Presenter&) = delete;
    ~Presenter();

    void Show(const DrawList& list);

private:
    void ShowByCard(const DrawList& list);
    void ShowByHand(const DrawList& list);
    SDL_Texture* Uploaded(const std::shared_ptr<const Bitmap>& picture);
    void ReleaseUnused();

    SDL_Window* _window;
    /// None without a graphics card.
    SDL_Renderer* _card;
    std::map<std::weak_ptr<const Bitmap>, SDL_Texture*, std::owner_less<>> _uploaded;
    Bitmap _frame{1, 1};
};

}  // namespace Ostrel

#pragma once

#include <map>
#include <memory>

#include "engine/drawing/Changes.h"
#include "engine/drawing/DrawList.h"

struct SDL_Renderer;
struct SDL_Texture;
struct SDL_Window;

namespace Ostrel {

/// Brings lists of triangles into a window: through the graphics card, or drawn by ourselves where there is
/// none. What the window shows already isn't drawn again.
class Presenter {
public:
    /// Drivers that only stand in for a card are slower than we are, as they can't leave out what hasn't
    /// changed.
    enum class Cards { Real, Any };

    explicit Presenter(SDL_Window* window, Cards cards = Cards::Real);
    Presenter(const Presenter&) = delete;
    ~Presenter();

    bool HasCard() const noexcept { return _card; }
    /// A picture that is smaller than the window is stretched over it.
    void Show(const DrawList& list);
    /// Something has spoilt what the window shows.
    void Forget() noexcept { _changes.Forget(); }

private:
    void ShowByCard(const DrawList& list);
    void ShowByHand(const DrawList& list);
    SDL_Texture* Uploaded(const std::shared_ptr<const Bitmap>& picture);
    void ReleaseUnused();

    SDL_Window* _window;
    /// None without a graphics card.
    SDL_Renderer* _card;
    std::map<std::weak_ptr<const Bitmap>, SDL_Texture*, std::owner_less<>> _uploaded;
    Changes _changes;
    Bitmap _frame{1, 1};
};

}  // namespace Ostrel

/*
 * Draws one reusable gem: `Dress` gives it a tile and its visuals, routines move it and play its
 * clips, and `Reset` readies it for the next tile. Two counters let a routine notice that it
 * belongs to an earlier move or tile. Light from burning gems is shown by tinting four relief
 * sprites, one for each side.
 */
#include "game/features/battle-view/board/TileView.h"

#include "engine/loop/Time.h"
#include "engine/objects/Transform.h"
#include "match3/tiles/TileExtensions.h"

namespace Havrel {

void TileView::Dress(TilePtr tile, const TileVisuals& visuals, Color lightColor) {
    _tile = std::move(tile);
    _visuals = visuals;
    GemRenderer->SetSprite(visuals.TileSprite);
    Glow->SetSprite(visuals.GemGlow);
    // Starts with no alpha, so the gem gives off no light until something raises it.
    Light->SetColor(lightColor.WithAlpha(0));
    for (std::size_t side = 0; side < Relief.size(); ++side)
        Relief[side]->SetSprite(visuals.TileNormal[side]);
    SpecialAura->SetColor(lightColor);
    SpecialAura->GetGameObject()->SetActive(IsSpecialTile(*_tile));
}

void TileView::Reset() {
    // Counted up before anything else, so what the callback below sets off already finds the old
    // routines outdated.
    ++_life;
    ++_move;
    // Whoever still waits for the activation is told now, since the clip that would do so is
    // stopped next.
    TileActivationSoftCompleted();
    Player->Stop();
    Player->RestoreOriginals();
    CatchLight({});
    _tile = {};
}

void TileView::CatchLight(std::span<const CustomLight2D* const> lights) {
    constexpr float Reach = 2.6f;
    enum Side { Left, Right, Above, Below };
    std::array<Color, 4> caught{};
    if (Light->IsActive()) lights = {};  // it outshines them
    for (const CustomLight2D* const light : lights) {
        const Vector3 way = light->GetTransform()->Position() - GetTransform()->Position();
        const float distance = way.Length();
        if (distance >= Reach) continue;
        // One that it covers shines past it.
        const Color shine = light->GetColor() *
                            (1.4f * light->GetColor().A * (1 - distance / Reach) / std::max(distance, 1.f));
        Color& across = caught[way.X < 0 ? Left : Right];
        Color& along = caught[way.Y < 0 ? Below : Above];
        across = across + shine * std::abs(way.X);
        along = along + shine * std::abs(way.Y);
    }
    for (std::size_t side = 0; side < Relief.size(); ++side) {
        // Many lights are no whiter than one.
        const Color color =
            caught[side] * (1 / std::max({caught[side].R, caught[side].G, caught[side].B, 1.f}));
        Relief[side]->SetColor(color.WithAlpha(1));
        Relief[side]->GetGameObject()->SetActive(color.Luminance() > 0.02f);
    }
}

Routine TileView::Move(Vector3 from, Vector3 to, float speed, float delay, const AnimationCurve* bounce) {
    const int move = ++_move;
    // A distance of 3 at speed 6 after a delay of 0.1 arrives at 0.6; a bounce whose last key is
    // at 0.2 ends the move at 0.8.
    const float arrival = delay + (speed > 0 ? Distance(from, to) / speed : 0);
    const float rest = arrival + (bounce && !bounce->Keys().empty() ? bounce->Keys().back().Time : 0);
    for (float time = 0; time < rest; time += Time::FrameTime()) {
        // `bounce` is only read past the arrival, which the loop reaches only if there is a curve
        // with keys. The curve has to outlive the routine.
        GetTransform()->SetLocalPosition(time < arrival
                                             ? Lerp(from, to, InverseLerp(delay, arrival, time))
                                             : to + Vector3::Up() * bounce->Evaluate(time - arrival));
        co_yield NextFrame;
        // Checked right after the wait, so an overtaken move doesn't write its position over the
        // new one.
        if (_move != move) co_return;
    }
    GetTransform()->SetLocalPosition(to);
}

Routine TileView::PlayActivateAnimation(Handler<> softCompleted, float speed) {
    // An earlier callback still waiting is called as the new one takes its place, so none is lost.
    std::exchange(_onSoftCompleted, std::move(softCompleted))();
    return Play(_visuals.ActivateAnimation, speed);
}

Routine TileView::PlayHintSwapAnimation(Vector2Int from, Vector2Int to) {
    if (to.X != from.X)
        return Play(to.X < from.X ? _visuals.HintLeftAnimation : _visuals.HintRightAnimation, 1);
    // Rows count downwards, so a larger Y is a swap down.
    return Play(from.Y < to.Y ? _visuals.HintDownAnimation : _visuals.HintUpAnimation, 1);
}

Routine TileView::Play(const TileVisuals::Clip& clip, float speed) {
    // The life is taken when the routine is made, so one first run after a `Reset` ends before it
    // touches the player.
    return clip && speed > 0 ? DoPlay(clip, speed, _life) : nullptr;
}

Routine TileView::DoPlay(TileVisuals::Clip clip, float speed, int life) {
    if (life != _life) co_return;
    Player->RestoreOriginals();
    Player->Speed = speed;
    const auto wait = Player->Play(std::move(clip));
    while (wait->KeepWaiting())
        co_yield NextFrame;
}

}  // namespace Havrel

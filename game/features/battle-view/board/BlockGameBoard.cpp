#include "game/features/battle-view/board/BlockGameBoard.h"

#include "engine/loop/Time.h"
#include "game/ui/widgets/theme/Theme.h"

namespace Havrel {

void BlockGameBoard::Build(Builder<BlockGameBoard>& ui) {
    // Autoplay leaves it there, and the gems that burn have to glow through it.
    ui->Overlay = ui.Backdrop("panel fill=#FFFFFF radius=16").Tint(Theme::Ink.WithAlpha(0.3f)).Hidden();
    ui->Overlay->IsHitTarget = false;
}

void BlockGameBoard::OnUpdate() {
    const float wanted = _isWanted ? 1 : 0;
    if (_share == wanted) return;
    _share = FadeSeconds > 0 ? MoveTowards(_share, wanted, Time::FrameTime() / FadeSeconds) : wanted;
    Overlay->SetColor(Overlay->GetColor().WithAlpha(_defaultAlpha * _share));
    Overlay->GetGameObject()->SetActive(_share > 0);
}

}  // namespace Havrel

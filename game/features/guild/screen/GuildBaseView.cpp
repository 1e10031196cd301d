/*
 * Gets the bottom bar by injection and hands it the back key, if there is one.
 */
#include "game/features/guild/screen/GuildBaseView.h"

#include "game/ui/navigation/bars/IBottomBar.h"

namespace Havrel {

void GuildBaseView::Inject(IServiceProvider& services) { Fill(services, _bottomBar); }

void GuildBaseView::OnBackOut() {
    if (_bottomBar) _bottomBar->OnBackTapped();
}

}  // namespace Havrel

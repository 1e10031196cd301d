/*
 * Sets the crash key on entering and on gaining focus, before the base class's routine is asked
 * for.
 */
#include "game/services/app-core/diagnostics/TrackedView.h"

#include "game/services/app-core/diagnostics/CrashKeys.h"

namespace Havrel {

Routine TrackedView::OnEnterView() {
    CrashKeys::SetCurrentView(TrackedTag());
    return NavigationView::OnEnterView();
}

Routine TrackedView::OnGainFocus() {
    CrashKeys::SetCurrentView(TrackedTag());
    return NavigationView::OnGainFocus();
}

}  // namespace Havrel

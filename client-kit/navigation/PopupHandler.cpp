/*
 * Closes a handler's popup through the manager, and rebuilds its layout when asked.
 */
#include "client-kit/navigation/PopupHandler.h"

#include "engine/ui/layout/Layout.h"

namespace Brannoc {

void PopupHandler::OnShow() {
    if (RebuildLayoutOnShow) RebuildLayout();
}

std::shared_ptr<NavigationPromise> PopupHandler::Close() {
    if (!_manager) return nullptr;
    // Without a popup the show is still loading or queued, so it is cancelled, and there's no
    // close to wait for.
    if (!_popup) {
        _manager->CancelPopupJob(*this);
        return nullptr;
    }
    // The popup may be serving another handler by now.
    return _popup->CurrentHandler().get() == this ? _manager->ClosePopup(*_popup) : nullptr;
}

void PopupHandler::RebuildLayout() const {
    if (RectTransform* const rect = _popup ? _popup->GetRectTransform() : nullptr) Layout::RebuildNow(*rect);
}

}  // namespace Brannoc

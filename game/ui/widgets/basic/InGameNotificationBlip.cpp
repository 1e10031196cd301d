/*
 * Builds a badge from two discs, a small dot and a larger one with a number, of which
 * SetUpNotification leaves one active. Without anything to notify, the whole badge goes inactive
 * and the discs stay as they were.
 */
#include "game/ui/widgets/basic/InGameNotificationBlip.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void InGameNotificationBlip::Build(Builder<InGameNotificationBlip>& ui) {
    constexpr std::string_view Disc = "shape circle fill=#FF6A6A,#D92645 border=#FFFFFF borderWidth=7";
    ui.AsOverlay().Size(52).Pin(Align::End, Align::Start, {14, 14}).Hidden();
    ui->_dot = ui.Icon(Disc, 36).Named("Dot");
    const auto numbered = ui.Icon(Disc, 52).Named("Numbered");
    ui->_numbered = numbered;
    ui->_count = numbered.Number().FontSize(26).Centered();
}

void InGameNotificationBlip::SetUpNotification(const InGameNotification& notification) const {
    GetGameObject()->SetActive(notification.HasNotifications());
    if (!notification.HasNotifications()) return;
    const std::int64_t count = notification.CountNotifications;
    _numbered->SetActive(count > 0);
    _dot->SetActive(count <= 0);
    // One digit is all that is written: 9 gives "9", 10 and 12 give "9+".
    if (_count && count > 0) _count->SetText(count < 10 ? std::to_string(count) : "9+");
}

}  // namespace Havrel

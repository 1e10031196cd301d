/*
 * Centres a lock, a fixed title and an empty paragraph between the bars; the paragraph is wired so
 * that Initialize can fill it.
 */
#include "game/features/guild/screen/GuildLockedView.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void GuildLockedView::Build(Builder<GuildLockedView>& ui) {
    const auto screen = ui.ScreenBetweenBars().ContentY(Align::Center);
    screen.Icon("lock", IconSize::Huge).Tint(Theme::FaintText).AlignX(Align::Center);
    screen.Title("IDS_HOME_GUILD_BTN");
    ui->_message = screen.Paragraph().Named("Message");
}

}  // namespace Havrel

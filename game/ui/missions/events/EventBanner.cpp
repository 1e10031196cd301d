/*
 * Lays out an event's banner: a picture under a dark shade, with texts and a timer on one side and
 * room for a figure on the other.
 */
#include "game/ui/missions/events/EventBanner.h"

#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/timers/TimerComponent.h"

namespace Havrel {

void EventBanner::Build(Builder<EventBanner>& ui) {
    ui.AsRow().Clipped().Pad(Space::Medium).ContentY(Align::Stretch);
    ui.Backdrop(Surface::Well);
    const auto picture = ui.Backdrop().Named("Picture");
    picture->SetCrops(true);
    // Without a sprite the picture hides, and the well behind it shows.
    picture->HidesWithoutSprite = true;
    ui.Backdrop("panel fill=#FFFFFF radius=0")
        .Named("Shade")
        .Tint(Theme::Ink.WithAlpha(0.45f))
        ->SetType(ImageType::Sliced);

    // Shares the free width with "Figure" at 3 to 2.
    const auto texts = ui.Column("Texts").Grow(3).Gap(Space::Tiny);
    texts.Number().Named("Tag").FontSize(28).Tint(Theme::Accent).Hidden();
    texts.Number().Named("Title").FontSize(50);
    texts.Paragraph().Named("Description").FontSize(30).ContentX(Align::Start).Tint(Theme::Text);
    // Takes up the free height, which pushes the timer to the bottom.
    texts.Spacer();
    texts.Add<TimerComponent>("Timer").AlignX(Align::Start);
    ui.Area("Figure").Grow(2);
}

}  // namespace Havrel

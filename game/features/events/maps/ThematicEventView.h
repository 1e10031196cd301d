#pragma once

#include <memory>
#include <span>
#include <string>

#include "core/events/Handler.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Wired.h"
#include "game/features/events/entries/EventHubEntry.h"
#include "game/features/events/maps/BaseEventView.h"
#include "game/services/hub-events/HubEventKinds.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/carousels/CarouselDot.h"
#include "game/ui/widgets/carousels/InfiniteCarousel.h"
#include "game/ui/widgets/lists/ChildPool.h"

namespace Havrel {

class MissionHubEvent;

/// The stories and the invitations. A story of several chapters has a carousel between the list and its maps.
class ThematicEventView final : public BaseEventView {
public:
    using Chapters = std::span<const std::shared_ptr<CharacterHubEvent>>;

    static void Build(Builder<ThematicEventView>& ui);

    /// For the card that stands for all chapters of the story.
    static EntryOptions StoryOptions(const CharacterHubEvent& chapter, Handler<std::string> pressed);

    /// The handler gets the key of a chapter.
    void ShowChapters(Chapters chapters, const Handler<std::string>& pressed);

private:
    TopBarResourceEnum ShownResource(const MissionHubEvent& event) const override;
    void SetSelectedCarouselDot(int index) const;

    Wired<GameObject> _chapterViewSection;
    Wired<EventHubEntry> _chapterBanner;
    Wired<InfiniteCarousel> _infiniteCarousel;
    ChildPool<ChapterEventHubEntry> _chapterEntries;
    ChildPool<CarouselDot> _carouselDots;
};

}  // namespace Havrel

/*
 * Shows the playable locations as cards in a carousel, with a dot for each location below.
 * Initialize makes both from the world and chooses where the carousel starts; after that
 * OnSelectedIndexChanged sets their looks from the carousel's index. A press on a card leaves as
 * ButtonPressed with its location, for the owner to act on.
 */
#include "game/features/campaign/locations/LocationSelectorView.h"

#include <algorithm>
#include <utility>

#include "data/logging/HvLogger.h"
#include "engine/objects/Instantiate.h"
#include "game/features/campaign/locations/LocationSelectorDot.h"
#include "game/features/campaign/locations/LocationSelectorItem.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/builder/Templates.h"
#include "models/campaign/LivingWorldLocationModel.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/notifications/InGameNotification.h"

namespace Havrel {

void LocationSelectorView::Build(Builder<LocationSelectorView>& ui) {
    const auto screen = ui.ScreenBetweenBars().Pad(Space::None, 150);
    screen.Title("IDS_LW_LOCATION_SELECT_TITLE");
    ui->_infiniteCarousel = screen.Add<InfiniteCarousel>("Locations").Grow();
    ui->_carouselDotsContainer = screen.Row("Dots").Centered().Height(150);
    screen.Area("Gap").Height(Space::Large);
}

void LocationSelectorView::Inject(IServiceProvider& services) { Fill(services, _bottomBar); }

Routine LocationSelectorView::Initialize(Ref<LivingWorldModel> world) {
    const auto playable = world->PlayableLocations();
    if (playable.empty()) {
        HvLogger::LogHvError("LocationSelectorView.Initialize: No locations to display");
        co_return;
    }
    std::vector<std::string> uids;
    // Adds whole rounds of the locations until there are enough cards, so a location may have
    // several: if MinElements were 5, two locations would make three rounds and 6 cards. An empty
    // list would never end this, hence the return above.
    while (uids.size() < MinElements) {
        for (auto* const location : playable) {
            AddCard(*world, location);
            uids.push_back(location->Uid());
        }
    }
    for (int index = 0; index < std::ssize(playable); ++index)
        AddDot(*world, index);
    _infiniteCarousel->SelectedIndexChanged += Bind<&LocationSelectorView::OnSelectedIndexChanged>(this);
    _infiniteCarousel->SetElements(uids);

    // A newly unlocked location goes before the current one, and only the first of several gets
    // the animation.
    const auto opened = world->GetNewlyUnlockedLocations();
    const auto focus =
        std::ranges::find(playable, opened.empty() ? world->CurrentLocation.Get() : opened.front());
    const int index = focus == playable.end() ? 0 : static_cast<int>(focus - playable.begin());
    // Set before the carousel gets its position, as the handler has to find it when that index is
    // selected.
    if (!opened.empty()) _unlockingIndex = index;
    co_yield WaitForEndOfFrame;
    _infiniteCarousel->SetInitialPosition(index);
}

void LocationSelectorView::AddCard(const LivingWorldModel& world, Ref<LivingWorldLocationModel> location) {
    auto* const card = Instantiate(TemplateOf<LocationSelectorItem>(), _infiniteCarousel->Content.Get());
    card->Initialize(*location, world.IsLocationUnlocked(location->Uid()));
    card->Pressed += {this, [this, location] { ButtonPressed(location); }};
    _locationItemList.emplace_back(card);
    // Moved last, as the lines above still use it. Both lists grow together, so an index means the
    // same card in each.
    _locationModels.push_back(std::move(location));
}

void LocationSelectorView::AddDot(const LivingWorldModel& world, int index) {
    // Dots come after the cards, as this reads the models that AddCard has stored; the first round
    // of them has the order of the dots.
    const LivingWorldLocationModel& location = *_locationModels[index];
    auto* const dot = Instantiate(TemplateOf<LocationSelectorDot>(), _carouselDotsContainer.Get());
    dot->Initialize(location, world.IsLocationUnlocked(location.Uid()));
    InGameNotification badge;
    location.UpdateUnlockableLocationCount(badge);
    dot->ToggleNotification(badge);
    dot->ButtonPressed += {this, [this, index] { OnDotPressed(index); }};
    _carouselDotList.emplace_back(dot);
}

void LocationSelectorView::OnSelectedIndexChanged(int index) {
    _selectedIndex = index;
    for (int card = 0; card < std::ssize(_locationItemList); ++card) {
        // A card that waits for its unlocking is left out, so it keeps the locked look from
        // Initialize. With no such card the optional is empty and differs from every index.
        if (card != _unlockingIndex) _locationItemList[card]->SetActiveState(card == index);
    }
    // By location and not by index, as there may be more cards than dots: with two locations, card
    // 4 lights dot 0.
    for (int dot = 0; dot < std::ssize(_carouselDotList); ++dot)
        _carouselDotList[dot]->SetActiveState(_locationModels[dot] == _locationModels[index]);
    // Emptied as it is read, so the animation runs once; the next call gives the card its usual
    // look.
    if (_unlockingIndex == index)
        _locationItemList[*std::exchange(_unlockingIndex, std::nullopt)]->PlayUnlockAnimation();
}

void LocationSelectorView::OnDotPressed(int index) {
    // A dot first scrolls to its card; pressed when that one is selected, it acts as the card
    // does.
    if (index != _selectedIndex) return _infiniteCarousel->ScrollTo(index);
    ButtonPressed(_locationModels[index]);
}

Routine LocationSelectorView::OnGainFocus() {
    // Plays the looks again for the index that is already selected, and with them an unlocking
    // that is still due there.
    OnSelectedIndexChanged(_selectedIndex);
    return TrackedView::OnGainFocus();
}

void LocationSelectorView::OnBackOut() { _bottomBar->OnBackTapped(); }

}  // namespace Havrel

/*
 * Lays out the tiles of one shop tab: bundles in carousels, other offers in a list or grid by
 * their size. Tiles come from pools, one for each kind, whose parents are hidden until Place puts
 * something in them. Initialize takes over the tab's sections, AddBundles and AddOffer fill the
 * page, and Clear gives all tiles back. PlayVfxRefresh lets a caller wait for the moment in the
 * effect when new offers should appear.
 */
#include "game/features/shop/views/ShopSectionView.h"

#include "data/logging/HvLogger.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/carousels/UiScrollable.h"
#include "game/ui/widgets/timers/TimerComponent.h"
#include "models/shop/ShopTabModel.h"
#include "models/shop/catalog/ShopSectionData.h"

namespace Havrel {
namespace {

/// A list or grid takes no room while it is empty.
template <class Tile>
Tile& Place(ChildPool<Tile>& tiles, const OfferBinding& offer) {
    Activate(tiles.Parent);
    Tile& tile = tiles.Get();
    tile.Initialize(offer);
    return tile;
}

// Each child drops its own content before the pool takes it back, as a pooled tile may be used
// again for another offer.
template <class Child>
void TakeBack(ChildPool<Child>& children) {
    for (const auto& child : children.InUse())
        child->Clear();
    children.Clear();
    Activate(children.Parent, false);
}

template <class Tile>
void Redraw(const ChildPool<Tile>& tiles) {
    for (const auto& tile : tiles.InUse())
        tile->OnModelUpdate();
}

}  // namespace

void BundleCarousel::Build(Builder<BundleCarousel>& ui) {
    // The base has to be built first, as the pages looked up below come from it.
    ui.BuildBase<CarouselComponent>();
    const auto pages = ui.Find("Pages").Height(640);
    const auto stage = pages.Backdrop(Surface::Highlight).Named("Featured").Hidden();
    // Put first among its siblings, so that it lies behind them.
    stage.Rectangle().SetAsFirstSibling();
    ui->_featuredLook = stage;
    Builder(*ui->Scrollable->Content).Pad(Space::Small, Space::Medium);
}

void ShopSectionView::Build(Builder<ShopSectionView>& ui) {
    const auto timer = ui.AsColumn().Add<TimerComponent>("Countdown").Gap(Space::Small).Hidden();
    timer->SetButton(timer.SecondaryButton("Refresh", "").Compact());
    ui->_timerComponent = timer;

    const auto list = ui.ScrollList();
    ui->_list = list;
    const auto bundles = list.Column("Bundles").Hidden();
    // Carousels and bundle tiles share one column. A bundle that finds no carousel to join simply
    // stays in it.
    ui->_carousels.Parent = bundles;
    ui->_bundles.Parent = bundles;
    ui->_largeOffers.Parent = list.Column("Large").Hidden();
    ui->_mediumOffers.Parent = list.Grid(2, "Medium").Hidden();
    ui->_smallOffers.Parent = list.Grid(3, "Small").Hidden();

    const auto flash = ui.Backdrop("light burst color=#FFE9A8").Named("RefreshEffect").Hidden();
    flash->SetKeepsAspect(true);
    // The call comes at 0.35 of 0.7 seconds, so the new offers can appear while the flash still
    // covers the page.
    ui->_vfxRefreshAnim = flash.Clip(ClipBuilder("Refresh", 0.7f)
                                         .Alpha(Itself, {0, 1, 0})
                                         .Scale(Itself, {0.4f, 1.6f})
                                         .Call(0.35f, &ShopSectionView::RefreshOffers));
}

// Replaces the sections and resets the scroll position. Tiles already placed stay, so Clear has to
// be called before another tab is shown.
void ShopSectionView::Initialize(const ShopTabModel& tab) {
    _sectionModels.clear();
    for (const auto& [id, section] : tab.GetAvailableSections())
        _sectionModels.push_back(section);
    _list->SetVerticalPosition(1);
}

void ShopSectionView::AddOffer(const OfferBinding& offer) {
    switch (offer.Offer->Data().Size) {
        case OfferSize::Large:
            Place(_largeOffers, offer);
            break;
        case OfferSize::Medium:
            Place(_mediumOffers, offer);
            break;
        case OfferSize::Small:
            Place(_smallOffers, offer);
            break;
        default:
            // An offer of unknown size is logged and left out; the rest of the page is not
            // affected.
            HvLogger::LogHvError("OfferSize type not defined in ShopView::AddResourceOffer");
    }
}

// The order of the sections matters. If a plain section brings two bundles and a stacked one then
// brings one, a single carousel holds all three. A stacked section with no carousel before it puts
// its bundles straight into the column.
void ShopSectionView::AddBundles(const ShopSectionData& section, std::span<const OfferBinding> bundles) {
    // Leaving early keeps a section without bundles from taking an empty carousel.
    if (bundles.empty()) return;
    if (!section.IsSpecialOfferStacked) _carousels.Get().SetFeatured(section.IsFeatured);
    // Stacked ones join the carousel of an earlier section.
    const Ref<BundleCarousel> carousel = _carousels.InUse().empty() ? nullptr : _carousels.InUse().back();
    for (const OfferBinding& bundle : bundles) {
        ShopBundleOfferView& page = Place(_bundles, bundle);
        // The time is passed with each page, so bundles that join an earlier carousel bring the
        // time of their own section.
        if (carousel) carousel->AddElement(*page.GetGameObject(), static_cast<float>(section.AutoScrollTime));
    }
    if (!carousel) return;
    // Adding pages may leave the carousel elsewhere, so it is set back to the first page, also
    // when a stacked section has joined it.
    carousel->Scrollable->SnapToIndex(0, true);
    carousel->SetIndex(0);
}

// Updates the tiles in place, without taking them from or giving them back to the pools.
void ShopSectionView::RefreshSaleViews() const {
    Redraw(_bundles);
    Redraw(_largeOffers);
    Redraw(_mediumOffers);
    Redraw(_smallOffers);
}

// The bundle tiles belong to their own pool even when a carousel shows them, so both pools must be
// emptied.
void ShopSectionView::Clear() {
    TakeBack(_carousels);
    TakeBack(_bundles);
    TakeBack(_largeOffers);
    TakeBack(_mediumOffers);
    TakeBack(_smallOffers);
}

void ShopSectionView::SetVisibility(bool isVisible) const { Activate(_list->Content, isVisible); }

Routine ShopSectionView::PlayVfxRefresh() {
    // Must be reset before the clip starts, or the flag left by an earlier run would end the wait
    // at once.
    _isRefreshAnimationEventTriggered = false;
    Activate(_vfxRefreshAnim);
    // The clip raises the same flag at its midpoint. Handing the callback to Play as well keeps
    // the loop below from waiting forever if that point is not reached.
    _vfxRefreshAnim->Play("Refresh", Bind<&ShopSectionView::RefreshOffers>(this));
    while (!_isRefreshAnimationEventTriggered)
        co_yield NextFrame;
}

}  // namespace Havrel

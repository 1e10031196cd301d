/*
 * Adds a chapter section to the shared event screen, between the list of stories and their maps.
 * Build creates the section hidden and tells the pools where their entries and dots belong.
 * ShowChapters switches to it, sets up the banner from the first chapter, and refills carousel and
 * dots from the pools on each call. The carousel then reports its selected index, from which
 * SetSelectedCarouselDot lights the matching dot.
 */
#include "game/features/events/maps/ThematicEventView.h"

#include <vector>

#include "data/EntryCostResourceType.h"
#include "data/localization/LocalizationUtil.h"
#include "game/services/hub-events/MissionHubEvent.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {
namespace {

// An event without a text key gets a visible marker in place of a localized text.
std::string TextOr(const std::string& key, const char* missing) {
    return key.empty() ? missing : LocalizationUtil::Localize(key);
}

}  // namespace

void ThematicEventView::Build(Builder<ThematicEventView>& ui) {
    const auto sections = BuildSections(Builder<BaseEventView>(ui, ui.Self()), "IDS_EVENT_STORIES_TITLE");
    const auto chapters = sections.Column("Chapters").Grow().Gap(Space::Medium).Hidden();
    ui->_chapterViewSection = chapters;
    ui->_chapterBanner = chapters.Add<EventHubEntry>("Banner");
    chapters.Spacer();
    const auto carousel = chapters.Add<InfiniteCarousel>("Carousel").Height(760).Gap(Space::Medium);
    ui->_infiniteCarousel = carousel;
    // Parent and Parking are set here because ShowChapters takes entries from the pool without
    // naming a place for them.
    ui->_chapterEntries.Parent = carousel.Content();
    ui->_chapterEntries.Parking = ui.Object("Pool");
    ui->_carouselDots.Parent = chapters.Row("Dots").Centered().Gap(Space::Small);
    chapters.Spacer();
}

EntryOptions ThematicEventView::StoryOptions(const CharacterHubEvent& chapter, Handler<std::string> pressed) {
    return {
        .Pressed = std::move(pressed),
        .TitleOverride = TextOr(chapter.Data().ChapterTitleLoc, "[MISSING_CHAPTER_TITLE]"),
        .DescriptionOverride = TextOr(chapter.Data().ChapterDescriptionLoc, "[MISSING_CHAPTER_DESCRIPTION]")};
}

// The list must not be empty: the first chapter fills the banner, and the pages are taken modulo
// the size.
void ThematicEventView::ShowChapters(Chapters chapters, const Handler<std::string>& pressed) {
    GoToSection(*_chapterViewSection);
    // The banner gets an empty handler, as its chapters are opened from the carousel.
    EntryOptions banner = StoryOptions(*chapters.front(), {});
    banner.IsFeatured = true;
    _chapterBanner->Setup(chapters.front(), std::move(banner));

    // Two pages are too few to go round, so each is there twice.
    const std::size_t pages = chapters.size() <= 2 ? 2 * chapters.size() : chapters.size();
    std::vector<std::string> keys;
    _chapterEntries.Clear();
    _carouselDots.Clear();
    for (std::size_t page = 0; page < pages; ++page) {
        // Two chapters give four pages showing chapters 0, 1, 0, 1; three give just three pages.
        const std::size_t chapter = page % chapters.size();
        ChapterEventHubEntry& entry = _chapterEntries.Get();
        entry.Setup(chapters[chapter], {.Pressed = pressed, .IsFeatured = true});
        LeaveWithEventOf(entry);
        entry.UpdateChapterText(static_cast<int>(chapter) + 1);
        keys.push_back(chapters[chapter]->Key());
        // Only the first copy of a chapter gets a dot, so two chapters have two dots for their
        // four pages.
        if (page == chapter) _carouselDots.Get();
    }

    // Cleared because the view is reused: without this, each visit would add another handler.
    _infiniteCarousel->SelectedIndexChanged.Clear();
    _infiniteCarousel->SelectedIndexChanged += Bind<&ThematicEventView::SetSelectedCarouselDot>(this);
    _infiniteCarousel->SetElements(keys);
    _infiniteCarousel->SetInitialPosition(0);
    // Set directly, so the first dot is lit whether or not the carousel reports its initial
    // position.
    SetSelectedCarouselDot(0);
}

void ThematicEventView::SetSelectedCarouselDot(int index) const {
    const auto dots = _carouselDots.InUse();
    // The modulo folds repeated pages onto their chapter: page 3 of two chapters lights dot 1.
    // Without dots the loop doesn't run, so there is no division by zero.
    for (std::size_t dot = 0; dot < dots.size(); ++dot)
        dots[dot]->SetActiveState(dot == static_cast<std::size_t>(index) % dots.size());
}

TopBarResourceEnum ThematicEventView::ShownResource(const MissionHubEvent& event) const {
    // A cost of another type shows no resource in the top bar.
    switch (event.Data().EntryCostType) {
        case EntryCostResourceType::Energy:
            return TopBarResourceEnum::CampaignEnergy;
        case EntryCostResourceType::Currency:
            return TopBarResourceEnum::Coins;
        default:
            return TopBarResourceEnum::None;
    }
}

}  // namespace Havrel

/*
 * Runs the scrolling board: its lines, the header and footer that stick, the fetching of players
 * and the ride to a chosen row. SetEntries loads the data, and InitializeEntry fills a line and
 * flags that new rows came in. OnLateUpdate reads that flag to start a fetch and brings the sticky
 * views up to date. The scroll coroutine starts from _lastTopIndex, which UpdateStickyHeader
 * maintains.
 */
#include "game/features/pvp/leaderboard/PvPLeaderboardList.h"

#include <algorithm>

#include "engine/loop/Time.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/social/SocialManager.h"
#include "game/services/social/gamer-id/GamerIdManager.h"
#include "game/ui/widgets/builder/Builder.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

namespace {

/// From so many rows on, the way is skipped behind a blur.
constexpr int MinScrollVFXThreshold = 75;
// Rows travelled at each end of a long ride; those between are skipped.
constexpr int RampVFXScrollAmount = 3;
// Time for one ramp, however many rows it covers. The blur fades for just as long.
constexpr float RampSeconds = 0.25f;

}  // namespace

void PvPLeaderboardLine::Build(Builder<PvPLeaderboardLine>& ui) {
    ui.AsOverlay().Height(Height);
    ui->Header = ui.Add<PvPLeaderboardHeaderView>("Header").Grow();
    ui->Item = ui.Add<PvPLeaderboardItemView>("Item").Grow();
}

void PvPLeaderboardList::Build(Builder<PvPLeaderboardList>& ui) {
    using Self = PvPLeaderboardList;
    ui.AsColumn();
    const auto lines = ui.ScrollList("Lines");
    ui->Scroll = lines;
    ui->Section = lines.Column().Gap(Space::Tiny);
    // Lets the last rows scroll clear of the sticky footer, which is as tall.
    lines.Area("RoomForFooter").Height(PvPLeaderboardLine::Height);
    ui->_blur = ui.Backdrop(Surface::Shade).Named("Blur").Plays(Fade(RampSeconds)).Hidden();
    ui->_stickyHeader = ui.Add<PvPLeaderboardHeaderView>("StickyHeader")
                            .Height(PvPLeaderboardLine::Height)
                            .Pin(Align::Stretch, Align::Start)
                            .Hidden();
    const auto footer = ui.Add<PvPLeaderboardItemView>("StickyFooter")
                            .Height(PvPLeaderboardLine::Height)
                            .Pin(Align::Stretch, Align::End)
                            .Hidden();
    ui->_stickyFooter = footer.OnClick(&Self::OnClickFooter);
    ui->_footerFeedback = footer.Clip(ClipBuilder("Feedback", 0.2f).Scale(Itself, {1, 1.05f, 1}));
    ui.IconButton("GoToTop", "chevron-double-up", Tone::Muted)
        .Pin(Align::End, Align::End, {-16, PvPLeaderboardLine::Height + 16})
        .OnClick(&Self::ScrollTo, 0);
}

void PvPLeaderboardList::SetEntries(const std::vector<LeaderboardEntry>& entries, Context& context) {
    _context = &context;
    const auto own = std::ranges::find_if(entries, [](const LeaderboardEntry& entry) {
        const auto* const item = std::get_if<PvPLeaderboardItem>(&entry);
        return item && item->Mine;
    });
    // Counts headers too, so it fits both Entries and ScrollTo.
    _ownIndex = own == entries.end() ? -1 : static_cast<int>(own - entries.begin());
    if (_ownIndex >= 0) _stickyFooter->Populate(std::get<PvPLeaderboardItem>(*own), context);
    // Matches no row, so the sticky header is worked out anew even if the same index is on top of
    // the new entries.
    _lastTopIndex = -1;
    InitVirtualCanvas();
    SetEntriesFromDatas(entries);
    Scroll->SetVerticalPosition(1);
}

void PvPLeaderboardList::InitializeEntry(const LeaderboardEntry& entry, PvPLeaderboardLine& line, int) {
    const auto* const header = std::get_if<PvPLeaderboardHeader>(&entry);
    // Each line holds both kinds of view, and just the one that fits the entry is active.
    Activate(line.Header, header != nullptr);
    Activate(line.Item, header == nullptr);
    if (header) {
        Populate(*line.Header, *header);
    } else if (_context) {
        line.Item->Populate(std::get<PvPLeaderboardItem>(entry), *_context);
        _hasNewRows = true;
    }
}

void PvPLeaderboardList::Populate(PvPLeaderboardHeaderView& view, const PvPLeaderboardHeader& header) {
    view.OnRewardsToggle = Handler<>(Bind<&PvPLeaderboardList::OnRewardsToggle>(this));
    view.Populate(header, _showsDaily);
}

void PvPLeaderboardList::OnRewardsToggle() {
    _showsDaily = !_showsDaily;
    // Makes the next UpdateStickyHeader fill the sticky header as well. The loop below reaches
    // only headers that have a line; others take up _showsDaily when they are populated.
    _lastTopIndex = -1;
    for (const auto& [entry, line] : Entries) {
        const auto* const header = std::get_if<PvPLeaderboardHeader>(&entry);
        if (header && line) line->Header->Populate(*header, _showsDaily);
    }
}

void PvPLeaderboardList::OnLateUpdate() {
    VirtualCanvasPanel::OnLateUpdate();
    // An entry without a line counts as out of sight. The test for -1 must come first, as it
    // guards the index.
    Activate(_stickyFooter, _ownIndex >= 0 && !Entries[_ownIndex].Entry);
    UpdateStickyHeader();
    // While he scrolls on, the next wait for those before them.
    if (_context && _hasNewRows && (!_fetch || _fetch.IsCompleted())) Forget(_fetch = FetchPlayers());
}

Task<> PvPLeaderboardList::FetchPlayers() {
    // Cleared before the accounts are gathered, so rows that arrive during the wait raise it again
    // and get a fetch of their own.
    _hasNewRows = false;
    std::vector<std::int64_t> accounts;
    for (const auto& [entry, line] : Entries) {
        const auto* const item = std::get_if<PvPLeaderboardItem>(&entry);
        if (item && line && item->AccountId > 0) accounts.push_back(item->AccountId);
    }
    return _context->GetBinding<SocialManager>()->GetManager<GamerIdManager>().GetGamerIds(
        std::move(accounts));
}

void PvPLeaderboardList::UpdateStickyHeader() {
    const auto top =
        std::ranges::find_if(Entries, [](const Row& row) { return static_cast<bool>(row.Entry); });
    if (top == Entries.end()) return Activate(_stickyHeader, false);
    const auto index = static_cast<int>(top - Entries.begin());
    // Stores the new top and compares the old one, which spares the work below while the same row
    // stays on top.
    if (std::exchange(_lastTopIndex, index) == index) return;

    int section = index;
    // Walks back to the header of the section: with headers at 0 and 4 and row 6 on top it stops
    // at 4. It ends at -1 if no header comes before.
    while (section >= 0 && !std::holds_alternative<PvPLeaderboardHeader>(Entries[section].Data))
        --section;
    // A header that is itself on top needs no copy over it.
    const bool sticks = section >= 0 && section != index;
    Activate(_stickyHeader, sticks);
    if (sticks) Populate(*_stickyHeader, std::get<PvPLeaderboardHeader>(Entries[section].Data));
}

void PvPLeaderboardList::OnClickFooter() {
    _footerFeedback->Play("Feedback");
    ScrollTo(_ownIndex);
}

void PvPLeaderboardList::ScrollTo(int target) {
    // Two rides at once would both set the position.
    RuntimeHook::StopCoroutine(_scrolling);
    if (Entries.size() > 1) _scrolling = RuntimeHook::StartCoroutine(PlayScrollSequence(target));
}

Routine PvPLeaderboardList::PlayScrollSequence(int target) {
    // The top is -1 until it has been worked out, which counts as row 0 here.
    int from = std::max(0, _lastTopIndex);
    // What lies above is reached by way of the top.
    const bool isDown = target > from;
    // The header covers what is on top.
    const int to = isDown ? target - 1 : 0;
    // From row 10 to target 200 the way ends at 199, which is 189 rows and thus far: it ramps from
    // 10 to 13, jumps, and ramps from 196 to 199.
    const bool isFar = std::abs(to - from) >= MinScrollVFXThreshold;
    _blur->SetActive(isFar);
    if (isFar) {
        const int ramp = isDown ? RampVFXScrollAmount : -RampVFXScrollAmount;
        co_yield Ramp(from, from + ramp);
        from = to - ramp;
        _blur->SetActive(false);
    }
    co_yield Ramp(from, to);
}

Routine PvPLeaderboardList::Ramp(int from, int to) {
    // The size is checked in each round, since the entries may change between frames and a single
    // one would make the divisor below 0.
    for (float progress = 0; progress < 1 && Entries.size() > 1;) {
        progress = Clamp01(progress + Time::FrameTime() / RampSeconds);
        // Position 1 is the top and 0 the bottom: among 101 entries, row 25 lies at 1 - 25 / 100 =
        // 0.75.
        Scroll->SetVerticalPosition(1 - Lerp(static_cast<float>(from), static_cast<float>(to), progress) /
                                            static_cast<float>(Entries.size() - 1));
        co_yield NextFrame;
    }
}

}  // namespace Havrel

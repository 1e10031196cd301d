/*
 * Separates what a screen asks of the top bar from the view that draws it. The requests are kept
 * in one Snapshot, which Save copies out and Restore puts back as a whole, so a screen's bar can
 * be brought back later. Clips and canvas layers go straight to the view and are not part of the
 * Snapshot.
 */
#pragma once

#include <array>

#include "game/services/app-core/contexts/Context.h"
#include "game/shell/home/bars/TopBarView.h"
#include "game/ui/navigation/bars/ITopBar.h"

namespace Havrel {

/// Shows the resources that the present screen has asked for, and keeps their amounts up to date.
class TopBarController final : public ITopBar {
public:
    // Kind decides the look, the maximum and the plus button, while Uid finds the amount.
    struct Counter {
        TopBarResourceEnum Kind = TopBarResourceEnum::None;
        std::string Uid{};
    };
    /// All that a screen may change.
    struct Snapshot {
        // Indexed by view slot, from the left.
        std::array<Counter, TopBarView::Slots> Counters{};
        std::string ChallengeEventId;
        bool IsShown = true;
        bool ShowsPortrait = true;
    };

    explicit TopBarController(Ref<Context> home);

    void SetView(Ref<TopBarView> view);
    Snapshot Save() const { return _state; }
    void Restore(Snapshot snapshot);

    void ShowBar() override { SetShown(true); }
    void HideBar() override { SetShown(false); }
    bool IsShown() const override { return _state.IsShown; }

    void SetTopBarResources(TopBarResourceEnum first, TopBarResourceEnum second,
                            TopBarResourceEnum third) override;
    void SetTopBarResources(std::span<const std::string> uids) override;
    // Only stores the id. The counter follows at the next UpdateResources, so set it before asking
    // for ChallengeToken.
    void SetChallengeEventId(std::string eventId) override { _state.ChallengeEventId = std::move(eventId); }
    void UpdateResources() override;
    bool IsShowing(TopBarResourceEnum resource) const override;

    void TogglePortrait(bool isVisible) override;
    void UpdatePortrait() override;
    void UpdatePlayerLevel(bool playAnimation) override;

    void PlayIn() override { Play("In"); }
    void PlayOut() override { Play("Out"); }
    void Reset() override { Play("Reset"); }
    void OverrideCanvasLayer(SortingLayer layer, int sortingOrder) override;
    void ResetCanvasLayer() override;

private:
    ResourcePayload GetResourcePayload(const Counter& counter);
    ResourcePayload GetChallengePayload() const;
    std::optional<std::int64_t> MaximumOf(TopBarResourceEnum resource) const;
    void GetMore(TopBarResourceEnum resource) const;
    void SetShown(bool isShown);
    void Play(std::string_view clip) const;

    const Ref<Context> _home;
    // Null until SetView.
    Ref<TopBarView> _view;
    Snapshot _state;
};

}  // namespace Havrel

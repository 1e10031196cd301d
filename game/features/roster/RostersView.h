/*
 * Declares the roster's screen, which holds both pages and their tabs. Build fills the wired
 * members, through which RostersContext reaches the pages and picks a tab.
 */
#pragma once

#include "game/features/roster/CharactersRosterTab.h"
#include "game/features/strongholds/list/StrongholdRosterTab.h"
#include "game/services/app-core/diagnostics/TrackedView.h"
#include "game/ui/widgets/switches/TabsComponent.h"

namespace Havrel {

class RostersView final : public TrackedView {
public:
    // The values serve as tab indices, 0 and 1, and have to follow the order in which Build adds
    // the tabs.
    enum RostersTabEnum { Characters, Strongholds };

    static void Build(Builder<RostersView>& ui);

    Wired<Havrel::CharactersRosterTab> CharactersRosterTab;
    Wired<Havrel::StrongholdRosterTab> StrongholdRosterTab;
    Wired<TabsComponent> Tabs;

    Event<> ViewGainedFocus;
    /// The back key, with no menu open.
    Event<> BackPressed;

    void OnCreated() override;
    Routine OnEnterView() override;
    Routine OnGainFocus() override;
    void OnBackOut() override;

private:
    void EnterTab(int index) const;
};

}  // namespace Havrel

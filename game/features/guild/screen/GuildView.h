#pragma once

#include <vector>

#include "game/features/guild/browser/GuildBrowserPanel.h"
#include "game/features/guild/chat/GuildChatPanel.h"
#include "game/features/guild/profile/GuildProfilePanel.h"
#include "game/features/guild/rows/ContextualMenu.h"
#include "game/features/guild/screen/GuildBaseView.h"
#include "game/features/guild/screen/GuildMainPanel.h"

namespace Havrel {

class ITopBar;

/// The guild's one screen: the main panel, those that open over it, and the menu that their rows share.
class GuildView final : public GuildBaseView {
public:
    static void Build(Builder<GuildView>& ui);

    GuildMainPanel& Main() const { return *_main; }
    GuildBrowserPanel& Browser() const { return *_browser; }
    GuildProfilePanel& Profile() const { return *_profile; }
    GuildChatPanel& Chat() const { return *_chat; }
    ContextualMenu& Menu() const { return *_menu; }

    /// In place of the one that is shown, which comes back when this is hidden.
    void ShowPanel(Component& panel);
    void HidePanel(Component& panel);

    void Inject(IServiceProvider& services) override;
    Routine OnEnterView() override;
    Routine OnGainFocus() override;
    void OnBackOut() override;

private:
    void HideTopBar() const;
    void ShowTopPanel() const;

    Wired<GuildMainPanel> _main;
    Wired<GuildBrowserPanel> _browser;
    Wired<GuildProfilePanel> _profile;
    Wired<GuildChatPanel> _chat;
    Wired<ContextualMenu> _menu;
    NotCloned<std::vector<Ref<Component>>> _opened;
    Ref<ITopBar> _topBar;
};

}  // namespace Havrel

/*
 * Declares the data of the welcome popup, the view that displays it and the function that opens
 * it. Callers need just the struct and the function.
 */
#pragma once

#include <cstdint>
#include <string_view>

#include "data/localization/PlayerText.h"
#include "game/features/guild/rows/GuildIcon.h"
#include "game/ui/navigation/modals/QuestionPopup.h"
#include "game/ui/widgets/basic/TextComponent.h"

namespace Havrel {

class NavigationManager;

/// Shows the guild that the player has just founded or joined.
struct GuildWelcome {
    // A view that owns no text, so the key has to live until the popup has been filled, as a
    // literal does.
    std::string_view TitleKey;
    PlayerText Alias;
    std::int64_t IconId = 0;
    /// However it closes.
    Handler<> CloseAction;
};

class GuildWelcomePopupView final : public QuestionPopupView {
public:
    static void Build(Builder<GuildWelcomePopupView>& ui);

    void Initialize(const GuildWelcome& welcome) const;

private:
    Wired<TextComponent> _title;
    Wired<GuildIcon> _icon;
    Wired<TextComponent> _name;
};

void ShowGuildWelcomePopup(NavigationManager& navigation, GuildWelcome welcome);

}  // namespace Havrel

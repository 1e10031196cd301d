/*
 * Declares a panel with three guild lists and a search field, whose owner supplies the reactions
 * through Initialize.
 */
#pragma once

#include <string>

#include "engine/ui/controls/InputField.h"
#include "game/features/guild/rows/EntryList.h"
#include "game/features/guild/rows/GuildEntry.h"

namespace Havrel {

/// Suggested guilds and the search for one, below the player's invitations and requests.
class GuildBrowserPanel final : public Component {
public:
    struct Parameters {
        Handler<> Create;
        Handler<std::string> SearchSubmit;
        Handler<> Refresh;
        /// Children neither search nor found.
        bool CanCreateSearch = false;
    };

    static void Build(Builder<GuildBrowserPanel>& ui);

    void Initialize(Parameters parameters);
    void OfferCreation(bool isOffered) const;

    EntryList<GuildEntry> Invitations;
    EntryList<GuildEntry> SentRequests;
    EntryList<GuildEntry> Guilds;

private:
    // A press carries no text, so the field's current text is read here and handed to the method
    // that takes submitted text. Both ways of searching then behave alike.
    void OnSearchPressed() { OnSearchSubmitted(_searchInput->Text()); }
    void OnSearchSubmitted(const std::string& text);

    Wired<GameObject> _search;
    Wired<InputField> _searchInput;
    Wired<ButtonComponent> _refreshButton;
    Wired<ButtonComponent> _createGuildButton;
    NotCloned<Parameters> _parameters;
};

}  // namespace Havrel

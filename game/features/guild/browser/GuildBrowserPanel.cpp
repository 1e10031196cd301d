/*
 * Lays out the guild search panel and passes its input to the handlers in Parameters. Build
 * creates the widgets once, and Initialize attaches the handlers each time the panel is opened.
 * The three lists are filled from outside.
 */
#include "game/features/guild/browser/GuildBrowserPanel.h"

#include "game/ui/players/forms/ButtonAction.h"
#include "game/ui/widgets/builder/Builder.h"
#include "support/text/Text.h"

namespace Havrel {

void GuildBrowserPanel::Build(Builder<GuildBrowserPanel>& ui) {
    ui.AsColumn().Gap(Space::Medium);
    ui.Title("IDS_GUILD_UNGUILDED_FIND_BTN");
    const auto tools = ui.Row().Gap(Space::Small).ContentX(Align::End);
    const auto search = tools.Row("Search").Grow().Gap(Space::Small);
    ui->_search = search;
    const auto input = search.TextField("Name", "IDS_GUILD_SEARCH_NAME_DESC").Grow();
    ui->_searchInput = input.Bind(input->Submitted, &GuildBrowserPanel::OnSearchSubmitted);
    search.IconButton("Submit", "magnify").OnClick(&GuildBrowserPanel::OnSearchPressed);
    ui->_refreshButton = tools.IconButton("Refresh", "refresh");

    const auto lists = ui.ScrollList();
    ui->Invitations.Build(lists, "Invitations", "IDS_GUILD_SEARCH_INVITATIONS_TITLE");
    ui->SentRequests.Build(lists, "SentRequests", "IDS_GUILD_SEARCH_SENT_TITLE");
    ui->Guilds.Build(lists, "Guilds", "IDS_GUILD_SEARCH_GUILDS_TITLE");
    ui->_createGuildButton = ui.PrimaryButton("Create", "IDS_GUILD_UNGUILDED_CREATEGUILD_BTN");
}

void GuildBrowserPanel::Initialize(Parameters parameters) {
    _parameters = std::move(parameters);
    // CanCreateSearch governs both the search row here and the create button in OfferCreation.
    _search->SetActive(_parameters.CanCreateSearch);
    _searchInput->SetText({});
    SetAction(*_createGuildButton, _parameters.Create);
    SetAction(*_refreshButton, _parameters.Refresh);
    // Clears the guilds of the last visit, which would otherwise stay until new ones arrive.
    Guilds.Show({});
}

void GuildBrowserPanel::OfferCreation(bool isOffered) const {
    // Reads the stored parameters, so Initialize has to come first.
    Activate(_createGuildButton, isOffered && _parameters.CanCreateSearch);
}

void GuildBrowserPanel::OnSearchSubmitted(const std::string& text) {
    // Input of blanks alone becomes an empty text, which the receiver has to handle.
    _parameters.SearchSubmit(std::string(Trim(text)));
}

}  // namespace Havrel

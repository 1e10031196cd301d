/*
 * Holds two layouts in one panel, one for a player with a guild and one for a player without, and
 * shows one at a time. Build makes both hidden, and Initialize picks by whether it gets a guild.
 * The raid and the badges are filled separately by the owner, so a change of badges needs no new
 * Initialize.
 */
#include "game/features/guild/screen/GuildMainPanel.h"

#include "game/services/social/guild/GuildInfo.h"
#include "game/ui/players/forms/ButtonAction.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void GuildMainPanel::Build(Builder<GuildMainPanel>& ui) {
    ui.AsColumn();
    // Hidden like its counterpart below, so neither half shows before Initialize knows which one
    // applies.
    const auto unguilded = ui.Column("Unguilded").Grow().Gap(Space::Large).ContentY(Align::Center).Hidden();
    ui->_unguilded = unguilded;
    unguilded.Icon("building castle color=#4C7DF0", 520).AlignX(Align::Center);
    unguilded.Title("IDS_GUILD_UNGUILDED_TITLE");
    unguilded.Paragraph("IDS_GUILD_UNGUILDED_DESC").ContentX(Align::Center);
    const auto find =
        unguilded.PrimaryButton("Find", "IDS_GUILD_UNGUILDED_FIND_BTN").Width(640).AlignX(Align::Center);
    ui->_findButton = find;
    ui->_findBlip = find.Add<InGameNotificationBlip>("Blip");

    const auto guilded = ui.Column("Guilded").Grow().Gap(Space::Medium).Hidden();
    ui->_guilded = guilded;
    const auto header = guilded.Card("Header").Row().Gap(Space::Medium);
    ui->_icon = header.Add<GuildIcon>().Size(IconSize::Large);
    const auto names = header.Row().Grow().Gap(Space::Tiny);
    ui->_role = names.Add<RoleBadges>();
    ui->_name = names.Heading().Named("Name").Grow().ContentX(Align::Start);
    const auto search = header.IconButton("Search", "magnify");
    ui->_searchButton = search;
    ui->_searchBlip = search.Add<InGameNotificationBlip>("Blip");
    ui->_raid = guilded.Add<GuildRaidBossPanel>("Raid").Grow();

    const auto ways = guilded.Row("Ways").ContentX(Align::Stretch).Gap(Space::Small);
    const auto info = ways.SecondaryButton("Info", "IDS_GUILD_MEMBERS_TITLE");
    const auto chat = ways.SecondaryButton("OpenChat", "IDS_GUILD_CHAT_TITLE");
    ui->_infoButton = info;
    ui->_chatButton = chat;
    ui->_infoBlip = info.Add<InGameNotificationBlip>("Blip");
    ui->_chatBlip = chat.Add<InGameNotificationBlip>("Blip");
    ui->_shopButton = ways.SecondaryButton("Shop", "IDS_GUILD_SHOP_BTN");
}

void GuildMainPanel::Initialize(const GuildInfo* guild, bool mayChat, const Parameters& parameters) const {
    _guilded->SetActive(guild);
    _unguilded->SetActive(!guild);
    // The same handler serves the find button here and the search button of the other half, so
    // both lead to one place.
    SetAction(*_findButton, parameters.Search);
    // What follows fills only the guilded half. Without a guild it keeps its former contents,
    // unseen.
    if (!guild) return;
    _icon->Show(guild->IconId);
    _name->SetText(guild->Alias().Markup());
    _role->Show(&guild->Role);
    SetAction(*_searchButton, parameters.Search);
    SetAction(*_infoButton, parameters.Info);
    SetAction(*_shopButton, parameters.Shop);
    SetAction(*_chatButton, parameters.Chat);
    // The button stays in its place and only stops reacting when chat isn't allowed.
    _chatButton->SetInteractable(mayChat);
}

void GuildMainPanel::ShowBadges(const InGameNotification& info, const InGameNotification& chat,
                                const InGameNotification& invitations) const {
    _infoBlip->SetUpNotification(info);
    _chatBlip->SetUpNotification(chat);
    // Invitations go to both halves, so the count is right whichever one is visible and this
    // needn't know about the guild.
    _findBlip->SetUpNotification(invitations);
    _searchBlip->SetUpNotification(invitations);
}

}  // namespace Havrel

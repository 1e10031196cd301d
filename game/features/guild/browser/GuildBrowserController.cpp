/*
 * Runs the guild search panel: suggestions, search by name, invitations, sent requests and the way
 * to found a guild. Open shows the panel and asks for suggestions; Search replaces them with the
 * guild found. Both kinds of question share the counter _questions, so that a late reply can't
 * overwrite a newer one. The offers are redrawn separately, whenever the model reports a change.
 */
#include "game/features/guild/browser/GuildBrowserController.h"

#include "game/features/guild/browser/JoinGuildController.h"
#include "game/features/guild/editor/EditGuildController.h"
#include "game/features/guild/profile/GuildProfileController.h"
#include "game/features/guild/screen/GuildView.h"
#include "game/services/app-core/login/CoppaGdprUtil.h"
#include "game/services/social/gamer-id/GamerIdManager.h"
#include "game/services/social/raid/GuildService.h"
#include "game/services/tracking/facades/GameInteractionDi2Analytics.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

GuildBrowserController::GuildBrowserController(Ref<GuildNavigation> navigation)
    : GuildScreenController(std::move(navigation)) {
    // These handlers stay for the controller's whole life, so they also run while another panel is
    // open. ShowOffers checks for that.
    _model.OnInvitationsUpdated += Bind<&GuildBrowserController::ShowOffers>(this);
    _model.OnChanged += {this, [this](bool) { ShowOffers(); }};
}

void GuildBrowserController::Open() {
    const auto view = Get<GuildView>();
    // The order matters: ShowOffers does nothing unless navigation has Search open, and the
    // panel's OfferCreation reads the parameters given to Initialize.
    _navigation->Open(GuildPanelType::Search, {view.Get(), [view] { view->HidePanel(view->Browser()); }});
    view->ShowPanel(view->Browser());
    view->Browser().Initialize({.Create = {this, [this] { Forget(Create()); }},
                                .SearchSubmit = Bind<&GuildBrowserController::Search>(this),
                                .Refresh = {this, [this] { Suggest(true); }},
                                .CanCreateSearch = CoppaGdprUtil::GetCoppaAndGdprDisabled()});
    ShowOffers();
    Suggest(false);
}

void GuildBrowserController::Suggest(bool forceRefresh) {
    Get<GuildView>()->Browser().Guilds.Await(FetchRandomGuilds(forceRefresh),
                                             {this, [this] { Suggest(true); }});
}

void GuildBrowserController::Search(std::string text) {
    Get<GameInteractionDi2Analytics>()->SendSearchGuildClickedEvent();
    // An empty search asks for fresh suggestions instead of a guild without a name.
    if (text.empty()) return Suggest(true);
    Get<GuildView>()->Browser().Guilds.Await(SearchGuild(std::move(text)), {this, [this] { Suggest(true); }});
}

Task<bool> GuildBrowserController::FetchRandomGuilds(bool forceRefresh) {
    // Numbers the question. If this one is 1 and a search makes it 2 during the wait, 1 no longer
    // equals 2 and the reply isn't shown.
    const int question = ++_questions;
    const std::optional<GuildList> guilds = co_await _guilds.BrowseRandomGuilds(forceRefresh);
    // A separate list, so that the invited and requested guilds added below get their scores
    // without appearing among the suggestions. It starts empty if there was no answer, and the
    // offers are still scored.
    GuildList scored = guilds.value_or(GuildList());
    for (const auto& invitation : _model.Invitations())
        scored.push_back(invitation.Guild);
    for (const auto& request : _model.RequestedJoin())
        scored.push_back(request.Guild);
    co_await Get<GuildService>()->UpdateScores(std::move(scored));
    // Drawn again because the scores have been updated. This doesn't depend on the question's
    // number, as the offers come from the model.
    ShowOffers();
    if (question == _questions && guilds) ShowGuilds(*guilds);
    co_return guilds.has_value();
}

Task<bool> GuildBrowserController::SearchGuild(std::string text) {
    const int question = ++_questions;
    const auto guild = co_await _guilds.FindGuild(std::move(text));
    // A newer question is in charge of the list now, so this one ends without showing anything or
    // falling back to suggestions.
    if (question != _questions) co_return true;
    // He has been told, and sees the suggestions again.
    if (!guild) co_return co_await FetchRandomGuilds(false);
    co_await Get<GuildService>()->UpdateScores({guild});
    // Checked a second time, because another question may have been asked while the scores were
    // awaited.
    if (question == _questions) ShowGuilds({guild});
    co_return true;
}

Task<> GuildBrowserController::Create() {
    // The editor opens only if the gate lets the player through.
    if (co_await _social.GetManager<GamerIdManager>().ShowGamerIdGate())
        co_await Get<EditGuildController>()->Open();
}

void GuildBrowserController::ShowGuilds(const GuildList& guilds) const {
    // The reply may come after the player has moved to another panel.
    if (!_navigation->IsOpen(GuildPanelType::Search)) return;
    std::vector<GuildEntry::Data> entries;
    for (const auto& guild : guilds)
        entries.push_back({guild, ProfileOpener(guild)});
    Get<GuildView>()->Browser().Guilds.Show(entries);
}

void GuildBrowserController::ShowOffers() const {
    if (!_navigation->IsOpen(GuildPanelType::Search)) return;
    std::vector<GuildEntry::Data> invitations;
    for (const GuildInvitationInfo& invitation : _model.Invitations()) {
        // The handlers capture the invitation by value, as the model's list may have changed by
        // the time a button is pressed.
        invitations.push_back(
            {invitation.Guild,
             ProfileOpener(invitation.Guild),
             invitation.ExpirationDateInMillis,
             {this, [this, invitation] { KeepPressed(Get<JoinGuildController>()->Accept(invitation)); }},
             {this, [this, invitation] {
                  KeepPressed(Awaited("declineGuildInvite", _guilds.DeclineGuildInvite(invitation)));
              }}});
    }
    std::vector<GuildEntry::Data> requests;
    for (const auto& [guild, expiry] : _model.RequestedJoin()) {
        // A request is listed only while the model still counts its guild as asked.
        if (_model.IsAsked(guild->Id)) requests.push_back({guild, ProfileOpener(guild), expiry});
    }

    GuildBrowserPanel& panel = Get<GuildView>()->Browser();
    panel.Invitations.Show(invitations);
    panel.SentRequests.Show(requests);
    panel.OfferCreation(!_model.IsGuilded());
}

Handler<> GuildBrowserController::ProfileOpener(std::shared_ptr<PublicGuildInfo> guild) const {
    // The captured pointer keeps the guild alive as long as the handler, even after the list it
    // came from is gone.
    return {this, [this, guild] { Get<GuildProfileController>()->Open(guild); }};
}

}  // namespace Havrel

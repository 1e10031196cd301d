/*
 * Shows a row of buttons to the game's social pages and opens the one pressed. The table of pages,
 * the buttons and the index given to the press handler share one order, and addresses are looked
 * up in the configuration by the page's name. A press tries the page's app first where it has an
 * address, and falls back to the web page.
 */
#include "game/shell/home/mail/SocialFooter.h"

#include "backend/core/configuration/Configuration.h"
#include "engine/application/Application.h"
#include "engine/loop/Time.h"
#include "game/services/app-core/popups/OpenWebPage.h"
#include "game/ui/widgets/builder/Builder.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {
namespace {

// The names are part of the configuration keys, so renaming one here loses its addresses. Pages
// not marked as for everybody are hidden from restricted players.
constexpr struct {
    const char* Name;
    const char* Icon;
    bool IsForEverybody = false;
} Pages[] = {
    {"Community", "account-multiple", true},
    {"Microblog", "message-text"},
    {"Videos", "video"},
    {"Chat", "forum"},
    {"Clips", "music-note", true},
    {"Photos", "camera"},
    {"News", "newspaper"},
};

std::string AddressOf(std::size_t page, const char* kind) {
    // For the first page and "PageUrl" the key is "CommunityPageUrl". A missing entry gives an
    // empty text, which callers take as no such address.
    return RootServices::Get<OvrinNet::Configuration>()->GetString(Pages[page].Name + std::string(kind), "");
}

bool TryOpenApplication(const std::string& url) {
    try {
        // A device without the app may answer with an exception; it is turned into false so that
        // the web page can follow.
        Application::OpenLink(url);
        return true;
    } catch (const Exception&) {
        return false;
    }
}

}  // namespace

void SocialFooter::Build(Builder<SocialFooter>& ui) {
    ui.AsRow().Gap(Space::Medium).Centered();
    // One button for each page, in table order, as ShowPages uses the same index for both.
    for (std::size_t page = 0; page < std::size(Pages); ++page)
        ui->_buttons.emplace_back() =
            ui.IconButton(Pages[page].Name, Pages[page].Icon).OnClick(&SocialFooter::OnPagePressed, page);
}

void SocialFooter::ShowPages(bool isUnrestricted) const {
    // The web address decides, not the app's, since the web page is the fallback that has to
    // exist.
    for (std::size_t page = 0; page < _buttons.size(); ++page)
        _buttons[page]->SetActive((isUnrestricted || Pages[page].IsForEverybody) &&
                                  !AddressOf(page, "PageUrl").empty());
}

void SocialFooter::OnPagePressed(std::size_t page) {
    // Ends an attempt that is still waiting, which could otherwise open its web page on top of the
    // page pressed now.
    StopCoroutine(_attempt);
    _attempt = StartCoroutine(
        OpenSocialApplicationOrWebUrl(AddressOf(page, "PageAppUrl"), AddressOf(page, "PageUrl")));
}

Routine SocialFooter::OpenSocialApplicationOrWebUrl(std::string appUrl, std::string webUrl) {
    // An app that opens puts the game to sleep, so that this short wait takes long.
    const double start = Time::RealNow();
    if (!appUrl.empty() && TryOpenApplication(appUrl)) {
        co_yield WaitForSeconds(0.15f);
        // If the app did not open, about 0.15 seconds have passed and the web page follows. If the
        // player comes back after 20 seconds, the app did open, and a web page would be one too
        // many.
        if (Time::RealNow() - start > 0.75) co_return;
    }
    OpenWebPage(webUrl);
}

}  // namespace Havrel

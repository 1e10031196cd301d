/*
 * Passes invite links on through LinkReceived: first the address the game was opened with, then
 * those arriving while it runs.
 */
#include "game/services/invites/PlainDynamicLinks.h"

#include "engine/application/Application.h"

namespace Havrel {

void PlainDynamicLinks::Init() {
    Application::DeepLinkActivated() += Bind<&PlainDynamicLinks::OnDeepLink>(this);
    OnDeepLink(Application::AbsoluteUrl());
}

void PlainDynamicLinks::OnDeepLink(const std::string& url) {
    if (url.starts_with("mirovantis://invite/")) LinkReceived(url);
}

}  // namespace Havrel

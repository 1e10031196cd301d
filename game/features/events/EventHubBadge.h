#pragma once

namespace Havrel {

class Context;

/// Counts the new stories and invitations, for the bottom bar's button of the events.
void ToggleEventHubAccessPoint(Context& home);

/// For a home that is new, or has fetched the live events anew.
void LoadHubEvents(Context& home);

}  // namespace Havrel

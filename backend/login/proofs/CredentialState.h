#pragma once

#include "core/Namespaces.h"

namespace OvrinNet {

/// How one login method stands to the account that is logged in.
enum class CredentialState {
    Unknown,
    /// The account has a credential of this kind, and it is that of the user who is signed in.
    Connected,
    /// It has none, so one can be added.
    Bindable,
    /// It has one, but nobody is signed in.
    Disconnected,
    /// It has one, but somebody else is signed in.
    Unbindable,
    /// The method isn't offered here, or not to this player.
    NotAvailable
};

}  // namespace OvrinNet

#pragma once

#include <functional>
#include <string>

#include "core/Namespaces.h"

namespace OvrinNet {

/// Keeps what the engine collects by itself in line with the player's choice and age. Everything returns at
/// once, and reports to its callbacks.
class IDataPrivacy {
public:
    using TextCallback = std::function<void(const std::string&)>;

    virtual ~IDataPrivacy() = default;

    /// Asks the opt-out service. Without an answer, what it last said holds.
    virtual void FetchOptOutStatus(std::function<void(bool)> optOutAction = {}) = 0;
    /// The player's own page with that service.
    virtual void FetchPrivacyUrl(TextCallback success, TextCallback failure = {}) = 0;
    virtual void SetOptOutStatus(bool optOut) = 0;
    /// Once a child has played on the device, nothing is collected there ever again.
    virtual void SetUnderageOptOutStatus(bool isUnderage) = 0;
    /// Opens that page in the browser, and asks the service again when the player is back.
    virtual void OpenOstrelAnalyticsPrivacyUrl() = 0;
};

}  // namespace OvrinNet

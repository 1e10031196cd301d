/*
 * Answers each call on the spot through the callbacks in the settings, so code that expects an
 * attribution library's replies gets them without one. `Start` must come before `Track`, because
 * `Track` reports through the callbacks that `Start` stores.
 */
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "core/Namespaces.h"
#include "core/life/Trackable.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

/// Stands where a platform's attribution library would: it keeps what it is told, and sends nothing away.
class AttributionKit final : public Trackable {
public:
    /// Where an install has come from.
    struct Attribution {
        std::string TrackerToken;
        std::string TrackerName;
        std::string Network;
        std::string Campaign;
        std::string Adgroup;
        std::string Creative;
        std::string ClickLabel;
        std::string Adid;
    };

    struct Settings {
        std::string AppToken;
        bool IsTestEnvironment = false;
        std::function<void(std::string_view token, bool wasSent)> EventEnded;
        std::function<void(std::string_view message, bool hasSucceeded)> SessionEnded;
        std::function<void(const Attribution&)> AttributionChanged;
    };

    // The settings are stored before the callbacks run, so a callback may itself call `Track`.
    // Both callbacks used here must be set: an empty std::function throws when called.
    void Start(Settings settings) {
        Started = std::move(settings);
        Started->SessionEnded("Started", true);
        Started->AttributionChanged({.TrackerName = "Organic", .Network = "Organic"});
    }
    void Track(std::string_view token) {
        Tokens.emplace_back(token);
        // Throws std::bad_optional_access before `Start`, though the token has been kept by then.
        Started.value().EventEnded(token, true);
    }

    OrderedDictionary<std::string, std::string> SessionParameters;
    std::optional<Settings> Started;
    std::vector<std::string> Tokens;
};

}  // namespace Havrel

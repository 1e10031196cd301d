#pragma once

#include <memory>

#include "stand-in/collector/CollectedBox.h"

namespace StandIn {

/// The parent SDK's three servers on one port of this machine: the analytics collector, the settings service
/// and the event validator. They serve from construction on; any thread may ask and tell.
class Collector {
public:
    /// One that runs for long remembers only the latest request.
    explicit Collector(bool remembersAll = true);
    ~Collector();

    // For `AnalyticsSettings::CollectorEndpointUri`, `CommonSettings::SettingsEndpointUri` and
    // `AnalyticsSettings::SdkEndpointUri`.
    std::string MessagesUrl() const { return _url + "/v1/messages"; }
    std::string SettingsUrl() const { return _url + "/v1"; }
    const std::string& ValidatorUrl() const noexcept { return _url; }

    /// All that came, in order.
    std::vector<CollectedBox> Boxes() const;
    /// Those of the boxes that were kept, in order, and as often as they came. With a name, only those.
    std::vector<CollectedEvent> Events(std::string_view name = {}) const;
    int TimesReceived(std::string_view eventUuid) const;

    // Each of these is for one upload, in the order of the calls.
    void AnswerNextWith(int status);
    /// Keeps the box and says nothing until the collector goes.
    void StaySilentOnNext();
    /// Keeps the box and breaks off the answer.
    void HangUpOnNext();

    /// What the settings service has for an SDK; it knows none until it is told.
    void SetSettings(std::string_view service, Ovrin::LooseValue contents);
    /// The bodies of the requests for an SDK's settings.
    std::vector<Ovrin::LooseValue> SettingsRequests(std::string_view service) const;

    /// What the validator finds in every event; at first nothing.
    void SetValidation(Ovrin::LooseList results, int status = 200);
    int ValidationRequests() const;

private:
    class Server;

    const std::unique_ptr<Server> _server;
    const std::string _url;
};

}  // namespace StandIn

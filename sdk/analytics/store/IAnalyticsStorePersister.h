#pragma once

#include <functional>

#include "sdk/analytics/store/AvroMessage.h"
#include "sdk/analytics/store/AvroMessageBox.h"

namespace Talvera {

enum class BoxOutcome {
    Written,
    /// The limit says that it is not to be kept.
    Refused,
    Failed
};

/// Mirrors the store for the next run. It logs its failures and throws none.
class IAnalyticsStorePersister {
public:
    virtual ~IAnalyticsStorePersister() = default;

    virtual std::vector<AvroMessage> Messages() = 0;
    virtual std::vector<AvroMessageBox> MessageBoxes(
        const std::function<bool(std::string_view id)>& isWanted) = 0;

    virtual void PutMessage(const AvroMessage& message) = 0;
    virtual void DeleteMessage(std::string_view fileName) = 0;
    virtual BoxOutcome PutMessageBox(AvroMessageBox& box) = 0;
    virtual void DeleteMessageBox(AvroMessageBox& box) = 0;
};

/// Keeps nothing.
class NullAnalyticsStorePersister final : public IAnalyticsStorePersister {
public:
    std::vector<AvroMessage> Messages() override { return {}; }
    std::vector<AvroMessageBox> MessageBoxes(const std::function<bool(std::string_view)>&) override {
        return {};
    }
    void PutMessage(const AvroMessage&) override {}
    void DeleteMessage(std::string_view) override {}
    BoxOutcome PutMessageBox(AvroMessageBox&) override { return BoxOutcome::Refused; }
    void DeleteMessageBox(AvroMessageBox&) override {}
};

}  // namespace Talvera

#pragma once

#include "backend/login/privacy/IDataPrivacy.h"
#include "core/life/Trackable.h"

namespace OvrinNet {

/// Outside the engine's player nothing is collected.
class DummyDataPrivacy final : public Trackable, public IDataPrivacy {
public:
    void FetchOptOutStatus(std::function<void(bool)> optOutAction) override {
        if (optOutAction) optOutAction(false);
    }
    void FetchPrivacyUrl(TextCallback, TextCallback failure) override {
        if (failure) failure("Not implemented.");
    }
    void SetOptOutStatus(bool) override {}
    void SetUnderageOptOutStatus(bool) override {}
    void OpenOstrelAnalyticsPrivacyUrl() override {}
};

}  // namespace OvrinNet

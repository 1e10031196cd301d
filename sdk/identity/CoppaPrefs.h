#pragma once

#include "sdk/common/json/JsonFields.h"
#include "sdk/common/settings/AbstractPrefs.h"
#include "sdk/identity/CoppaState.h"

namespace Talvera {

/// An age state for whoever tries things out by hand: the resource "tq-settings/coppaSdk" sets it. No
/// player's state depends on it.
class CoppaPrefs final : public AbstractPrefs {
public:
    static CoppaPrefs& Instance() { return AbstractPrefs::Instance<CoppaPrefs>(); }

    CoppaPrefs() : AbstractPrefs("coppaSdk") {}

    CoppaType Type{};

private:
    void SetDefaults() override { Type = {}; }
    void Overlay(const LooseValue& json) override {
        constexpr JsonField<CoppaPrefs> fields[] = {Field<&CoppaPrefs::Type>("type")};
        Populate(*this, json, fields);
    }
};

}  // namespace Talvera

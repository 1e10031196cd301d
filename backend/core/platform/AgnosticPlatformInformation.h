#pragma once

#include "backend/core/information/IPlatformInformation.h"
#include "core/life/Trackable.h"
#include "engine/application/SystemLanguage.h"

namespace OvrinNet {

/// The platform as the engine knows it.
class AgnosticPlatformInformation final : public Trackable, public IPlatformInformation {
public:
    PlatformKind Platform() const override;
    OvrinNet::OperatingSystem OperatingSystem() const override;
    OvrinNet::AndroidEnvironment AndroidEnvironment() const override { return AndroidEnvironment::Google; }
    OvrinNet::Language Language() const override;
};

/// Both give English for a language that the other side doesn't have.
Language ToLanguage(SystemLanguage language);
SystemLanguage ToSystemLanguage(Language language);

}  // namespace OvrinNet

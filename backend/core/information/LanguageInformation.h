/*
 * Holds the player's language, the device's and a country variation, and settles on one language
 * that the backend supports. The code getters go through GetLanguage, so the lookups behind them
 * aren't asked for an unsupported language. The device's language is read from the platform once,
 * on construction; later changes arrive through UpdateDeviceLanguage.
 */
#pragma once

#include <optional>
#include <string_view>

#include "backend/core/information/IPlatformInformation.h"
#include "core/life/Ref.h"
#include "support/observing/NotifyPropertyChanged.h"

namespace OvrinNet {

/// The language in which the backend is asked to speak.
class LanguageInformation final : public NotifyPropertyChanged {
public:
    explicit LanguageInformation(Ref<IPlatformInformation> platform)
        : _deviceLanguage(platform->Language()) {}

    /// The player's choice, else the device's; English when the backend doesn't have that.
    OvrinNet::Language GetLanguage() const {
        // An unsupported choice leads straight to English, not back to the device: with Zulu
        // chosen on a French device the result is English.
        const auto wanted = _language.value_or(_deviceLanguage.value_or(Language::English));
        return LanguageHelper::IsSupported(wanted) ? wanted : Language::English;
    }
    std::string_view GetISO639_1() const { return LanguageHelper::GetISO639_1(GetLanguage()); }
    std::string_view GetLanguageTag() const {
        return LanguageHelper::GetLanguageTag(GetLanguage(), _variation);
    }
    std::string_view GetLoginCountryCode() const {
        return LanguageHelper::GetLoginCountryCode(GetLanguage(), _variation);
    }

    std::optional<OvrinNet::Language> Language() const noexcept { return _language; }
    std::optional<OvrinNet::Language> DeviceLanguage() const noexcept { return _deviceLanguage; }
    std::optional<CountryLanguageVariation> LanguageVariation() const noexcept { return _variation; }

    // Leaving out the variation clears it. It is set before the language, so that whoever is told
    // of the new language already finds the variation that belongs to it.
    void Set(std::optional<OvrinNet::Language> language,
             std::optional<CountryLanguageVariation> variation = {}) {
        SetProperty(_variation, variation, "LanguageVariation");
        SetProperty(_language, language, "Language");
    }
    void UpdateDeviceLanguage(std::optional<OvrinNet::Language> language) {
        SetProperty(_deviceLanguage, language, "DeviceLanguage");
    }

private:
    std::optional<OvrinNet::Language> _language;
    std::optional<OvrinNet::Language> _deviceLanguage;
    std::optional<CountryLanguageVariation> _variation;
};

}  // namespace OvrinNet

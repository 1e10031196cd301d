#pragma once

#include "backend/core/information/LanguageInformation.h"
#include "core/life/Ref.h"
#include "core/tasks/Task.h"
#include "engine/application/SystemLanguage.h"
#include "game/services/app-core/contexts/IDisposable.h"

namespace Havrel {

class CdnLoader;

/// Chooses the language and loads its three tables: the one that comes with the client, which is enough to
/// log in, and those of the game and of its live events from the content server. The earliest that has a key
/// gives its text.
class LocalizationHelper final : public Trackable, public IDisposable {
public:
    static constexpr SystemLanguage DefaultLanguage = SystemLanguage::English;

    LocalizationHelper(Ref<OvrinNet::LanguageInformation> languages, Ref<CdnLoader> cdn);

    static bool IsSoftLaunchSupportedLanguage(SystemLanguage language) noexcept;
    SystemLanguage CurrentLanguage() const noexcept { return _currentLanguage; }
    bool IsSystemLocalizationLoaded() const noexcept { return _isSystemLocalizationLoaded; }

    /// The device's, if the game speaks it.
    void InitializeLanguage();
    /// For the tables that are loaded from then on. The backend may be left with the language that it has.
    void InitializeLanguage(SystemLanguage language, bool updateLanguageInfo = true);
    /// Falls back on English.
    Task<> InitializeSystemLocalization();
    Task<> InitializePostLogin();

    /// Unloads all tables, which would hide those of the next start.
    void Dispose() override;

private:
    Task<> LoadCdnLocalization(std::string name);

    const Ref<OvrinNet::LanguageInformation> _languages;
    const Ref<CdnLoader> _cdn;
    SystemLanguage _currentLanguage = DefaultLanguage;
    bool _isSystemLocalizationLoaded = false;
};

}  // namespace Havrel

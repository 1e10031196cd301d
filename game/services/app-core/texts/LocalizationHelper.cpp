/*
 * Settles on one language, then fills the `LocalizationManager` with tables in it.
 * `InitializeLanguage` comes first and only sets the language; `InitializeSystemLocalization` then
 * waits for the bundled table, and `InitializePostLogin`, which refuses to run before that has
 * succeeded, fetches two more through the `CdnLoader`. All three table names are built from
 * `_currentLanguage`, which the fallback may change on the way.
 */
#include "game/services/app-core/texts/LocalizationHelper.h"

#include <algorithm>
#include <fmt/format.h>

#include "backend/core/platform/AgnosticPlatformInformation.h"
#include "client-kit/assets/AssetManager.h"
#include "client-kit/localization/LocalizationManager.h"
#include "data/logging/HvLogger.h"
#include "engine/bundles/TextAsset.h"
#include "game/services/app-core/cdn/CdnLoader.h"
#include "game/services/app-core/diagnostics/CrashKeys.h"
#include "runtime-kit/tasks/Delay.h"
#include "support/text/LetterCase.h"

namespace Havrel {
namespace {

// Serves both sources: called directly for the bundled table, and handed to `LoadTextAsync` for
// the downloaded ones. A missing manager throws here, whereas `Dispose` puts up with it.
void Load(std::string_view json) {
    LocalizationManager* const manager = LocalizationManager::GetInstance();
    ThrowIfNull(manager, "localizationManager");
    manager->Load(Localization::Parse(json));
}

}  // namespace

LocalizationHelper::LocalizationHelper(Ref<OvrinNet::LanguageInformation> languages, Ref<CdnLoader> cdn)
    : _languages(std::move(languages)), _cdn(std::move(cdn)) {}

bool LocalizationHelper::IsSoftLaunchSupportedLanguage(SystemLanguage language) noexcept {
    using enum SystemLanguage;
    constexpr SystemLanguage supported[] = {English,  French, German,     Italian,
                                            Japanese, Korean, Portuguese, Spanish};
    return std::ranges::count(supported, language) > 0;
}

// French stays French, while a language outside the list becomes English. The result is also
// written back to `_languages`, since the overload does so by default.
void LocalizationHelper::InitializeLanguage() {
    const SystemLanguage wanted = OvrinNet::ToSystemLanguage(_languages->GetLanguage());
    InitializeLanguage(IsSoftLaunchSupportedLanguage(wanted) ? wanted : DefaultLanguage);
}

void LocalizationHelper::InitializeLanguage(SystemLanguage language, bool updateLanguageInfo) {
    _currentLanguage = language;
    CrashKeys::SetLanguage(language);
    if (updateLanguageInfo) _languages->Set(OvrinNet::ToLanguage(language));
}

Task<> LocalizationHelper::InitializeSystemLocalization() {
    const std::string_view language = ToString(_currentLanguage);
    const auto table =
        AssetManager::GetAsset<TextAsset>("Localization_Havrel_System_" + ToUpper(language), "localization");
    // Looks once per frame, so the game goes on running while the asset loads.
    while (!table->IsDone())
        co_await DelayOneFrame();
    if (const auto text = table->Payload()) {
        Load(text->Text);
        // Set only once `Load` has returned, so a table that throws on the way leaves
        // `InitializePostLogin` locked.
        _isSystemLocalizationLoaded = true;
        co_return;
    }
    // Ends the recursion below: French fails, English is tried, and if that fails too the
    // exception leaves the method.
    if (_currentLanguage == DefaultLanguage)
        throw Exception(fmt::format("Failed to load system localization for {}", language));
    HvLogger::LogHvError(
        fmt::format("Failed to load prefered language {}, trying to load default language ({})", language,
                    ToString(DefaultLanguage)));
    // Changes the field itself, because the retry and later `LoadCdnLocalization` read it.
    // Otherwise the downloaded tables would be in another language than the bundled one.
    _currentLanguage = DefaultLanguage;
    co_await InitializeSystemLocalization();
}

Task<> LocalizationHelper::InitializePostLogin() {
    if (!_isSystemLocalizationLoaded) throw Exception("System localization should be loaded first");
    HvLogger::LogHvInfo(
        fmt::format("Loading URL {} into {}", _cdn->CdnUrl(), TypeName<LocalizationManager>()));
    // One after the other, as the order of loading decides which table answers for a key that is
    // in both.
    co_await LoadCdnLocalization("Global");
    co_await LoadCdnLocalization("LiveOps");
}

Task<> LocalizationHelper::LoadCdnLocalization(std::string name) {
    const std::string path =
        fmt::format("Localization/Localization_Havrel_{}_{}.json", name, ToUpper(ToString(_currentLanguage)));
    // The loader is to learn of a table that doesn't parse: it would hand out the same file at every start.
    if (!co_await _cdn->LoadTextAsync(path, Load))
        throw Exception("Object from Cdn Response invalid as CdnText; URL " + path);
}

void LocalizationHelper::Dispose() {
    if (LocalizationManager* const manager = LocalizationManager::GetInstance()) manager->UnloadAll();
}

}  // namespace Havrel

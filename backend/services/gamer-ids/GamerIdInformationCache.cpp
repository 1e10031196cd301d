/*
 * Loads the player's gamer id data from a file per account when the backend connects, and saves it
 * again whenever a property changes. The pointer _cache doubles as the switch: while it is null,
 * Save does nothing, which keeps loading from triggering a write. The constructor only subscribes;
 * the file is opened on connection.
 */
#include "backend/services/gamer-ids/GamerIdInformationCache.h"

#include <fmt/format.h>

#include "backend/core/configuration/Configuration.h"
#include "backend/core/session/AccountInformation.h"

namespace OvrinNet::WebServices {
namespace {

constexpr std::string_view CacheKeyGamerId = "GamerId";
constexpr std::string_view CacheKeyStatus = "Status";
// An older key for the status, read only if the current one gives nothing and then removed.
constexpr std::string_view CacheKeyStatusLegacy = "GamerIdStatus";
constexpr std::string_view CacheKeyIcon = "GamerIcon";
constexpr std::string_view CacheKeyTries = "GamerIdRemainingTries";

struct WebServicesConfiguration {
    bool GamerIdCache = true;

    FieldTable Fields() { return {{"GamerIdCache", GamerIdCache}}; }
};

std::optional<GamerIdState> ReadStatus(const Preferences& file, std::string_view key) {
    const auto status = file.TryGet<GamerIdState>(key);
    // An absent status compares lower than NotFound and fails the first test; a number beyond
    // Reset, such as 5, fails the second. Both give an empty result.
    return status >= GamerIdState::NotFound && status <= GamerIdState::Reset ? status : std::nullopt;
}

}  // namespace

GamerIdInformationCache::GamerIdInformationCache(Ref<Configuration> configuration,
                                                 Ref<DirectoryManager> directories,
                                                 Ref<Connectivity> connectivity,
                                                 Ref<AccountInformation> account,
                                                 Ref<GamerIdInformation> gamerId)
    : _directories(std::move(directories)), _account(std::move(account)), _gamerId(std::move(gamerId)) {
    // Turned off, the object subscribes to nothing, so _cache stays null and no file is touched.
    if (!configuration->GetObjectOrDefault<WebServicesConfiguration>("WebServices").GamerIdCache) return;
    connectivity->ConnectivityChanged += Bind<&GamerIdInformationCache::OnConnectivityChanged>(this);
    _gamerId->PropertyChanged += {this, [this](const auto&, std::string_view) { Save(); }};
}

void GamerIdInformationCache::OnConnectivityChanged(Backend backend, ConnectivityState state) {
    if (backend != Backend::Tirro1 || state != ConnectivityState::Connected) return;
    // Update below raises PropertyChanged, which calls Save. The null pointer stops it there, and
    // also keeps a new account's data out of the file of the account before.
    _cache.reset();  // what is loaded isn't written back
    // The account id is read now and not in the constructor, so each login gets its own file:
    // account 42 uses "OvrinNet.GamerIdCache.42.json".
    auto file = std::make_unique<Preferences>(
        _directories, fmt::format("OvrinNet.GamerIdCache.{}.json", _account->AccountId()));
    std::optional<GamerIdState> status = ReadStatus(*file, CacheKeyStatus);
    if (!status) status = ReadStatus(*file, CacheKeyStatusLegacy);
    file->Remove(CacheKeyStatusLegacy);
    // Status, icon and tries that the file lacks are passed on as absent and keep their present
    // values; the gamer id has a fallback text and is set in either case.
    _gamerId->Update(file->TryGet<std::string>(CacheKeyGamerId).value_or(""), status,
                     file->TryGet<std::int64_t>(CacheKeyIcon), file->TryGet<std::int16_t>(CacheKeyTries));
    // Comes last, because from here on each change is saved.
    _cache = std::move(file);
}

void GamerIdInformationCache::Save() {
    if (!_cache) return;
    _cache->Set(CacheKeyGamerId, _gamerId->GamerId());
    _cache->SetStructure(CacheKeyStatus, _gamerId->Status());
    _cache->Set(CacheKeyIcon, _gamerId->IconId());
    _cache->Set(CacheKeyTries, _gamerId->RemainingTries());
    _cache->SaveToDisk();
}

}  // namespace OvrinNet::WebServices

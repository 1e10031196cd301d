/*
 * Gathers the ids for analytics from the app's callbacks, an accumulator and the platform, and
 * keeps two further values in storage. Construction loads the stored values, subscribes to
 * platform changes and asks for the platform's ids, which arrive through Take. IdentifiersMap
 * merges the sources anew on each call; Identifiers lists the result, or the COPPA id alone, and
 * FirstOf picks one by precedence.
 */
#include "sdk/analytics/AnalyticsIdentifiers.h"

#include "sdk/common/json/JsonConverter.h"
#include "support/bytes/Base64.h"

namespace Talvera {
namespace {

using Events::IdType;

// Also names the storage, so changing it would leave the stored values behind.
constexpr char Name[] = "Talvera.AnalyticsSdk.AnalyticsIdentifiers";
constexpr Logger IdentifiersLog(Name);
constexpr std::string_view OptimizerUuidKey = "OptimizerUuid";
constexpr std::string_view ConfigFingerprintKey = "ConfigFingerprint";

constexpr IdType ValidDeviceIds[] = {IdType::Nopra, IdType::AppleIdfv, IdType::AndroidId,
                                     IdType::ThirdPartyDeviceIdentifier};
constexpr IdType ValidUserIds[] = {IdType::PlayerId, IdType::TalveraId, IdType::FacebookId,
                                   IdType::ThirdPartyUserIdentifier};
constexpr IdType ValidAdvertisingIds[] = {IdType::AppleIdfa, IdType::GoogleAdvertisingId,
                                          IdType::AmazonAdvertisingId};

// Drops types that don't suit this kind of id and keeps the order of the rest: the device
// precedence {PlayerId, AndroidId} becomes {AndroidId}.
std::vector<IdType> OnlyValid(std::vector<IdType> precedence, std::span<const IdType> valid) {
    std::erase_if(precedence, [&](IdType type) { return std::ranges::count(valid, type) == 0; });
    return precedence;
}

// Whatever isn't AppleIdfv becomes AndroidId, so a further device type would need its own case.
IdType TypeOf(DeviceIdType type) {
    return type == DeviceIdType::AppleIdfv ? IdType::AppleIdfv : IdType::AndroidId;
}

IdType TypeOf(AdvertisingIdType type) {
    if (type == AdvertisingIdType::AppleIdfa) return IdType::AppleIdfa;
    return type == AdvertisingIdType::GoogleAdvertisingId ? IdType::GoogleAdvertisingId
                                                          : IdType::AmazonAdvertisingId;
}

}  // namespace

AnalyticsIdentifiers::AnalyticsIdentifiers(const HostCallbacks& callbacks, const AnalyticsSettings& settings,
                                           PlatformIdentifiersFactory& platform,
                                           const StorageDictionaryFactory& storage, IExecutor& executor)
    : _callbacks(callbacks),
      _platform(platform),
      _storage(storage.Create(Name)),
      _accumulator(executor),
      _deviceIds(OnlyValid(settings.DeviceIdPrecedence, ValidDeviceIds)),
      _userIds(OnlyValid(settings.UserIdPrecedence, ValidUserIds)),
      _advertisingIds(OnlyValid(settings.AdvertisingIdPrecedence, ValidAdvertisingIds)),
      _isAppInitialized(settings.LegacyAppInit) {
    LoadStored();
    // Subscribed before the first request, so a change announced while that is under way leads to
    // another request.
    platform.IdentifiersChanged += Bind<&AnalyticsIdentifiers::Refresh>(this);
    Refresh();
}

std::vector<Events::Identifier> AnalyticsIdentifiers::Identifiers() {
    // With a COPPA id set, the other sources aren't even asked, so the list holds no user or
    // advertising id.
    if (_coppaId) return {*_coppaId};
    std::vector<Events::Identifier> all;
    for (auto& [type, value] : IdentifiersMap())
        all.push_back({type, std::move(*value)});
    return all;
}

void AnalyticsIdentifiers::SetCoppa(const std::optional<std::string>& coppaId) {
    _coppaId = coppaId ? MaybeId({IdType::CoppaRestrictedDeviceId, *coppaId}) : std::nullopt;
}

void AnalyticsIdentifiers::SetOptimizationEvaluationUuid(std::optional<Events::UUID> id) {
    _optimizerUuid = id;
    // Stored as Base64 text of the bytes, which LoadStored turns back; without an id the entry is
    // removed.
    if (id) return _storage.AddObject(OptimizerUuidKey, ToBase64(id->Bytes));
    _storage.Remove(OptimizerUuidKey);
}

void AnalyticsIdentifiers::SetConfigFingerprint(std::optional<std::string> fingerprint) {
    _configFingerprint = std::move(fingerprint);
    _storage.AddObject(ConfigFingerprintKey, ToJsonValue(_configFingerprint));
}

void AnalyticsIdentifiers::LoadStored() {
    const auto load = [&](std::string_view key, const auto& take) {
        // Each key has its own try, so a value that can't be read is logged and the other one
        // still loads.
        try {
            if (const LooseValue stored = _storage.GetObject(key); !stored.IsNull())
                take(FromJsonValue<std::string>(stored));
        } catch (const std::exception& failure) {
            IdentifiersLog.Warn("Ignoring the stored {0}: {1}", key, failure.what());
        }
    };
    load(OptimizerUuidKey,
         [&](const std::string& text) { _optimizerUuid = Events::UUID::Create(FromBase64(text)); });
    load(ConfigFingerprintKey, [&](const std::string& text) { _configFingerprint = text; });
}

void AnalyticsIdentifiers::Refresh() {
    _platform.GetPlatformIdentifiers().Then(
        Handler<PlatformIdentifiers>(Bind<&AnalyticsIdentifiers::Take>(this)));
}

void AnalyticsIdentifiers::Take(const PlatformIdentifiers& ids) {
    // An id that isn't known leaves the earlier one as it was.
    if (ids.AdvertisingId.IsKnown())
        _platformAdvertisingId = {TypeOf(ids.AdvertisingId.Type), ids.AdvertisingId.Id};
    if (ids.DeviceId.IsKnown()) _platformDeviceId = {TypeOf(ids.DeviceId.Type), ids.DeviceId.Id};
}

IdentifierValues AnalyticsIdentifiers::IdentifiersMap() {
    IdentifierValues all = _isAppInitialized ? _callbacks->Identifiers() : IdentifierValues();
    // The order of the sources matters: an AndroidId from the callbacks gives way to the
    // accumulator's, and that to the platform's below.
    for (auto& [type, value] : _accumulator.AccumulateAvailable())
        all.Set(type, std::move(value));
    // Entries without a value must go, because Identifiers and FirstOf dereference the values
    // unchecked.
    all.RemoveWhere([](const auto& entry) {
        if (!entry.second)
            IdentifiersLog.Warn("IAnalyticsCallbacks.Identifiers: {0} has a null value!",
                                EnumName(entry.first));
        return !entry.second;
    });
    for (const MaybeId* id : {&_platformAdvertisingId, &_platformDeviceId}) {
        if (*id) all.Set((*id)->Type, (*id)->Value);
    }
    return all;
}

AnalyticsIdentifiers::MaybeId AnalyticsIdentifiers::FirstOf(const Precedence& precedence) {
    IdentifierValues all = IdentifiersMap();
    // The precedence decides, not the order in the map: with {PlayerId, FacebookId} and no
    // PlayerId known, the FacebookId is given. The map is this call's own, so its value can be
    // moved out.
    for (const IdType type : precedence) {
        if (auto* value = all.Find(type)) return Events::Identifier{type, std::move(**value)};
    }
    return std::nullopt;
}

}  // namespace Talvera

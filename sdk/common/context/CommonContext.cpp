#include "sdk/common/context/CommonContext.h"

#include "sdk/common/json/JsonConverter.h"

namespace Talvera {
namespace {

using Key = CommonContextKey;

void Put(LooseMap& map, Key key, LooseValue value) {
    if (!value.IsNull()) map.Set(Externalize(key), std::move(value));
}

std::string StoreOf(AnalyticsMarket market) {
    if (market == AnalyticsMarket::Google) return "android";
    return market == AnalyticsMarket::Apple ? "ios" : ToLower(EnumName(market));
}

LooseMap FixedFacts(const CommonSettings& settings, const DeviceId& deviceId) {
    LooseMap facts;
    Put(facts, Key::Locale, settings.ApplicationLocale().Name());
    Put(facts, Key::Timezone, std::int64_t{settings.TimezoneOffset / std::chrono::seconds(1)});
    Put(facts, Key::AppVersion, ToJsonValue(settings.ApplicationVersion));
    Put(facts, Key::Platform, ToJsonValue(settings.DeviceFamily));
    Put(facts, Key::DeviceModel, ToJsonValue(settings.DeviceModel));
    Put(facts, Key::OsVersion, ToJsonValue(settings.OsVersion));
    Put(facts, Key::AnalyticsGameName, ToJsonValue(settings.AnalyticsGameName));
    if (const auto market = settings.AnalyticsMarket()) {
        Put(facts, Key::AnalyticsMarket, EnumName(*market));
        Put(facts, Key::Store, StoreOf(*market));
    }
    if (settings.FacebookId) Put(facts, Key::SocialId, "fb" + *settings.FacebookId);
    if (deviceId.IsKnown()) Put(facts, Key::DeviceId, deviceId.Id);
    return facts;
}

CommonContext::Accumulator::Errors ValidateContext(const LooseMap& context) {
    CommonContext::Accumulator::Errors errors;
    for (int number = 0; number <= static_cast<int>(Key::PlayerId); ++number) {
        const auto key = static_cast<Key>(number);
        const LooseValue* value = context.Find(Externalize(key));
        if (IsRequired(key) && (!value || value->IsNull()))
            errors.push_back(
                {Externalize(key), std::nullopt, "Missing required context key", LogLevel::Error});
    }
    return errors;
}

}  // namespace

std::string Externalize(CommonContextKey key) { return ToLowerFirstChar(EnumName(key)); }

bool IsRequired(CommonContextKey key) {
    return key != Key::SocialId && key != Key::AnalyticsGameName && key != Key::AnalyticsMarket &&
           key != Key::PlayerId;
}

CommonContext::CommonContext(const CommonSettings& settings, const DeviceId& deviceId, IExecutor& executor)
    : _accumulator(executor, DictionaryAccumulatorValidationLogger{"CommonContext"}) {
    _accumulator.AddDictionaryValidator(ValidateContext);
    AddProvider([facts = FixedFacts(settings, deviceId)] { return facts; });
}

void CommonContext::SetProvider(CommonContextKey key, std::function<LooseValue()> provider) {
    if (const ProviderId* former = _providerOfKey.Find(key)) _accumulator.RemoveProvider(*former);
    _providerOfKey.Set(key, AddProvider([key, provider = std::move(provider)] {
                           LooseMap part;
                           Put(part, key, provider());
                           return part;
                       }));
}

void CommonContext::AddSocialIdProvider(std::function<std::optional<std::string>()> provider) {
    SetProvider(Key::SocialId, [provider = std::move(provider)] { return ToJsonValue(provider()); });
}

void CommonContext::AddCurrentLevelProvider(std::function<std::optional<int>()> provider) {
    SetProvider(Key::CurrentLevel, [provider = std::move(provider)] { return ToJsonValue(provider()); });
}

}  // namespace Talvera

#pragma once

#include "sdk/common/context/DictionaryAccumulatorError.h"
#include "sdk/futures/FutureCollector.h"
#include "support/collections/OrderedDictionary.h"

namespace Talvera {

/// Names a provider, to take it off again.
enum class ProviderId : int {};

/// Makes one map of the parts that providers give, at once or later. Who has nothing to give, gives an empty
/// one. Of two values for a key the later counts.
template <class Key, class Value>
class DictionaryAccumulator final : public Trackable {
public:
    using Map = OrderedDictionary<Key, Value>;
    using Pair = std::pair<Key, Value>;
    using Provider = std::function<Map()>;
    using PairProvider = std::function<std::optional<Pair>()>;
    using FutureProvider = std::function<Future<Map>()>;
    using Errors = std::vector<DictionaryAccumulatorError<Key, Value>>;
    using ErrorHandler = std::function<void(std::span<const typename Errors::value_type>)>;
    /// Says what is wrong with the pair, if anything. It stays in the map all the same.
    using KeyValidator = std::function<std::optional<std::string>(const Key&, const Value&)>;

    explicit DictionaryAccumulator(IExecutor& executor, ErrorHandler errorHandler = {})
        : _executor(executor), _errorHandler(std::move(errorHandler)) {}

    ProviderId AddProvider(Provider provider) { return Add(_providers, std::move(provider)); }
    ProviderId AddProvider(PairProvider provider) {
        return AddProvider(Provider([provider = std::move(provider)] {
            const std::optional<Pair> pair = provider();
            return pair ? Map{*pair} : Map();
        }));
    }
    ProviderId AddProvider(FutureProvider provider) { return Add(_futureProviders, std::move(provider)); }
    void RemoveProvider(ProviderId id) { _providers.Remove(id) || _futureProviders.Remove(id); }

    /// An empty one takes off that of the key.
    void AddKeyValidator(const Key& key, KeyValidator validator) {
        _keyValidators.Remove(key);
        if (validator) _keyValidators.Add(key, std::move(validator));
    }
    void AddDictionaryValidator(std::function<Errors(const Map&)> validator) {
        _dictionaryValidators.push_back(std::move(validator));
    }

    /// Without `recompute`, the future of the last call, whatever has become of it.
    Future<Map> AccumulateFuture(bool recompute = true) {
        if (!recompute && _lastDictionary) return *_lastDictionary;
        FutureCollector<Map> collector(_executor);
        for (const auto& [id, provider] : _futureProviders)
            collector.Add(provider());
        for (const auto& [id, provider] : _providers)
            collector.Add(_executor.CompletedFuture(provider()));
        return *(_lastDictionary =
                     collector.Build().Then([self = Ref(this)](const FutureCollectorValue<Map>& parts) {
                         return self->Merge(parts.Completed);
                     }));
    }

    /// Blocks: never on a thread that a provider needs.
    Map Accumulate(bool recompute = true) { return AccumulateFuture(recompute).Get(30'000); }

    /// Doesn't wait: a provider that hasn't answered yet is left out.
    Map AccumulateAvailable() {
        std::vector<Map> parts;
        for (const auto& [id, provider] : _futureProviders) {
            if (const Future<Map> part = provider(); part.IsDone()) parts.push_back(part.Get(0));
        }
        for (const auto& [id, provider] : _providers)
            parts.push_back(provider());
        return Merge(parts);
    }

    /// Of the last merge.
    const Errors& ValidationErrors() const noexcept { return _validationErrors; }

private:
    static constexpr Logger Log{"Talvera.CommonSdk.Collections.DictionaryAccumulator"};

    template <class Function>
    ProviderId Add(OrderedDictionary<ProviderId, Function>& providers, Function provider) {
        const ProviderId id{++_lastId};
        providers.Add(id, std::move(provider));
        return id;
    }

    Map Merge(const std::vector<Map>& parts) {
        Map merged;
        Errors errors;
        for (const Map& part : parts) {
            for (const auto& [key, value] : part) {
                if (merged.Contains(key))
                    Log.Error("Multiple DictionaryAccumulatorProviders returned key `{0}`!", EntryText(key));
                Validate(key, value, errors);
                merged.Set(key, value);
            }
        }
        Validate(merged, errors);
        _validationErrors = std::move(errors);
        if (_errorHandler) _errorHandler(_validationErrors);
        return merged;
    }

    void Validate(const Key& key, const Value& value, Errors& errors) const {
        const KeyValidator* validator = _keyValidators.Find(key);
        if (!validator) return;
        try {
            if (auto error = (*validator)(key, value)) errors.push_back({key, value, std::move(*error)});
        } catch (const std::exception& failure) {
            Log.Error(std::current_exception(), "Validation failed for key '{0}', value '{1}': {2}",
                      EntryText(key), EntryText(value), failure.what());
        }
    }

    void Validate(const Map& merged, Errors& errors) const {
        for (const auto& validator : _dictionaryValidators) {
            try {
                std::ranges::move(validator(merged), std::back_inserter(errors));
            } catch (const std::exception& failure) {
                Log.Error(std::current_exception(), "Validation failed: {0}", failure.what());
            }
        }
    }

    IExecutor& _executor;
    const ErrorHandler _errorHandler;
    OrderedDictionary<ProviderId, FutureProvider> _futureProviders;
    OrderedDictionary<ProviderId, Provider> _providers;
    OrderedDictionary<Key, KeyValidator> _keyValidators;
    std::vector<std::function<Errors(const Map&)>> _dictionaryValidators;
    std::optional<Future<Map>> _lastDictionary;
    Errors _validationErrors;
    int _lastId = 0;
};

}  // namespace Talvera

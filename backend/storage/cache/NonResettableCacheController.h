#pragma once

#include "backend/storage/cache/CacheLibrary.h"

namespace OvrinNet {

/// Keeps one small record, of a type that declares how it is cached, across updates of the game.
template <class T>
class NonResettableCacheController {
public:
    explicit NonResettableCacheController(Ref<CacheLibrary> library) : _library(std::move(library)) {
        CacheHandler handler = Key().DeclaredHandler.value();
        handler.SurvivesGameUpdates = true;
        _library->Register(Key(), std::move(handler));
    }

    /// A new record when none is stored.
    T GetCache() const {
        const CacheEntry* entry = _library->GetEntry(Key());
        return entry ? FromJsonValue<T>(entry->Object) : T();
    }
    void SaveToDisk(const T& record) { _library->SaveEntry(Key(), {ToJsonValue(record)}); }
    void Purge() { _library->ClearEntry(Key()); }

private:
    static const CacheKey& Key() { return TypeCacheKey<T>(); }

    const Ref<CacheLibrary> _library;
};

}  // namespace OvrinNet

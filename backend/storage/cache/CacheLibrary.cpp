/*
 * Holds entries in a map by key name and mirrors those kept on disk through the strategy. GetEntry
 * looks in memory first, then on disk, and checks stamp and age before it hands anything out.
 * SaveEntry stamps an entry, puts it in memory and only then writes the file, so a failed write
 * costs nothing but the file. The handler of a key decides its scope, location and lifetime.
 */
#include "backend/storage/cache/CacheLibrary.h"

#include "backend/core/information/BuildInformation.h"
#include "backend/core/time/BackendClock.h"

namespace OvrinNet {
namespace {

std::optional<CacheLocation> LocationOf(Scope scope, bool isPermanent) {
    switch (scope) {
        case Scope::User:
            return isPermanent ? CacheLocation::UserPermanent : CacheLocation::UserTemporary;
        case Scope::Device:
            return isPermanent ? CacheLocation::DevicePermanent : CacheLocation::DeviceTemporary;
        case Scope::None:
            break;
    }
    return std::nullopt;
}

std::optional<CacheLocation> LocationOf(const CacheHandler& handler) {
    return LocationOf(handler.Behavior.Scope, handler.Behavior.IsPermanent());
}

// With several bits in `bit`, all of them have to be set.
bool Has(CachePurge options, CachePurge bit) { return (options | bit) == options; }

// With neither scope bit or with both, user == device holds and everything is covered, entries of
// Scope::None included. With UserScope alone only Scope::User is.
bool Covers(CachePurge options, Scope scope) {
    const bool user = Has(options, CachePurge::UserScope);
    const bool device = Has(options, CachePurge::DeviceScope);
    return user == device || scope == (user ? Scope::User : Scope::Device);
}

}  // namespace

CacheLibrary::CacheLibrary(Ref<BuildInformation> build, Ref<ICacheStrategy> strategy, Ref<BackendClock> clock)
    : _gameVersion(build->CompositeVersion), _strategy(std::move(strategy)), _clock(std::move(clock)) {
    _strategy->LocationChanged += Bind<&CacheLibrary::OnLocationChanged>(this);
}

void CacheLibrary::Register(const CacheKey& key, CacheHandler handler) {
    _handlers.insert_or_assign(key.Name, std::move(handler));
}

void CacheLibrary::Unregister(const CacheKey& key) { _handlers.erase(key.Name); }

// The result points into _handlers or into the key itself, so it must not outlive a change of
// registration or a temporary key.
const CacheHandler* CacheLibrary::GetHandler(const CacheKey& key) const {
    if (const auto registered = _handlers.find(key.Name); registered != _handlers.end())
        return &registered->second;
    return key.DeclaredHandler ? &*key.DeclaredHandler : nullptr;
}

CacheEntry* CacheLibrary::GetEntry(const CacheKey& key) {
    const CacheHandler& handler = RequireHandler(key);
    auto held = _entries.find(key.Name);
    if (held == _entries.end()) {
        std::optional<CacheEntry> loaded = LoadFromDisk(key, handler);
        if (!loaded) return nullptr;
        held = _entries.emplace(key.Name, Held{std::move(*loaded), handler.Behavior.Scope}).first;
    }
    CacheEntry& entry = held->second.Entry;
    // Entries held in memory are checked on each call too, since the data version can change and
    // time passes while they are held.
    if (handler.IsValid(entry.Metadata, _gameVersion) && !HasExpired(entry.Timestamp, handler)) return &entry;
    ClearEntry(key);
    return nullptr;
}

void CacheLibrary::SaveEntry(const CacheKey& key, CacheEntry entry) {
    const CacheHandler& handler = RequireHandler(key);
    entry.Metadata = handler.Metadata(_gameVersion);
    entry.Timestamp = _clock->UtcNow();
    // An earlier cycle time is kept, so that frequent saving doesn't put off the next cycle.
    if (!entry.LastCycleTimestamp) entry.LastCycleTimestamp = entry.Timestamp;
    const Held& held =
        _entries.insert_or_assign(key.Name, Held{std::move(entry), handler.Behavior.Scope}).first->second;

    // Session (1) lacks the Disk bit and stays in memory; DiskPermanent (6) has both bits and goes
    // to a permanent location. Scope::None has no location at all.
    const std::optional<CacheLocation> location = LocationOf(handler);
    if (!location || !handler.Behavior.IsOnDisk()) return;
    // What the entry held before it was emptied mustn't come back with the next start.
    if (held.Entry.Object.IsNull()) return _strategy->Remove(*location, key);
    try {
        _strategy->Save(*location, key, held.Entry);
    } catch (const std::exception&) {
        // It still answers from memory.
    }
}

void CacheLibrary::ClearEntry(const CacheKey& key) {
    const CacheHandler& handler = RequireHandler(key);
    _entries.erase(key.Name);
    if (const auto location = LocationOf(handler)) _strategy->Remove(*location, key);
}

// Everything names no scope and so takes both. Erasing from memory ends the life of the pointers
// that GetEntry gave out for those entries.
void CacheLibrary::Purge(CachePurge options) {
    if (Has(options, CachePurge::Memory))
        std::erase_if(_entries, [&](const auto& held) { return Covers(options, held.second.Scope); });
    if (!Has(options, CachePurge::Disk)) return;
    for (const Scope scope : {Scope::User, Scope::Device}) {
        if (!Covers(options, scope)) continue;
        _strategy->Clear(*LocationOf(scope, false));
        if (Has(options, CachePurge::Permanent)) _strategy->Clear(*LocationOf(scope, true));
    }
}

const CacheHandler& CacheLibrary::RequireHandler(const CacheKey& key) const {
    if (const CacheHandler* handler = GetHandler(key)) return *handler;
    throw InvalidOperationException(
        "No cache handler is associated with the given key and the entry was not decorated with "
        "[Cacheable].");
}

std::optional<CacheEntry> CacheLibrary::LoadFromDisk(const CacheKey& key, const CacheHandler& handler) {
    const std::optional<CacheLocation> location = LocationOf(handler);
    if (!location) return std::nullopt;
    const std::optional<DateTime> written = _strategy->TryGetWriteTime(*location, key);
    if (!written) return std::nullopt;
    // The file's write time settles the age before anything is read or decrypted.
    if (!HasExpired(*written, handler)) {
        try {
            std::optional<CacheEntry> entry = _strategy->Load(
                *location, key,
                [&](const CacheMetadata& stamp) { return handler.IsValid(stamp, _gameVersion); });
            // The lifetime starts again at the load: with a Time of 60 minutes, an entry written
            // at 12:00 and loaded at 12:50 is held until 13:50.
            if (entry) entry->LastCycleTimestamp = entry->Timestamp = _clock->UtcNow();
            // A stamp that isn't trusted gives none here and leaves the file in place; expired and
            // unreadable files go on to the removal below.
            return entry;
        } catch (const std::exception&) {
            // Damaged or foreign: it goes like one that has expired.
        }
    }
    _strategy->Remove(*location, key);
    return std::nullopt;
}

bool CacheLibrary::HasExpired(DateTime since, const CacheHandler& handler) const {
    return handler.Behavior.Time > TimeSpan::zero() && _clock->UtcNow() - since > handler.Behavior.Time;
}

// Only memory is emptied: the files belong to the account whose folder they are in.
void CacheLibrary::OnLocationChanged() { Purge(CachePurge::Memory | CachePurge::UserScope); }

}  // namespace OvrinNet

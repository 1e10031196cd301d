/*
 * Keeps a stopwatch per id in one profile for the whole process, and takes its lock in each public
 * call, so that several threads can time their pieces. An id is added first, then started or
 * restarted, then logged, and PrintResults turns the pieces into report lines. Start times come
 * from the bootstrapper, which has to be set before the first start.
 */
#include "runtime-kit/boot/BootstrapProfiler.h"

#include <fmt/format.h>
#include <map>
#include <mutex>
#include <optional>

#include "runtime-kit/boot/Bootstrapper.h"

namespace Brannoc {

namespace {

struct Piece {
    Stopwatch Watch;
    std::optional<std::int64_t> StartTime;
    std::optional<std::int64_t> ElapsedTime;
};

struct Profile {
    std::mutex Lock;
    Ref<Bootstrapper> Run;
    std::map<std::string, Piece> Pieces;

    // The caller holds the lock for as long as it uses the reference. An id that wasn't added, or
    // was cleared, throws.
    Piece& Find(const std::string& id) {
        const auto found = Pieces.find(id);
        if (found == Pieces.end()) throw KeyNotFoundException("Stopwatch " + id + " was not found.");
        return found->second;
    }
};

Profile& Current() {
    // Never destroyed, so a thread that still measures while the process shuts down finds a valid
    // lock.
    static auto* const profile = new Profile;
    return *profile;
}

}  // namespace

void BootstrapProfiler::SetBootstrapper(Ref<Bootstrapper> bootstrapper) {
    const std::lock_guard lock(Current().Lock);
    Current().Run = std::move(bootstrapper);
}

void BootstrapProfiler::AddBootstrapStep(const std::string& id) {
    const std::lock_guard lock(Current().Lock);
    Current().Pieces.try_emplace(id);
}

void BootstrapProfiler::StartBootstrapStep(const std::string& id) {
    const std::lock_guard lock(Current().Lock);
    Piece& piece = Current().Find(id);
    piece.Watch.Start();
    piece.StartTime = Current().Run->ElapsedMs();
}

void BootstrapProfiler::RestartBootstrapStep(const std::string& id, bool resetStartTime) {
    const std::lock_guard lock(Current().Lock);
    Piece& piece = Current().Find(id);
    if (resetStartTime || !piece.StartTime) piece.StartTime = Current().Run->ElapsedMs();
    piece.Watch.Restart();
}

void BootstrapProfiler::LogBootstrapStepTime(const std::string& id, bool append) {
    const std::lock_guard lock(Current().Lock);
    Piece& piece = Current().Find(id);
    // With append, 30 ms logged, a restart and 20 ms more give 50. Without the restart the watch
    // would still hold the first 30, and they would count twice.
    const std::int64_t before = append ? piece.ElapsedTime.value_or(0) : 0;
    piece.ElapsedTime = before + piece.Watch.ElapsedMilliseconds();
}

std::string BootstrapProfiler::PrintResults() {
    const std::lock_guard lock(Current().Lock);
    std::string results;
    for (const auto& [id, piece] : Current().Pieces) {
        if (!piece.StartTime || !piece.ElapsedTime) continue;
        // The end is the start plus the logged time, 100 and 50 giving 150, so gaps between
        // appended parts are left out.
        results += fmt::format("{}, SubStep, {}, {}, {}\n", id, *piece.StartTime,
                               *piece.StartTime + *piece.ElapsedTime, *piece.ElapsedTime);
    }
    return results;
}

void BootstrapProfiler::Clear() {
    const std::lock_guard lock(Current().Lock);
    Current().Pieces.clear();
}

}  // namespace Brannoc

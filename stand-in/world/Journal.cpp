/*
 * Records requests and problems under one lock and gives out copies, so a reader's list stays as
 * it is while the servers go on writing. When nothing is kept, requests are passed over and
 * problems go to stderr.
 */
#include "stand-in/world/Journal.h"

#include <fmt/format.h>

namespace StandIn {

std::vector<Journal::Entry> Journal::Requests(std::string_view name) const {
    const std::lock_guard lock(_lock);
    std::vector<Entry> found;
    for (const Entry& entry : _requests)
        if (name.empty() || entry.Name == name) found.push_back(entry);
    return found;
}

std::vector<std::string> Journal::Names() const {
    const std::lock_guard lock(_lock);
    std::vector<std::string> names;
    for (const Entry& entry : _requests)
        names.push_back(entry.Name);
    return names;
}

std::vector<std::string> Journal::Problems() const {
    const std::lock_guard lock(_lock);
    // The copy is complete before the lock is let go, as the result is built before the locals are
    // destroyed.
    return _problems;
}

void Journal::Clear() {
    const std::lock_guard lock(_lock);
    _requests.clear();
    _problems.clear();
}

void Journal::Note(std::string_view name, std::int64_t accountId, const LooseMap& parameters) {
    const std::lock_guard lock(_lock);
    if (_isKept) _requests.push_back({std::string(name), accountId, parameters});
}

void Journal::NoteProblem(std::string problem) {
    const std::lock_guard lock(_lock);
    // Printed under the lock as well, so problems from several threads come out one after another.
    if (!_isKept) return fmt::print(stderr, "stand-in: {}\n", problem);
    _problems.push_back(std::move(problem));
}

}  // namespace StandIn

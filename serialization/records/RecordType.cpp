/*
 * Finds fields by key or id, creates records, and works out on first use what can't be known at
 * compile time. `FindFacts` makes a prototype record and derives from it which fields are needed
 * and which are certain. `GetFacts` calls it while `_facts` is null, so several threads may do the
 * work at once, but only one result is kept.
 */
#include "serialization/records/RecordType.h"

#include <algorithm>
#include <fmt/format.h>

#include "core/errors/Errors.h"

namespace Ovrin {

const RecordField* RecordType::FindField(std::string_view key) const noexcept {
    const auto found = std::ranges::find(_fields, key, &RecordField::Key);
    return found != _fields.end() ? &*found : nullptr;
}

const RecordField* RecordType::FindField(std::uint16_t id) const noexcept {
    const auto found = std::ranges::find(_fields, id, &RecordField::Id);
    return found != _fields.end() ? &*found : nullptr;
}

std::shared_ptr<Record> RecordType::Create() const {
    // A class that exists once hands out its prototype, so everybody gets the same record.
    return _traits.ExistsOnce ? GetFacts().Prototype : _factory.MakeShared();
}

const RecordType::Facts& RecordType::FindFacts() const {
    auto* found = new Facts{_factory.MakeShared(), {}, {}};
    for (std::size_t i = 0; i < _fields.size(); ++i) {
        const RecordField& field = _fields[i];
        if (field.Presence != Presence::Required || field.Type->IsContainer()) continue;
        found->NeededFields.set(i);
        // A required pointer is null in the prototype, so it is needed but not certain, and
        // writing has to look at it each time.
        if (!field.Type->IsAbsent(field.In(*found->Prototype))) found->CertainFields.set(i);
    }

    const Facts* facts = nullptr;
    // The facts are complete before this publishes them. On failure the call puts the winner's
    // pointer into `facts`, so all threads end up with the same prototype.
    if (_facts.compare_exchange_strong(facts, found, std::memory_order_acq_rel)) return *found;
    delete found;  // another thread was faster
    return *facts;
}

const RecordField& RecordType::GetField(std::string_view key) const {
    if (const RecordField* field = FindField(key)) return *field;
    throw KeyNotFoundException(
        fmt::format("Cannot get field descriptor for key \"{}\" on type \"{}\".", key, FullName));
}

const RecordField& RecordType::GetField(std::uint16_t id) const {
    if (const RecordField* field = FindField(id)) return *field;
    throw KeyNotFoundException(
        fmt::format("Cannot get field descriptor for ID {} on type \"{}\".", id, FullName));
}

}  // namespace Ovrin

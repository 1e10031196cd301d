#include "serialization/records/RecordType.h"

#include <algorithm>

namespace Ovrin {
namespace {

/// Documents mostly hold the fields in their order, with some left out: the next one is never far.
template <class Name>
const RecordField* Find(std::span<const RecordField> fields, Name RecordField::*name, Name wanted,
                        const RecordField* expected) noexcept {
    const RecordField* const first = fields.data();
    const RecordField* const end = first + fields.size();
    const RecordField* const start = expected ? expected : first;
    const auto isWanted = [&](const RecordField& field) { return field.*name == wanted; };
    if (const auto* found = std::find_if(start, end, isWanted); found != end) return found;
    const auto* found = std::find_if(first, start, isWanted);
    return found != start ? found : nullptr;
}

}  // namespace

const RecordField* RecordType::FindField(std::string_view key, const RecordField* expected) const noexcept {
    return Find(_fields, &RecordField::Key, key, expected);
}

const RecordField* RecordType::FindField(std::uint16_t id, const RecordField* expected) const noexcept {
    return Find(_fields, &RecordField::Id, id, expected);
}

std::shared_ptr<Record> RecordType::Create() const {
    return _traits.ExistsOnce ? GetFacts().Prototype : std::shared_ptr<Record>(_create());
}

const RecordType::Facts& RecordType::FindFacts() const {
    auto* found = new Facts{std::shared_ptr<Record>(_create()), {}};
    for (std::size_t i = 0; i < _fields.size(); ++i)
        if (_fields[i].Presence == Presence::Required && !_fields[i].Type->IsContainer())
            found->NeededFields.Add(i);

    const Facts* facts = nullptr;
    if (_facts.compare_exchange_strong(facts, found, std::memory_order_acq_rel)) return *found;
    delete found;  // another thread was faster
    return *facts;
}

}  // namespace Ovrin

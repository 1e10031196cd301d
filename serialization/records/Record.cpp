/*
 * Compares, hashes and checks records of any class by walking the fields that their `RecordType`
 * lists. Each field finds its member by offset and leaves the work to its value type. Equality and
 * hash go over the same fields and treat identity classes alike, so a change to one has to be
 * matched in the other.
 */
#include "serialization/records/Record.h"

#include <string>

#include "core/errors/Errors.h"
#include "serialization/equality/HashCode.h"
#include "serialization/records/RecordType.h"

namespace Ovrin {
namespace {

/// Parameters are called as their members are, but start with a small letter.
std::string ParameterOf(const RecordField& field) {
    std::string name(field.Member);
    // Setting this bit makes an ASCII capital small: 'O' is 0x4F and becomes 'o', 0x6F.
    name[0] = static_cast<char>(name[0] | 0x20);
    return name;
}

}  // namespace

bool operator==(const Record& left, const Record& right) {
    if (&left == &right) return true;
    const RecordType& type = left.GetRecordType();
    // The classes have to match before any field is touched, since the offsets hold for one class
    // only. Two distinct records that compare by identity end here too.
    if (&type != &right.GetRecordType() || type.Traits().Equality == RecordEquality::ByIdentity) return false;
    for (const RecordField& field : type.Fields())
        if (!field.Type->Equals(field.In(left), field.In(right))) return false;
    return true;
}

std::int32_t Record::GetHashCode() const {
    const RecordType& type = GetRecordType();
    if (type.Traits().Equality == RecordEquality::ByIdentity) {
        return static_cast<std::int32_t>(std::hash<const Record*>()(this));
    }
    std::int32_t hash = type.Fields().empty() ? 0 : HashCode::Seed;
    for (const RecordField& field : type.Fields())
        hash = HashCode::Combine(hash, field.Type->GetHashCode(field.In(*this)));
    return hash;
}

void CheckRecord(const Record& record) {
    for (const RecordField& field : record.GetRecordType().Fields()) {
        const void* member = field.In(record);
        if (field.Presence != Presence::Optional && field.Type->IsAbsent(member)) {
            throw ArgumentNullException(ParameterOf(field));
        }
        // Optional members come here even when they are empty, so their checks have to accept
        // that, as `NotBlankIfPresent` does.
        if (field.Check.IsThere && !field.Check.Accepts(member)) {
            throw ArgumentOutOfRangeException(ParameterOf(field));
        }
    }
}

}  // namespace Ovrin

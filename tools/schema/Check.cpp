/*
 * Checks a model that has been read and adds a message to the shared error list for what doesn't
 * make sense in it. Checker first looks at the bases of the records and goes on to numbers,
 * fields, enumerations and commands only if the list is still empty. Taken finds duplicates: a new
 * one is made for each scope in which names or numbers must differ, and it reports into the same
 * list. The checks don't change the model; their whole result is the list. Under the Avro dialect
 * a further check follows if nothing has been reported.
 */
#include "tools/schema/Check.h"

#include <algorithm>
#include <fmt/format.h>
#include <map>
#include <set>
#include <tuple>

#include "tools/schema/Line.h"
#include "tools/schema/Types.h"
#include "tools/schema/avro/Check.h"

namespace Schema {
namespace {

/// Remembers where each name or number of one kind stands.
template <class Key>
class Taken {
public:
    Taken(std::string what, Errors& errors) : _what(std::move(what)), _errors(errors) {}

    void Add(const Key& key, const Place& at) {
        // emplace leaves a known key alone, so the first place stays on record. If a key comes
        // three times, the second and the third are both reported against the first.
        const auto [known, isNew] = _places.emplace(key, at);
        if (isNew) return;
        _errors.Add(at, fmt::format("{} {} is already taken in {}:{}", _what, key, known->second.File,
                                    known->second.Line));
    }

private:
    std::string _what;
    std::map<Key, Place> _places;
    Errors& _errors;
};

class Checker {
public:
    Checker(const Model& model, Errors& errors) : _model(model), _errors(errors) {}

    // The list has to be empty on entry. Anything already in it, not just a mistake in the bases,
    // ends the run after the first loop.
    void Run() {
        for (const File& file : _model.Files()) {
            for (const Record& record : file.Records)
                CheckBases(record);
        }
        // Whatever follows walks up the bases, which has no end if they go round.
        if (!_errors.All().empty()) return;
        CheckTypeIds();
        for (const File& file : _model.Files()) {
            for (const Record& record : file.Records)
                CheckRecord(record);
            for (const Enumeration& enumeration : file.Enumerations)
                CheckMembers(enumeration);
        }
        CheckCommands();
    }

private:
    void CheckBases(const Record& record) {
        bool hasUnion = false;
        for (const std::string& name : record.Bases) {
            const Record* base = _model.FindRecord(name);
            if (!base) {
                _errors.Add(record.At,
                            fmt::format("'{}' derives from '{}', which isn't declared", record.Name, name));
            } else if (base->Is == Record::Kind::Union) {
                if (hasUnion) {
                    _errors.Add(record.At,
                                fmt::format("'{}' derives from a second union, '{}'; make it a mixin",
                                            record.Name, name));
                }
                // Set after the test above, so the first union passes and a second or third is
                // reported. Mixins don't count.
                hasUnion = true;
            } else if (base->Is != Record::Kind::Mixin) {
                _errors.Add(record.At, fmt::format("'{}' derives from '{}', which is no union or mixin",
                                                   record.Name, name));
            }
        }
        if (record.Is == Record::Kind::Value && !record.Bases.empty()) {
            _errors.Add(record.At, fmt::format("'{}' is a value, which derives from nothing", record.Name));
        }
        // Runs even when a base is unknown or of the wrong kind, as GoesRound passes over names
        // that it can't find.
        if (GoesRound(record)) {
            _errors.Add(record.At, fmt::format("the bases of '{}' lead back to itself", record.Name));
        }
    }

    // Walks up from the record with a list of bases still to visit and answers whether its own
    // name turns up again. A record that merely derives from a circle isn't on it and gives false.
    bool GoesRound(const Record& record) const {
        // Without this the walk would never end for a record below a circle: from D : A with A : B
        // and B : A, it would go between A and B forever. The views point at names held by the
        // model, which outlives the walk.
        std::set<std::string_view> seen;
        std::vector<const Record*> open{&record};
        while (!open.empty()) {
            const Record* next = open.back();
            open.pop_back();
            for (const std::string& name : next->Bases) {
                if (name == record.Name) return true;
                const Record* base = _model.FindRecord(name);
                if (base && seen.insert(base->Name).second) open.push_back(base);
            }
        }
        return false;
    }

    void CheckTypeIds() {
        std::map<int, Taken<int>> byPrefix;
        for (const File& file : _model.Files()) {
            // Files with the same prefix share one set of type numbers, so 1 may be used again
            // under another prefix. The entry is built only when the prefix is new, and a
            // reference into a map stays valid when others are added.
            Taken<int>& taken = byPrefix.try_emplace(file.PrefixId, "the type number", _errors).first->second;
            for (const Record& record : file.Records) {
                if (record.TypeId) taken.Add(*record.TypeId, record.At);
            }
            // Enumerations draw on the same numbers as records: record A 1 and enum B 1 clash.
            // Records go first, so within a file the enumeration is the one reported.
            for (const Enumeration& enumeration : file.Enumerations) {
                if (enumeration.TypeId) taken.Add(*enumeration.TypeId, enumeration.At);
            }
        }
    }

    void CheckRecord(const Record& record) {
        if (record.Is == Record::Kind::Union && !HasMembers(record)) {
            _errors.Add(record.At, fmt::format("no record derives from the union '{}'", record.Name));
        }
        Taken<int> ids("the field number", _errors);
        Taken<std::string> keys("the key", _errors);
        Taken<std::string> members("the member", _errors);
        // Inherited fields take part here, since a record must not reuse what its bases have
        // taken. If union A has a field 3, a field 3 in record B : A is reported at B's field.
        for (const Field* field : _model.AllFields(record)) {
            if (field->Id) ids.Add(*field->Id, field->At);
            keys.Add(field->Key, field->At);
            members.Add(field->Member, field->At);
        }
        // Only the record's own fields are looked at, so a wrong type in a base is reported once
        // and not again for each record that derives from it.
        for (const Field& field : record.Fields) {
            if (field.Member == record.Name) {
                _errors.Add(field.At, fmt::format("a member of '{}' can't have the same name", record.Name));
            }
            CheckType(field.Type, field.At);
            CheckLimits(field);
            CheckDefault(field);
        }
    }

    // Only plain records count, so a union from which nothing but other unions derive is still
    // without members.
    bool HasMembers(const Record& record) const {
        return std::ranges::any_of(_model.Files(), [&](const File& file) {
            return std::ranges::any_of(file.Records, [&](const Record& other) {
                return other.Is == Record::Kind::Record && _model.IsA(other, record.Name);
            });
        });
    }

    // Descends into the arguments, and reports what it finds inside at the place of the field. An
    // unknown type or a wrong number of arguments ends the check of that type, so one mistake
    // doesn't cause others.
    void CheckType(const TypeUse& type, const Place& at) {
        const BuiltInType* builtIn = _model.FindBuiltIn(type.Name);
        const Record* record = _model.FindRecord(type.Name);
        if (!builtIn && !record && !_model.FindEnumeration(type.Name)) {
            return _errors.Add(at, fmt::format("the type '{}' isn't declared", type.Name));
        }
        if (record && record->Is == Record::Kind::Mixin) {
            _errors.Add(at, fmt::format("'{}' is a mixin, which no field can hold", type.Name));
        }
        // Records and enumerations take no arguments, so a list of them after such a name is
        // refused.
        const std::size_t needed = builtIn ? builtIn->Arguments : 0;
        if (type.Arguments.size() != needed) {
            return _errors.Add(at, fmt::format("'{}' is made of {} types, not {}", type.Name, needed,
                                               type.Arguments.size()));
        }
        for (const TypeUse& argument : type.Arguments) {
            if (argument.Optional && _model.Is(Dialect::Data))
                _errors.Add(at, "what a list, set or map holds can't be absent");
            CheckType(argument, at);
        }
        // front() relies on the count above having matched, as a map without arguments has already
        // returned.
        if (type.Name == "map" && !CanBeKey(type.Arguments.front())) {
            _errors.Add(at, fmt::format("'{}' can't be the key of a map", type.Arguments.front().Name));
        }
    }

    // Enumerations and values can be keys, other records can't, and a built-in type says so
    // itself. An undeclared name passes, because CheckType has already reported it.
    bool CanBeKey(const TypeUse& type) const {
        const BuiltInType* builtIn = _model.FindBuiltIn(type.Name);
        const Record* record = _model.FindRecord(type.Name);
        return builtIn ? builtIn->CanBeKey : !record || record->Is == Record::Kind::Value;
    }

    void CheckLimits(const Field& field) {
        const Limits& allowed = field.Allowed;
        const BuiltInType* builtIn = _model.FindBuiltIn(field.Type.Name);
        const bool hasRange = allowed.Least || allowed.Most;
        if ((allowed.NotBlank || allowed.Identifier) && field.Type.Name != "string") {
            _errors.Add(field.At, fmt::format("'{}' is no text", field.Key));
        }
        // An identifier uses the range for its length, so it needs an upper bound and takes no
        // lower one: 'identifier in ..10' passes, 'identifier in 2..10' doesn't. The branch below
        // leaves identifiers out, or their length would be refused as a range on text.
        if (allowed.Identifier && (!allowed.Most || allowed.Least)) {
            _errors.Add(field.At, "an identifier has a greatest length, as in 'identifier in ..10'");
        } else if (hasRange && !allowed.Identifier && !(builtIn && builtIn->IsNumber)) {
            _errors.Add(field.At, fmt::format("'{}' is no number, so it has no range", field.Key));
        }
        if (field.Type.Optional && (hasRange || allowed.Identifier)) {
            _errors.Add(field.At, fmt::format("'{}' may be absent, so it has no range", field.Key));
        }
    }

    void CheckDefault(const Field& field) {
        if (!field.Default) return;
        if (field.Type.Optional) {
            return _errors.Add(field.At, fmt::format("'{}' may be absent, so it has no default", field.Key));
        }
        if (!Fits(*field.Default, field.Type)) {
            _errors.Add(field.At, fmt::format("the default '{}' is no {}", *field.Default, field.Type.Name));
        }
    }

    bool Fits(const std::string& value, const TypeUse& type) const {
        if (const Enumeration* enumeration = _model.FindEnumeration(type.Name)) {
            // The name has to be there exactly once, so a member declared twice can't serve as a
            // default.
            return std::ranges::count(enumeration->Members, value, &Enumeration::Member::Name) == 1;
        }
        const BuiltInType* builtIn = _model.FindBuiltIn(type.Name);
        // An Avro record's default is a JSON object, with single quotes for double ones.
        if (!builtIn) return _model.Is(Dialect::Avro) && value.starts_with('{') && value.ends_with('}');
        if (type.Name == "bool") return value == "true" || value == "false";
        // The limits belong to the type and are included: int8 takes 127 and refuses 128. Text
        // that is no whole number gives no value and doesn't fit.
        if (builtIn->IsInteger) {
            const auto number = Line::ToNumber(value);
            return number && *number >= builtIn->Least && *number <= builtIn->Most;
        }
        if (builtIn->IsNumber) {
            char* end = nullptr;
            std::strtod(value.c_str(), &end);
            // strtod stops at the first character it can't use, so the whole text must have been
            // read: for 1.5x it stops at the x, one short of the end.
            return end == value.c_str() + value.size();
        }
        // Any text fits a string. The built-in types left over, such as lists and maps, take no
        // default.
        return type.Name == "string";
    }

    void CheckMembers(const Enumeration& enumeration) {
        if (enumeration.Members.empty()) {
            _errors.Add(enumeration.At, fmt::format("'{}' has no members", enumeration.Name));
        }
        Taken<int> ids("the member number", _errors);
        Taken<std::string> keys("the key", _errors);
        Taken<std::string> names("the member", _errors);
        for (const Enumeration::Member& member : enumeration.Members) {
            ids.Add(member.Id, member.At);
            keys.Add(member.Key, member.At);
            names.Add(member.Name, member.At);
        }
    }

    void CheckCommands() {
        Taken<std::string> names("the command", _errors);
        Taken<std::string> requests("the request", _errors);
        for (const File& file : _model.Files()) {
            for (const Command& command : file.Commands) {
                names.Add(command.Name, command.At);
                // Requests have to differ between commands, but responses may repeat: A -> A
                // followed by B -> A is fine. Either side may be empty and is then passed over.
                if (!command.Request.empty()) requests.Add(command.Request, command.At);
                for (const std::string& record : {command.Request, command.Response}) {
                    if (record.empty() || _model.FindRecord(record)) continue;
                    _errors.Add(command.At, fmt::format("the record '{}' isn't declared", record));
                }
            }
        }
    }

    const Model& _model;
    Errors& _errors;
};

}  // namespace

void Check(const Model& model, Errors& errors) {
    Checker(model, errors).Run();
    // Avro's own rules come last and only for a model in which the general checks found nothing.
    if (model.Is(Dialect::Avro) && errors.All().empty()) Avro::Check(model, errors);
}

}  // namespace Schema

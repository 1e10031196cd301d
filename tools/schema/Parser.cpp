/*
 * Reads a schema file line by line into a File. Run cuts the text into lines, and Read hands each
 * one, by the state in `_in`, to the reader for a declaration, a field or a member. These readers
 * take parts from the Line in a fixed order and throw a LineError at what doesn't fit; Run reports
 * it with its place and goes on. Fields and members go to the record or enumeration added last, so
 * a head must be stored before its block opens.
 */
#include "tools/schema/Parser.h"

#include <cctype>
#include <fmt/format.h>

#include "tools/schema/Line.h"

namespace Schema {
namespace {

std::string MemberNamedAs(std::string key) {
    if (!key.empty()) key.front() = static_cast<char>(std::toupper(static_cast<unsigned char>(key.front())));
    return key;
}

// Calls itself for each argument. Line yields each `>` as a part of its own, so in `map<string,
// list<int64>>` the inner call takes the first and the outer call the second. A `?` belongs to the
// type that ends right before it.
TypeUse ReadType(Line& line) {
    TypeUse type;
    type.Name = line.Word("a type");
    if (line.Take("<")) {
        do {
            type.Arguments.push_back(ReadType(line));
        } while (line.Take(","));
        line.Expect(">");
    }
    type.Optional = line.Take("?");
    return type;
}

/// `a..b`, where either may be left out.
void ReadRange(std::string_view text, Limits& allowed) {
    // `1..10` gives 1 and 10, `..64` leaves Least empty and `3..` leaves Most empty. The range
    // arrives as one word because digits, dots and minus signs are all word characters.
    const std::size_t dots = text.find("..");
    const auto bound = [&](std::string_view part) -> std::optional<long> {
        if (part.empty()) return std::nullopt;
        if (const auto number = Line::ToNumber(part)) return number;
        throw LineError(fmt::format("'{}' isn't a range", text));
    };
    if (dots == std::string_view::npos || text.size() == 2)
        throw LineError(fmt::format("'{}' isn't a range", text));
    allowed.Least = bound(text.substr(0, dots));
    allowed.Most = bound(text.substr(dots + 2));
}

Field ReadField(Line& line, const Place& at, Dialect dialect) {
    Field field;
    field.At = at;
    // A `-` in place of the number leaves Id empty, and RecordTable then makes no row for the
    // field.
    if (!line.Take("-")) field.Id = line.Number("the number of a field");
    field.Key = line.Word("the key of the field");
    field.Member = line.Take("as") ? line.Word("the name of the member") : MemberNamedAs(field.Key);
    field.Type = ReadType(line);
    if (line.Take("=")) field.Default = line.Literal();
    if (dialect == Dialect::Avro) {
        field.WithoutDefault = line.Take("without");
        if (field.WithoutDefault) line.Expect("default");
        return field;
    }
    // Limits may follow one another in any order. What is neither `not` nor `identifier` must be
    // `in`, so an unknown word is reported as standing where `in` should.
    while (!line.AtEnd()) {
        if (line.Take("not")) {
            line.Expect("blank");
            field.Allowed.NotBlank = true;
        } else if (line.Take("identifier")) {
            field.Allowed.Identifier = true;
        } else {
            line.Expect("in");
            ReadRange(line.Word("a range"), field.Allowed);
        }
    }
    return field;
}

Enumeration::Member ReadMember(Line& line, const Place& at) {
    Enumeration::Member member;
    member.At = at;
    member.Id = line.Number("the number of a member");
    member.Key = line.Word("the key of the member");
    member.Name = line.Take("as") ? line.Word("the name of the member") : MemberNamedAs(member.Key);
    line.ExpectEnd();
    return member;
}

/// Of Avro records, only those that are sent by themselves have one.
std::optional<int> ReadTypeId(Line& line, Dialect dialect) {
    if (dialect == Dialect::Avro && !line.AtNumber()) return std::nullopt;
    // Compulsory outside Avro: RecordTable and EnumerationTable use the number without asking
    // whether it is there.
    return line.Number("the number of the type");
}

Audience ReadAudience(Line& line, Dialect dialect) {
    if (dialect != Dialect::Avro) return Audience::Games;
    if (line.Take("internal")) return Audience::Internal;
    return line.Take("container") ? Audience::Container : Audience::Games;
}

Record ReadRecordHead(Line& line, const Place& at, Record::Kind kind, Dialect dialect) {
    Record record;
    record.At = at;
    record.Is = kind;
    record.Name = line.Word("a name");
    if (kind == Record::Kind::Record || kind == Record::Kind::Value)
        record.TypeId = ReadTypeId(line, dialect);
    if (line.Take(":")) {
        do {
            record.Bases.push_back(line.Word("the name of a base"));
        } while (line.Take(","));
    }
    record.For = ReadAudience(line, dialect);
    record.Mutable = line.Take("mutable");
    if (line.Take("by")) {
        // `by identity` gives true and `by value` false; without `by` the field stays empty, and
        // ComparesByIdentity looks further.
        record.ByIdentity = line.Take("identity");
        if (!*record.ByIdentity) line.Expect("value");
    }
    return record;
}

class Parser {
public:
    Parser(std::string path, Errors& errors, Dialect dialect) : _errors(errors), _dialect(dialect) {
        _file.Path = std::move(path);
    }

    File Run(std::string_view text) {
        Place at{_file.Path, 0};
        while (!text.empty()) {
            ++at.Line;
            const std::size_t end = std::min(text.find('\n'), text.size());
            try {
                Line line(text.substr(0, end));
                if (!line.AtEnd()) Read(line, at);
            } catch (const LineError& error) {
                _errors.Add(at, error.what());
                // A declaration that can't be read but opens a block makes the parser skip the
                // lines up to `}`, which would otherwise each be reported as a bad declaration. An
                // error inside a block leaves the state alone, so the next field is read as usual.
                if (_in == In::Nothing && text.substr(0, end).ends_with('{')) _in = In::Unreadable;
            }
            // The last line may lack its line break; removing `end + 1` would then go past the
            // text.
            text.remove_prefix(std::min(end + 1, text.size()));
        }
        if (_in != In::Nothing) _errors.Add(at, "the last declaration isn't closed");
        return std::move(_file);
    }

private:
    enum class In { Nothing, Record, Enumeration, Unreadable };

    void Read(Line& line, const Place& at) {
        if (_in == In::Nothing) return ReadDeclaration(line, at);
        if (line.Take("}")) {
            _in = In::Nothing;
        } else if (_in == In::Unreadable) {
            // None of the line has been taken, so the ExpectEnd below would complain about it.
            return;
        } else if (_in == In::Record) {
            _file.Records.back().Fields.push_back(ReadField(line, at, _dialect));
        } else {
            _file.Enumerations.back().Members.push_back(ReadMember(line, at));
        }
        line.ExpectEnd();
    }

    void ReadDeclaration(Line& line, const Place& at) {
        if (line.Take("record")) {
            _file.Records.push_back(ReadRecordHead(line, at, Record::Kind::Record, _dialect));
            Open(line, In::Record);
        } else if (line.Take("union")) {
            _file.Records.push_back(ReadRecordHead(line, at, Record::Kind::Union, _dialect));
            Open(line, In::Record);
        } else if (line.Take("mixin")) {
            _file.Records.push_back(ReadRecordHead(line, at, Record::Kind::Mixin, _dialect));
            Open(line, In::Record);
        } else if (line.Take("value")) {
            _file.Records.push_back(ReadRecordHead(line, at, Record::Kind::Value, _dialect));
            Open(line, In::Record);
        } else if (line.Take("enum")) {
            const std::string name = line.Word("a name");
            // Entries in braces are evaluated from left to right, so the number is read before the
            // audience, as they stand in the line. Arguments of an ordinary function call have no
            // such order. The command below relies on the same rule.
            _file.Enumerations.push_back(
                {at, name, ReadTypeId(line, _dialect), {}, ReadAudience(line, _dialect)});
            Open(line, In::Enumeration);
        } else if (line.Take("command")) {
            Command command{at, line.Word("the name of the command"), line.Word("the request"), {}};
            line.Expect("->");
            command.Response = line.Word("the reply");
            _file.Commands.push_back(std::move(command));
        } else if (line.Take("event")) {
            const std::string name = line.Word("the name of the event");
            // The empty request is what CommandsHeader tells an event by.
            _file.Commands.push_back({at, name, {}, line.Word("the record that it brings")});
        } else {
            // Whatever is no other declaration lands here, so a mistyped `recrod` is reported as
            // `'prefix' should stand before 'recrod'`. The prefix counts for the whole file
            // wherever it stands, as the tables are made from the finished File.
            line.Expect("prefix");
            _file.PrefixId = line.Number("the number of the prefix");
            _file.PrefixKey = line.Word("the key of the prefix");
        }
        line.ExpectEnd();
    }

    // Without `{` the declaration is complete, and the next line is read as a new one.
    void Open(Line& line, In what) {
        if (line.Take("{")) _in = what;
    }

    Errors& _errors;
    const Dialect _dialect;
    File _file;
    In _in = In::Nothing;
};

}  // namespace

File Parse(std::string path, std::string_view text, Errors& errors, Dialect dialect) {
    return Parser(std::move(path), errors, dialect).Run(text);
}

}  // namespace Schema

#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// What schema files say, as the parser found it.

namespace Schema {

/// What a set of schema files describes. The language is one; its types and rules differ a little.
enum class Dialect {
    Data,  ///< the game's records
    Avro,  ///< analytics events
};

/// Who an Avro type is for. The schema text tells the collector.
enum class Audience { Games, Internal, Container };

/// Where something stands in a schema file.
struct Place {
    std::string File;
    int Line = 0;
};

/// A type as a field names it: `int32`, `AbilityData?`, `map<string, list<int64>>`.
struct TypeUse {
    std::string Name;
    std::vector<TypeUse> Arguments;
    bool Optional = false;
};

/// What a field refuses beyond what its type does.
struct Limits {
    bool NotBlank = false;
    /// The whole text is a lower-case letter followed by lower-case letters and digits.
    bool Identifier = false;
    std::optional<long> Least;
    std::optional<long> Most;
};

struct Field {
    Place At;
    /// Absent for members that are never written.
    std::optional<int> Id;
    std::string Key;
    std::string Member;
    TypeUse Type;
    std::optional<std::string> Default;
    /// An Avro field that may be absent has absence for its default, unless it says this.
    bool WithoutDefault = false;
    Limits Allowed;
};

/// A record, or what several records have in common.
struct Record {
    enum class Kind {
        Record,  ///< stands for itself
        Union,   ///< the base of several records; a field of this type holds any of them
        Mixin,   ///< marks records of different bases, or adds fields to them; no field has this type
        Value,   ///< so small that its holder holds it by value
    };

    Place At;
    Kind Is = Kind::Record;
    std::string Name;
    std::optional<int> TypeId;
    std::vector<std::string> Bases;
    std::vector<Field> Fields;
    /// Changes in place once it has been made. Bases pass it on, and so they do with the next.
    bool Mutable = false;
    /// Two of them are equal only if they are one and the same; nothing said: as the base, or as `Mutable`
    /// says.
    std::optional<bool> ByIdentity;
    Audience For = Audience::Games;
};

struct Enumeration {
    struct Member {
        Place At;
        int Id = 0;
        std::string Key;
        std::string Name;
    };

    Place At;
    std::string Name;
    std::optional<int> TypeId;
    std::vector<Member> Members;
    Audience For = Audience::Games;
};

/// A command of the game server with its request and reply, or an event that the server sends by itself.
struct Command {
    Place At;
    std::string Name;
    std::string Request;  ///< empty for an event
    std::string Response;
};

/// One schema file.
struct File {
    std::string Path;
    /// The path below the schema folder, without the extension.
    std::string Subject;
    int PrefixId = 100;
    std::string PrefixKey = "havrel";
    std::vector<Record> Records;
    std::vector<Enumeration> Enumerations;
    std::vector<Command> Commands;
};

/// Collects what is wrong with the schema, in the form that editors and build logs understand.
class Errors {
public:
    void Add(const Place& place, std::string_view text);

    const std::vector<std::string>& All() const { return _all; }

private:
    std::vector<std::string> _all;
};

}  // namespace Schema

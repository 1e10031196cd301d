/*
 * Walks the fields that a record lists in `Fields` and collects a message for each one marked
 * Required that has no content. ValidateRequiredFieldsRecursive makes a check for one record and
 * hands it to `Fields`, which calls it field by field; for a required record inside, the check
 * calls that function again with the same error text. The messages of the whole walk thus end up
 * in one string, while each check keeps a verdict of its own and passes it up.
 */
#pragma once

#include <concepts>
#include <fmt/format.h>
#include <optional>
#include <string>
#include <string_view>

#include "data/live-events/payloads/Required.h"
#include "data/live-events/payloads/SerializationParser.h"

namespace Havrel {

/// Tells every required field that is missing or empty, in the record and in the records that it requires.
template <PayloadRecord T>
bool ValidateRequiredFieldsRecursive(const T& record, std::string& error);

/// The walk over the fields of one record.
template <class Owner>
class RequiredFieldCheck {
public:
    explicit RequiredFieldCheck(std::string& error) : _error(error) {}

    bool IsValid() const noexcept { return _isValid; }

    // Fields listed without a Required mark land here, so a record inside one of them isn't
    // entered either.
    void operator()(std::string_view /*key*/, const auto& /*member*/) {}

    // Only optionals match, so a Required mark on any other kind of member doesn't compile.
    template <class T>
    void operator()(std::string_view /*key*/, const std::optional<T>& member, Required field) {
        if (!member) return Report("field", field, "null");
        // Strings must come before the general case of things with empty(), whose loop would take
        // their characters for records.
        if constexpr (std::same_as<T, std::string>) {
            if (member->empty()) Report("string field", field, "null or empty");
        } else if constexpr (PayloadRecord<T>) {
            _isValid &= ValidateRequiredFieldsRecursive(*member, _error);
        } else if constexpr (requires { member->empty(); }) {
            if (member->empty()) Report("list field", field, "null or empty");
            for (const auto& item : *member)
                _isValid &= ValidateRequiredFieldsRecursive(item, _error);
        }
    }

private:
    void Report(std::string_view kind, Required field, std::string_view fault) {
        _error +=
            fmt::format("Required {} {} in type {} is {}.\n", kind, field.Name, TypeName<Owner>(), fault);
        _isValid = false;
    }

    std::string& _error;
    bool _isValid = true;
};

template <PayloadRecord T>
bool ValidateRequiredFieldsRecursive(const T& record, std::string& error) {
    RequiredFieldCheck<T> check(error);
    // The check goes in as an lvalue, so `Fields` and any base `Fields` it calls work on this one
    // object; in a copy the verdict would be lost.
    T::Fields(record, check);
    return check.IsValid();
}

}  // namespace Havrel

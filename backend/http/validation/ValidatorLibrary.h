#pragma once

#include <functional>
#include <typeindex>
#include <unordered_map>

#include "backend/http/messages/MessageType.h"
#include "core/life/Trackable.h"

namespace OvrinNet {

/// One check for each type of message that has any. A check throws to say what is wrong.
class ValidatorLibrary final : public Trackable {
public:
    /// Of two for one type the higher priority wins; a tie is an error.
    template <class T>
    void Add(std::function<void(const T&)> validator, int priority = 0) {
        Add(typeid(T), priority, [validator = std::move(validator)](const LooseValue& message) {
            validator(FromJsonValue<T>(message));
        });
    }

    void Validate(const MessageType& type, const LooseValue& message) const;
    template <class T>
    void Validate(const T& message) const {
        Validate(MessageTypeOf<T>(), ToJsonValue(message));
    }

    /// The lowest there is for a type without a validator.
    int GetPriority(const std::type_info& type) const;

private:
    using Check = std::function<void(const LooseValue&)>;
    struct Entry {
        int Priority;
        Check Run;
    };

    void Add(const std::type_info& type, int priority, Check check);

    std::unordered_map<std::type_index, Entry> _validators;
};

}  // namespace OvrinNet

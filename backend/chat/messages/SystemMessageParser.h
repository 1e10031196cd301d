#pragma once

#include <functional>
#include <memory>

#include "backend/chat/messages/MessageContent.h"
#include "support/text/LetterCase.h"

namespace OvrinNet {

/// Makes the contents of the server's own messages, by type ids whose case doesn't count. It knows the
/// `CoreSystemMessages`; the game adds its own.
class SystemMessageParser {
public:
    using Callback = std::function<std::shared_ptr<const IMessageContent>(const GameServerMap& data)>;

    SystemMessageParser();

    void RegisterType(std::string_view typeId, Callback callback) {
        _parsers.Set(typeId, std::move(callback));
    }
    template <std::derived_from<IMessageContent> T>
    void RegisterType(std::string_view typeId = T::TypeId) {
        RegisterType(typeId, [](const GameServerMap& data) {
            return std::make_shared<T>(FromValue<T>(data, Dialect::Wire));
        });
    }

    /// Never fails: what can't be parsed is a `RawSystemContent`.
    std::shared_ptr<const IMessageContent> ParseNetworkMessage(const std::string& type,
                                                               const GameServerMap& data) const;

private:
    OrderedDictionary<std::string, Callback, IgnoreCase> _parsers;
};

}  // namespace OvrinNet

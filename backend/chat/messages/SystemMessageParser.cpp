#include "backend/chat/messages/SystemMessageParser.h"

#include "backend/chat/messages/CoreSystemMessages.h"

namespace OvrinNet {

SystemMessageParser::SystemMessageParser() {
    RegisterType<MessageBlocked>();
    RegisterType<UserJoinedGuild>();
    RegisterType<UserLeftGuild>();
    RegisterType<UserKickedFromGuild>();
    RegisterType<GuildLeadershipTransferred>();
    RegisterType<UserPromoted>();
    RegisterType<UserDemoted>();
}

std::shared_ptr<const IMessageContent> SystemMessageParser::ParseNetworkMessage(
    const std::string& type, const GameServerMap& data) const {
    try {
        if (const Callback* parse = _parsers.Find(type)) {
            if (auto content = (*parse)(data)) return content;
        }
    } catch (const std::exception&) {
        // It is shown as one of an unknown type.
    }
    return std::make_shared<RawSystemContent>(type, data);
}

}  // namespace OvrinNet

/*
 * Keeps the letters by id and filters them when they are listed, so invalid and expired ones stay
 * stored.
 */
#include "models/mail/InGameMessagesModel.h"

#include "core/errors/Errors.h"
#include "data/time/TimeUtil.h"
#include "models/mail/InGameMessage.h"

namespace Havrel {

std::vector<std::shared_ptr<InGameMessage>> InGameMessagesModel::Messages() const {
    // Read once, so that all letters are judged by the same moment.
    const std::int64_t now = TimeUtil::GetUtcUnixTimestampMs();
    std::vector<std::shared_ptr<InGameMessage>> valid;
    for (const auto& [id, message] : _messages) {
        if (message->IsValid && now < message->ExpirationDate) valid.push_back(message);
    }
    return valid;
}

std::shared_ptr<InGameMessage> InGameMessagesModel::GetMessage(std::int64_t id) const {
    const auto found = _messages.find(id);
    // Unlike `Messages`, this also gives invalid or expired letters.
    return found == _messages.end() ? nullptr : found->second;
}

void InGameMessagesModel::AddMessage(std::shared_ptr<InGameMessage> message) {
    ThrowIfNull(message, "message");
    const auto id = message->Id;
    // To replace a letter, remove the old one first.
    _messages.try_emplace(id, std::move(message));
}

}  // namespace Havrel

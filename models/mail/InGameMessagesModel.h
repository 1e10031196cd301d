#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "core/Namespaces.h"

namespace Havrel {

struct InGameMessage;

/// The inbox, as of the last fetch.
class InGameMessagesModel {
public:
    /// The valid ones that haven't expired, from the highest id down.
    std::vector<std::shared_ptr<InGameMessage>> Messages() const;
    /// Null when there is none.
    std::shared_ptr<InGameMessage> GetMessage(std::int64_t id) const;

    /// Of two with the same id the first stays.
    void AddMessage(std::shared_ptr<InGameMessage> message);
    void ConsumeMessage(std::int64_t id) { _messages.erase(id); }
    void Clear() noexcept { _messages.clear(); }

private:
    std::map<std::int64_t, std::shared_ptr<InGameMessage>, std::greater<>> _messages;
};

}  // namespace Havrel

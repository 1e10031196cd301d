#pragma once

#include <memory>

#include "backend/services/request/Command.h"
#include "tests/backend/kit/ScriptedWeb.h"

namespace OvrinNet::WebServices {

/// A command that is on its way, or has got as far as it can.
template <class TCommand>
std::unique_ptr<TCommand> Sent(typename TCommand::BodyType body = {}) {
    auto command = std::make_unique<TCommand>(std::move(body));
    std::ignore = command->SendAsync();
    return command;
}

/// The same once the server has answered it with this data.
template <class TCommand>
std::unique_ptr<TCommand> Answered(ScriptedWeb& web, std::string_view data,
                                   typename TCommand::BodyType body = {}, std::string_view more = {}) {
    auto command = Sent<TCommand>(std::move(body));
    web.AnswerWith(data, more);
    return command;
}

/// The member of an envelope that holds its command back for so long.
inline std::string NextCallIn(std::chrono::milliseconds time) {
    return "\"nextCallTimeMillis\":" + std::to_string(WallClock::NowMs() + time.count());
}

}  // namespace OvrinNet::WebServices

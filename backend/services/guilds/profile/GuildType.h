#pragma once

namespace OvrinNet::WebServices {

/// Whether anybody may join, or has to ask. It travels as its number.
enum class GuildType { Open, Closed };

}  // namespace OvrinNet::WebServices

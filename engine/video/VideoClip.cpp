#include "engine/video/VideoClip.h"

#include <cmath>

#include "core/errors/Errors.h"
#include "support/text/Numbers.h"
#include "support/text/Text.h"

namespace Ostrel {

std::shared_ptr<VideoClip> VideoClip::Read(std::string_view text) {
    text = Trim(text);
    const std::string_view seconds = text.substr(0, text.find(' '));
    const auto length = TryParse<double>(seconds);
    if (!length || !std::isfinite(*length) || *length <= 0) throw FormatException("This is no video.");

    const auto clip = std::make_shared<VideoClip>();
    clip->Length = *length;
    clip->Title = DecodeUtf8(Trim(text.substr(seconds.size())));
    return clip;
}

}  // namespace Ostrel

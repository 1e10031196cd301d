#pragma once

#include <string>
#include <string_view>

#include "client-kit/textures/RawTexture.h"

// PVR containers of version 3, in either byte order, and our own files of downloaded textures. Bytes that end
// too early are an `ArgumentOutOfRangeException`.

namespace Brannoc::PvrRuntimeUtils {

bool IsRawDataPvr(std::string_view data);
/// `None` for a format of the container that we have no use for.
PvrTextureFormat UIntToTextureFormat(std::uint32_t containerFormat) noexcept;
RawTexture ReadRawData(std::string_view container);

/// A local file has width, height and format, each in four bytes, and then the data.
RawTexture ReadLocalData(std::string_view file);
std::string GenerateLocalData(const RawTexture& texture);

}  // namespace Brannoc::PvrRuntimeUtils

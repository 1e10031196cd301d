/*
 * Converts between plain pixels and ASTC blocks with the astcenc library. Each call opens a codec
 * of its own for the block size of the format and describes the pixels in place, without a copy.
 * Every failure of the library goes through Check and becomes an exception.
 */
#include "engine/textures/Astc.h"

#include <astcenc.h>
#include <fmt/core.h>
#include <memory>

#include "core/errors/Errors.h"

namespace Ostrel {

namespace {

using Codec = std::unique_ptr<astcenc_context, decltype(&astcenc_context_free)>;

constexpr astcenc_swizzle Unchanged{ASTCENC_SWZ_R, ASTCENC_SWZ_G, ASTCENC_SWZ_B, ASTCENC_SWZ_A};

void Check(astcenc_error result) {
    if (result == ASTCENC_SUCCESS) return;
    throw InvalidDataException(fmt::format("ASTC failed: {}", astcenc_get_error_string(result)));
}

// Sets up flat blocks (a depth of 1) with 8-bit colours for a single thread, which is why the
// callers pass 0 as the thread's index. The returned pointer frees the context, also when a later
// step throws.
Codec Open(TextureFormat format, unsigned flags) {
    const TextureBlock block = TextureBlock::Of(format);
    astcenc_config config;
    Check(astcenc_config_init(ASTCENC_PRF_LDR, block.Width, block.Height, 1, ASTCENC_PRE_FASTEST, flags,
                              &config));
    astcenc_context* context = nullptr;
    Check(astcenc_context_alloc(&config, 1, &context));
    return {context, astcenc_context_free};
}

// The image stores the address of the pointer itself, as a list with one slice. Hence the
// reference: the caller's variable must live as long as the image.
astcenc_image ImageOf(void*& pixels, int width, int height) {
    return {static_cast<unsigned>(width), static_cast<unsigned>(height), 1, ASTCENC_TYPE_U8, &pixels};
}

}  // namespace

std::vector<Color32> DecodeAstc(std::span<const std::uint8_t> blocks, int width, int height,
                                TextureFormat format) {
    // Widened before multiplying, so that a large image doesn't overflow an int.
    std::vector<Color32> pixels(static_cast<std::size_t>(width) * height);
    void* first = pixels.data();
    astcenc_image image = ImageOf(first, width, height);
    const Codec codec = Open(format, ASTCENC_FLG_DECOMPRESS_ONLY);
    Check(astcenc_decompress_image(codec.get(), blocks.data(), blocks.size(), &image, &Unchanged, 0));
    return pixels;
}

std::vector<std::uint8_t> EncodeAstc(std::span<const Color32> pixels, int width, int height,
                                     TextureFormat format) {
    if (pixels.size() != static_cast<std::size_t>(width) * height)
        throw ArgumentException("The pixels don't fill the image.");
    std::vector<std::uint8_t> blocks(TextureBlock::Of(format).BytesFor(width, height));
    void* first = const_cast<Color32*>(pixels.data());  // only read, but the library has one type of image
    astcenc_image image = ImageOf(first, width, height);
    // The temporary codec lives until the end of the whole statement, and so through the
    // compression.
    Check(astcenc_compress_image(Open(format, 0).get(), &image, &Unchanged, blocks.data(), blocks.size(), 0));
    return blocks;
}

}  // namespace Ostrel

#pragma once

#include <cstddef>
#include <span>
#include <vector>

#include "core/Namespaces.h"

/// AES-256 in CBC mode with PKCS#7 padding. It conceals, but doesn't prove that the bytes are unchanged.
/// A key or vector of another size is an ArgumentException.
namespace Ovrin::Aes {

inline constexpr std::size_t KeySize = 32;
inline constexpr std::size_t VectorSize = 16;

/// An initialisation vector from the system's secure source of chance. Each is used once.
std::vector<std::byte> NewVector();

std::vector<std::byte> Encrypt(std::span<const std::byte> plain, std::span<const std::byte> key,
                               std::span<const std::byte> vector);

/// Throws an InvalidDataException when length or padding is wrong, as it mostly is under a wrong key.
std::vector<std::byte> Decrypt(std::span<const std::byte> encrypted, std::span<const std::byte> key,
                               std::span<const std::byte> vector);

}  // namespace Ovrin::Aes

#pragma once
// Digests, compression and the cipher of stored files.

#include <optional>
#include <string>
#include <string_view>

// 32 lower-case hexadecimal digits.
std::string md5(std::string_view bytes);

std::string gzip(std::string_view bytes);
// Nothing for damaged data and for more than `largest` bytes.
std::optional<std::string> gunzip(std::string_view bytes, std::size_t largest = 256u << 20);

// Authenticated: decipher gives nothing when the key or a single byte is wrong.
std::string encipher(std::string_view plain, std::string_view key);
std::optional<std::string> decipher(std::string_view enciphered, std::string_view key);

std::string percentEncode(std::string_view text);
std::string percentDecode(std::string_view text);

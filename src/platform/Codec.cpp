/*
 * Turns byte strings into digests, gzip data, authenticated ciphertext and percent-escaped text,
 * and all but the digests back again. No state is kept between calls. What binds the functions
 * together is format: encipher and decipher must agree on the header sizes and on cipherKey, gzip
 * and gunzip on the window bits. The ways back take damaged input into account: gunzip and
 * decipher then return nothing, percentDecode leaves a broken escape as it stands.
 */
#include "platform/Codec.h"

#include <openssl/evp.h>
#include <openssl/rand.h>
#include <zlib.h>

#include <algorithm>
#include <array>
#include <memory>

namespace {

constexpr char hexDigits[] = "0123456789abcdef";

unsigned char* bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }
const unsigned char* bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }

// --- the cipher: AES-256-GCM. A file is the mark, a random nonce, the tag, the enciphered bytes.
constexpr std::string_view mark = "CIPHER1\n";
// 8 + 12 + 16 = 36 bytes stand before the enciphered ones, so an empty text still makes a file of
// 36 bytes.
constexpr std::size_t nonceSize = 12, tagSize = 16, headerSize = mark.size() + nonceSize + tagSize;

struct FreeCipher {
    void operator()(EVP_CIPHER_CTX* context) const { EVP_CIPHER_CTX_free(context); }
};
using Cipher = std::unique_ptr<EVP_CIPHER_CTX, FreeCipher>;

// SHA-256 makes 32 bytes from a key text of whatever length, just what AES-256 takes. Files
// already stored can only be read while this derivation stays the same.
std::array<unsigned char, 32> cipherKey(std::string_view key) {
    std::array<unsigned char, 32> digest{};
    EVP_Digest(key.data(), key.size(), digest.data(), nullptr, EVP_sha256(), nullptr);
    return digest;
}

}  // namespace

std::string md5(std::string_view text) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    EVP_Digest(text.data(), text.size(), digest, &size, EVP_md5(), nullptr);
    std::string digits;
    digits.reserve(2 * size);
    for (unsigned i = 0; i < size; ++i) {
        // High half first: the byte 0x3c becomes "3c".
        digits += hexDigits[digest[i] >> 4];
        digits += hexDigits[digest[i] & 15];
    }
    return digits;
}

std::string gzip(std::string_view text) {
    z_stream stream{};
    // 15 asks for the largest window, and 16 more for a gzip header and trailer in place of zlib's
    // own.
    deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, 15 + 16, 8, Z_DEFAULT_STRATEGY);
    // An upper bound for the packed size, so that a single deflate call with Z_FINISH has room to
    // end the stream; what is left over is cut off afterwards.
    std::string packed(deflateBound(&stream, text.size()), '\0');
    stream.next_in = const_cast<unsigned char*>(bytes(text));
    stream.avail_in = static_cast<unsigned>(text.size());
    stream.next_out = bytes(packed);
    stream.avail_out = static_cast<unsigned>(packed.size());
    deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    return packed;
}

std::optional<std::string> gunzip(std::string_view packed, std::size_t largest) {
    z_stream stream{};
    if (inflateInit2(&stream, 15 + 16) != Z_OK) return {};
    // Frees the state of inflate on each way out, the early returns included.
    const std::unique_ptr<z_stream, int (*)(z_stream*)> guard(&stream, inflateEnd);
    stream.next_in = const_cast<unsigned char*>(bytes(packed));
    stream.avail_in = static_cast<unsigned>(packed.size());

    std::string text;
    int state = Z_OK;
    // Z_OK means that the stream has not ended. Input that is cut short makes no progress in a
    // further round, which gives Z_BUF_ERROR and ends the loop.
    while (state == Z_OK) {
        if (text.size() > largest) return {};
        const std::size_t done = text.size();
        // 1000 packed bytes begin with room for 4256; when that is full, the room doubles to 8512.
        text.resize(std::max<std::size_t>(2 * done, 4 * packed.size() + 256));
        stream.next_out = bytes(text) + done;
        stream.avail_out = static_cast<unsigned>(text.size() - done);
        state = inflate(&stream, Z_NO_FLUSH);
        // Cuts the unused room, so that the size is again the number of unpacked bytes, where the
        // next round goes on.
        text.erase(text.size() - stream.avail_out);
    }
    if (state != Z_STREAM_END || text.size() > largest) return {};
    return text;
}

std::string encipher(std::string_view plain, std::string_view key) {
    std::string result(mark);
    result.resize(headerSize + plain.size());
    unsigned char* nonce = bytes(result) + mark.size();
    RAND_bytes(nonce, nonceSize);

    const Cipher cipher(EVP_CIPHER_CTX_new());
    int written = 0;
    EVP_EncryptInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, cipherKey(key).data(), nonce);
    EVP_EncryptUpdate(cipher.get(), bytes(result) + headerSize, &written, bytes(plain), static_cast<int>(plain.size()));
    EVP_EncryptFinal_ex(cipher.get(), bytes(result) + headerSize + written, &written);
    // The tag exists only after the final step. It fills the gap that was left between nonce and
    // body.
    EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_GET_TAG, tagSize, nonce + nonceSize);
    return result;
}

std::optional<std::string> decipher(std::string_view enciphered, std::string_view key) {
    // The length comes first: substr throws when it starts behind the end.
    if (enciphered.size() < headerSize || !enciphered.starts_with(mark)) return {};
    const unsigned char* nonce = bytes(enciphered) + mark.size();
    // A copy, since the call that sets the tag wants a pointer to bytes that are not const.
    std::string tag(enciphered.substr(mark.size() + nonceSize, tagSize));
    const std::string_view body = enciphered.substr(headerSize);

    const Cipher cipher(EVP_CIPHER_CTX_new());
    std::string plain(body.size(), '\0');
    int written = 0;
    EVP_DecryptInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, cipherKey(key).data(), nonce);
    EVP_DecryptUpdate(cipher.get(), bytes(plain), &written, bytes(body), static_cast<int>(body.size()));
    EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_SET_TAG, tagSize, tag.data());
    unsigned char rest[16];
    // The plain text is already written here but not yet proven. Only this step compares the tag,
    // so nothing may be handed out before it.
    if (EVP_DecryptFinal_ex(cipher.get(), rest, &written) <= 0) return {};
    return plain;
}

std::string percentEncode(std::string_view text) {
    std::string encoded;
    encoded.reserve(text.size());
    for (const char c : text) {
        // Where char is signed, a byte above 127 would be negative and index before the digits.
        const auto byte = static_cast<unsigned char>(c);
        const bool plain = (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '-' ||
                           c == '_' || c == '.' || c == '~';
        if (plain) {
            encoded += c;
            continue;
        }
        encoded += '%';
        encoded += "0123456789ABCDEF"[byte >> 4];
        encoded += "0123456789ABCDEF"[byte & 15];
    }
    return encoded;
}

std::string percentDecode(std::string_view text) {
    const auto digit = [](char c) {
        if (c >= '0' && c <= '9') return c - '0';
        if (c >= 'a' && c <= 'f') return c - 'a' + 10;
        if (c >= 'A' && c <= 'F') return c - 'A' + 10;
        return -1;
    };
    std::string decoded;
    decoded.reserve(text.size());
    for (std::size_t i = 0; i < text.size(); ++i) {
        // Both digits must be there: "%4" at the end and "%zz" stay as they are. "%41" gives 4 *
        // 16 + 1 = 65, the letter A. A plus sign is not turned into a space.
        const bool escape = text[i] == '%' && i + 2 < text.size() && digit(text[i + 1]) >= 0 && digit(text[i + 2]) >= 0;
        decoded += escape ? static_cast<char>(digit(text[i + 1]) * 16 + digit(text[i + 2])) : text[i];
        if (escape) i += 2;
    }
    return decoded;
}

/*
 * Makes random tokens and recognizes them again by their SHA-256 digest. give() hands out the
 * clear text through its callback once the row is stored, and findHolder() digests what it is
 * shown in the same way to look for that row.
 */
#include "service/Tokens.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <stdexcept>

namespace marovell {
namespace {

std::string hex(const unsigned char* bytes, std::size_t size) {
    static constexpr char digits[] = "0123456789abcdef";
    std::string text;
    for (std::size_t i = 0; i < size; ++i) {
        // The high half comes first, so byte 0xa7 becomes "a7". Stored digests are compared as
        // text, so a change of order or case would orphan the existing tokens.
        text += digits[bytes[i] >> 4];
        text += digits[bytes[i] & 15];
    }
    return text;
}

std::string newToken() {
    unsigned char bytes[32];
    // Unless the result is 1 the bytes can't be relied on as random, so no token is made of them.
    // The 32 bytes give 64 digits.
    if (RAND_bytes(bytes, sizeof bytes) != 1) throw std::runtime_error("no random numbers for a token");
    return hex(bytes, sizeof bytes);
}

// Has no salt, because a lookup by equality needs the same digest for the same token.
std::string digest(const std::string& token) {
    unsigned char bytes[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    EVP_Digest(token.data(), token.size(), bytes, &size, EVP_sha256(), nullptr);
    return hex(bytes, size);
}

}  // namespace

Tokens::Tokens(std::shared_ptr<Database> database, std::string purpose)
    : m_database(std::move(database)), m_purpose(std::move(purpose)) {
    m_database->run(
        "create table if not exists token (purpose text not null, digest text not null, holder text not null,"
        " primary key (purpose, digest))");
}

void Tokens::give(const std::string& holder, Callback<void(const std::optional<std::string>&)> done) {
    const std::string token = newToken();
    // A failed insert yields nothing, so nobody receives a token that findHolder() could not find.
    m_database->run(
        "insert into token values (?, ?, ?)", {m_purpose, digest(token), holder},
        {*this, [token, done](const SqlResult& result) { done(result.ok() ? std::optional(token) : std::nullopt); }});
}

void Tokens::findHolder(const std::string& token, Callback<void(const std::string&)> done) {
    m_database->run("select holder from token where purpose = ? and digest = ?", {m_purpose, digest(token)},
                    {*this, [done](const SqlResult& result) {
                         done(result.rows.empty() ? std::string() : result.rows[0].text("holder"));
                     }});
}

}  // namespace marovell

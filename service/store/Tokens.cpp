/*
 * Gives out random tokens and later recognises them by their digest. A token leaves give() in
 * clear, while the table gets only its SHA-256, so each lookup has to digest what it is shown
 * before it can compare. Instances share one table, and every statement is bound to the purpose of
 * its own.
 */
#include "service/store/Tokens.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <stdexcept>

namespace marovell {
namespace {

std::string hex(const unsigned char* bytes, std::size_t size) {
    static constexpr char digits[] = "0123456789abcdef";
    std::string text;
    for (std::size_t i = 0; i < size; ++i) {
        // The high half comes first: 0x3f becomes "3f".
        text += digits[bytes[i] >> 4];
        text += digits[bytes[i] & 15];
    }
    return text;
}

std::string newToken() {
    unsigned char bytes[32];
    // The buffer can be used only if RAND_bytes returns 1. Its 32 bytes make 64 digits.
    if (RAND_bytes(bytes, sizeof bytes) != 1) throw std::runtime_error("no random numbers for a token");
    return hex(bytes, sizeof bytes);
}

std::string digest(const std::string& token) {
    unsigned char bytes[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    EVP_Digest(token.data(), token.size(), bytes, &size, EVP_sha256(), nullptr);
    return hex(bytes, size);
}

}  // namespace

Tokens::Tokens(Store& store, std::string purpose) : m_store(store), m_purpose(std::move(purpose)) {
    // The steps are counted, so an instance for a second purpose finds them taken and runs none. A
    // column added as not null needs a default for the rows already there.
    store.prepare("tokens", {{"create table if not exists token (purpose text not null, digest text not null,"
                              " holder text not null, primary key (purpose, digest))"},
                             {"create index token_of_holder on token (purpose, holder)"},
                             {"alter table token add column spent integer not null default 0"},
                             {"alter table token add column device text not null default ''"}});
}

std::string Tokens::give(const std::string& holder, const std::string& device) {
    const std::string token = newToken();
    m_store.run("insert into token (purpose, digest, holder, device) values (?, ?, ?, ?)",
                {m_purpose, digest(token), holder, device});
    // Keeps the newest by rowid, so the 31st token for a device pushes out the first. SQLite takes
    // an offset only after a limit, and -1 means no limit.
    m_store.run(
        "delete from token where rowid in"
        " (select rowid from token where purpose = ? and holder = ? and device = ? order by rowid desc limit -1 offset "
        "?)",
        {m_purpose, holder, device, mostOfOneDevice});
    return token;
}

void Tokens::revoke(const std::string& holder) {
    m_store.run("delete from token where purpose = ? and holder = ?", {m_purpose, holder});
}

void Tokens::revokeAll() {
    m_store.run("delete from token where purpose = ?", {m_purpose});
}

bool Tokens::spend(const std::string& holder, const std::string& token) {
    // Test and mark are one statement: a second attempt finds the token spent and changes no row.
    return m_store.changes("update token set spent = 1 where purpose = ? and digest = ? and holder = ? and not spent",
                           {m_purpose, digest(token), holder});
}

std::string Tokens::holder(const std::string& token) const {
    const auto row =
        m_store.row("select holder from token where purpose = ? and digest = ?", {m_purpose, digest(token)});
    return row ? row->text("holder") : "";
}

}  // namespace marovell

#include "service/Accounts.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <stdexcept>

namespace marovell {
namespace {

std::string hex(const unsigned char* bytes, std::size_t size) {
    static constexpr char digits[] = "0123456789abcdef";
    std::string text;
    for (std::size_t i = 0; i < size; ++i) {
        text += digits[bytes[i] >> 4];
        text += digits[bytes[i] & 15];
    }
    return text;
}

std::string newToken() {
    unsigned char bytes[32];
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

Accounts::Accounts(std::shared_ptr<Database> database) : m_database(std::move(database)) {
    m_database->run("create table if not exists account (uid integer primary key autoincrement, digest text not null)");
}

void Accounts::open(Callback<void(const std::optional<Account>&)> done) {
    const std::string token = newToken();
    m_database->run("insert into account (digest) values (?) returning uid", {digest(token)},
                    {*this, [token, done](const SqlResult& result) {
                         if (!result.ok()) return done({});
                         done(Account{result.rows.at(0).integer("uid"), token});
                     }});
}

void Accounts::check(const Account& account, Callback<void(bool)> done) {
    m_database->run("select 1 from account where uid = ? and digest = ?", {account.uid, digest(account.token)},
                    {*this, [done](const SqlResult& result) { done(result.ok() && !result.rows.empty()); }});
}

}  // namespace marovell

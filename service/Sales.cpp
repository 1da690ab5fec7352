/*
 * Keeps a table of signed store receipts and credits each to one account. Crediting goes from the
 * signature check to a conditional insert and, if that adds no row, to a second query that finds
 * out why. The receipt text is the primary key, so the table itself decides what is a repeat.
 */
#include "service/Sales.h"

#include <nlohmann/json.hpp>

#include "platform/storage/Signature.h"

namespace marovell {

void Sales::credit(std::int64_t uid, const std::string& sold, const std::string& signature,
                   Callback<void(Outcome)> done) {
    // Parsing is told not to throw: broken text becomes a discarded value, which is no object and
    // so ends as forged.
    const auto sale = nlohmann::json::parse(sold, nullptr, false);
    if (!isSigned(sold, signature, m_storeKey) || !sale.is_object()) return done(Outcome::forged);
    const std::string product = sale.value("productId", "");

    // One statement tests the account and the receipt together. An unknown uid selects nothing and
    // a known receipt is ignored, so only a fresh credit returns a row.
    m_database->run("insert or ignore into sale select ?, uid, ? from account where uid = ? returning uid",
                    {sold, product, uid},
                    {*this, [this, sold, done](const SqlResult& credited) {
                         if (!credited.ok()) return done(Outcome::notKept);
                         if (!credited.rows.empty()) return done(Outcome::credited);
                         const auto tellWhyNot = [done](const SqlResult& known) {
                             done(known.rows.empty() ? Outcome::unknownAccount : Outcome::knownAlready);
                         };
                         // Asks without the uid, since the receipt may belong to another account.
                         // If it is known, that was the reason; otherwise the account is missing.
                         m_database->run("select 1 from sale where sold = ?", {sold}, {*this, tellWhyNot});
                     }});
}

void Sales::list(std::int64_t uid, Callback<void(const std::vector<std::string>&)> done) {
    m_database->run("select product from sale where uid = ? order by rowid", {uid},
                    {*this, [done](const SqlResult& sales) {
                         std::vector<std::string> products;
                         for (const SqlRow& sale : sales.rows) products.push_back(sale.text("product"));
                         done(products);
                     }});
}

}  // namespace marovell

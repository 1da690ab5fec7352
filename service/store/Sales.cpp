#include "service/store/Sales.h"

#include <nlohmann/json.hpp>

#include "platform/storage/Signature.h"
#include "service/store/Refusal.h"

namespace marovell {

Sales::Sales(Store& store, std::string storeKey) : m_store(store), m_storeKey(std::move(storeKey)) {
    store.prepare("sales", {{"create table if not exists sale (sold text primary key, uid integer, product text)"}});
}

std::string Sales::credit(std::int64_t uid, const std::string& sold, const std::string& signature) {
    const auto sale = nlohmann::json::parse(sold, nullptr, false);
    if (!isSigned(sold, signature, m_storeKey) || !sale.is_object()) throw Refused(Refusal::unknownProduct);
    if (m_store.number("select 1 from sale where sold = ?", {sold})) throw Refused(Refusal::knownReceipt);

    const std::string product = sale.value("productId", "");
    if (!m_store.changes("insert into sale select ?, uid, ? from account where uid = ?", {sold, product, uid})) {
        throw Refused(Refusal::unknownAccount);
    }
    return product;
}

std::vector<std::string> Sales::list(std::int64_t uid) const {
    std::vector<std::string> products;
    for (const SqlRow& sale : m_store.run("select product from sale where uid = ? order by rowid", {uid})) {
        products.push_back(sale.text("product"));
    }
    return products;
}

}  // namespace marovell

#pragma once

#include <string>

#include "service/store/Store.h"

namespace marovell {

// Secret texts that prove who somebody is, kept from one run to the next. Of a token only its digest is kept, and of a
// holder's tokens only the newest few, on each of his devices.
class Tokens {
public:
    static constexpr int mostOfOneDevice = 30;

    // Tokens of one purpose prove nothing for another.
    Tokens(Store& store, std::string purpose);

    std::string give(const std::string& holder, const std::string& device = {});
    std::string holder(const std::string& token) const;               // empty when it is nobody's
    bool spend(const std::string& holder, const std::string& token);  // false if it isn't his, or the second time
    void revoke(const std::string& holder);                           // all that he has
    void revokeAll();

private:
    Store& m_store;
    std::string m_purpose;
};

}  // namespace marovell

#pragma once

#include <memory>
#include <optional>
#include <string>

#include "platform/Owner.h"
#include "platform/storage/Database.h"

namespace marovell {

// Secret texts that prove who somebody is, kept from one run to the next. Of a token only its digest is kept.
class Tokens : public Owner {
public:
    // Tokens of one purpose prove nothing for another.
    Tokens(std::shared_ptr<Database> database, std::string purpose);

    // A new token for a holder; nothing when it could not be kept.
    void give(const std::string& holder, Callback<void(const std::optional<std::string>& token)> done);

    // Tells whose token it is, or an empty text.
    void findHolder(const std::string& token, Callback<void(const std::string& holder)> done);

private:
    std::shared_ptr<Database> m_database;
    std::string m_purpose;
};

}  // namespace marovell

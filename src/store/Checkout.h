#pragma once

#include <functional>

#include "core/records/SPaymentInfo.h"
#include "display/Geometry.h"
#include "mvc/Notifier.h"
#include "platform/Owner.h"
#include "platform/phone/Purchases.h"

namespace marovell {

// Buys for real money, and shows the player what he got. It lasts as long as he is signed in, and each purchase keeps
// what it was about: he may change the tab, close the popup or buy something else before the answer comes.
class Checkout : public Owner, Notifier {
public:
    Checkout();

    void buyChips(const SPaymentInfo& pack, Point coinsFrom);
    void buyTicket(const SPaymentInfo& ticket);

    // `thanked` is called when the player has closed the alert that tells of the success.
    void buyGreetingPackage(Task thanked);
    void buySpecialOffer(const SPaymentInfo& offer, Task thanked);

    // `answered` is called however it ends.
    void buySeasonPack(const SPaymentInfo& pack, Task answered);

private:
    // `addsChips` is false when his chips were read since the sale, or he has come to a table: they are shown then.
    using Delivery = std::function<void(bool addsChips)>;

    // Two are the same when his chips weren't read between them, and he neither came to a table nor left one.
    struct Moment {
        Moment();
        bool operator==(const Moment&) const = default;
        int readings;
        bool isInGame;
    };

    void buy(const SPaymentInfo& product, Delivery deliver, Task answered = {});
    void onReport(const PurchaseReport& report);
    void onPurchasedNotice(int goodsText, Task closed = {});
    void showTicket();

    std::shared_ptr<Moment> m_sale;  // of what he has yet to confirm in the store
};

}  // namespace marovell

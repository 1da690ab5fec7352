#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "display/Quad.h"

namespace marovell {

// Small helpers of many screens.
struct CUtilFunctions {
    // The first word of a name.
    static std::string GetParseName(std::string_view name);

    // What darkens the screen behind a dialog; the caller brings it to its size.
    static std::shared_ptr<Quad> DefaultOverlayFactory(double alpha = 0.7);

    // A copy that shares nothing with the original, as long as that holds no pointers.
    template <class Value>
    static Value Clone(const Value& original) {
        return original;
    }

    // A text as part of a url: "a b&c" is "a%20b%26c".
    static std::string encodeURIComponent(std::string_view text);

    // The older way, which some of the web server's pages want on top of that: "{é}" is "%7B%E9%7D", and letters from
    // 256 on are "%u4E00".
    static std::string escape(std::string_view text);

    // Nobody here calls these.

    // The symbol that a country of the currency uses itself: "$" for "USD". Empty for an unknown code.
    static std::string GetCurrencySimbol(std::string_view currencyCode);
    // A price in another currency, with as many decimals as `offset` has noughts: 4.99 at 0.9 and 100 is "4.49".
    static std::string GetDolarToLocalMoney(double price, double rate, double offset, char separator = '.');
};

}  // namespace marovell

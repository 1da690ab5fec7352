#pragma once

namespace marovell {

// The names of the curves for scrolling, which an Ease takes. A name that is written wrong here doesn't compile.
struct Easing {
    // clang-format off
    static constexpr const char
        *Linear_easeNone = "Linear.easeNone", *Regular_easeOut = "Regular.easeOut", *Back_easeOut = "Back.easeOut",
        *Bounce_easeIn = "Bounce.easeIn", *Bounce_easeOut = "Bounce.easeOut", *Bounce_easeInOut = "Bounce.easeInOut",
        *Circ_easeIn = "Circ.easeIn", *Circ_easeOut = "Circ.easeOut", *Circ_easeInOut = "Circ.easeInOut",
        *Cubic_easeIn = "Cubic.easeIn", *Cubic_easeOut = "Cubic.easeOut", *Cubic_easeInOut = "Cubic.easeInOut",
        *Elastic_easeIn = "Elastic.easeIn", *Elastic_easeOut = "Elastic.easeOut", *Elastic_easeInOut = "Elastic.easeInOut",
        *Expo_easeIn = "Expo.easeIn", *Expo_easeOut = "Expo.easeOut", *Expo_easeInOut = "Expo.easeInOut",
        *Quad_easeIn = "Quad.easeIn", *Quad_easeOut = "Quad.easeOut", *Quad_easeInOut = "Quad.easeInOut",
        *Quart_easeIn = "Quart.easeIn", *Quart_easeOut = "Quart.easeOut", *Quart_easeInOut = "Quart.easeInOut",
        *Quint_easeIn = "Quint.easeIn", *Quint_easeOut = "Quint.easeOut", *Quint_easeInOut = "Quint.easeInOut",
        *Sine_easeIn = "Sine.easeIn", *Sine_easeOut = "Sine.easeOut", *Sine_easeInOut = "Sine.easeInOut",
        *Strong_easeIn = "Strong.easeIn", *Strong_easeOut = "Strong.easeOut", *Strong_easeInOut = "Strong.easeInOut";
    // clang-format on
};

}  // namespace marovell

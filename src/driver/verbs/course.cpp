// Time, chance, and steps that lead other steps.

#include "driver/verbs/Verbs.h"

namespace marovell {
namespace {

void letTimePass(Script& script, Words& words) {
    script.player();
    script.playground().loop.advance(words.time());
}

// The date jumps; no timer and no frame runs for that.
void later(Script& script, Words& words) {
    script.playground().loop.startDate += words.time();
}

void seed(Script& script, Words& words) {
    script.playground().loop.random().seed(std::uint64_t(words.number()));
}

void doSteps(Script& script, Words& words) {
    const std::string name = words.word();
    script.playSteps(name, words);
}

void turnTo(Script& script, Words& words) {
    script.turnTo(words.word());
}

// The rest of the line is a step.
void stepWhile(Script& script, Words& words, const std::function<bool()>& condition) {
    // Moves the words out of the line, so that the caller finds none left over even when the
    // condition is false from the start. Each round gets a copy of its own, because a step uses up
    // its words.
    const Words step = std::exchange(words, Words(""));
    while (condition()) {
        Words once = step;
        script.step(once);
    }
}

void repeat(Script& script, Words& words) {
    // The count is taken while the lambda is made, before stepWhile empties the line. With 3 the
    // step runs at 3, 2 and 1 and stops at 0; zero or less runs nothing.
    stepWhile(script, words, [left = words.number()]() mutable { return left-- > 0; });
}

void when(Script& script, Words& words) {
    const std::string name = words.word();
    // isFirst falls at the first check, so the step runs once at most, and nothing is waited for.
    stepWhile(script, words,
              [&, isFirst = true]() mutable { return std::exchange(isFirst, false) && script.player().reach(name); });
}

void stepUntil(Script& script, Words& words) {
    const std::string name = words.word();
    // Looks before each step, so none runs if the name is already seen. After 2000 steps the next
    // check throws without looking.
    stepWhile(script, words, [&, left = 2000]() mutable {
        if (left-- == 0) throw std::runtime_error("\"" + name + "\" is never seen");
        return !script.player().sees(name);
    });
}

}  // namespace

Verbs courseVerbs() {
    // Static, because Verbs is only a view and must not outlive the table.
    static constexpr Verb verbs[] = {{"wait", letTimePass}, {"later", later},   {"seed", seed}, {"do", doSteps},
                                     {"as", turnTo},        {"repeat", repeat}, {"if", when},   {"before", stepUntil}};
    return verbs;
}

}  // namespace marovell

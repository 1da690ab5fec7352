/*
 * Marks the letters after which a new line may begin: first by the rule for neighbouring pairs,
 * then by libthai's dictionary, which adds breaks within each run of Thai letters.
 */
#include "display/text/LineBreaks.h"

#include <thai/thwbrk.h>

#include <string>

namespace marovell {
namespace {

bool isThai(char32_t letter) {
    return letter >= 0x0E00 && letter < 0x0E80;
}

}  // namespace

std::vector<bool> LineBreaks::after(std::u32string_view text) {
    std::vector<bool> breaks(text.size());
    for (std::size_t i = 1; i < text.size(); ++i) breaks[i - 1] = between(text[i - 1], text[i]);
    for (std::size_t i = 0; i < text.size(); ++i) {
        const std::size_t begin = i;
        while (i < text.size() && isThai(text[i])) ++i;
        if (i > begin) addThaiWords(text, begin, i, breaks);
    }
    return breaks;
}

void LineBreaks::addThaiWords(std::u32string_view text, std::size_t begin, std::size_t end, std::vector<bool>& breaks) {
    if (!m_thaiWords) {
        ThBrk* const dictionary = th_brk_new(nullptr);
        // The breaks found by pairs remain, and the next Thai run tries to load the dictionary
        // again.
        if (!dictionary) return;
        m_thaiWords = {dictionary, th_brk_delete};
    }
    const std::wstring run(text.begin() + begin, text.begin() + end);
    std::vector<int> words(run.size());
    const int count = th_brk_wc_find_breaks(m_thaiWords.get(), run.c_str(), words.data(), words.size());
    // A position counts the letters before the break: 3 in a run that begins at 4 marks letter 6.
    for (int i = 0; i < count; ++i) breaks[begin + words[i] - 1] = true;
}

}  // namespace marovell

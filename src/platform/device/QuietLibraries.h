#pragma once

namespace marovell {

// While it lives, nothing reaches the terminal's error stream. For calls in which libraries print what they didn't
// find, although the program goes on well without it.
class QuietLibraries {
public:
    QuietLibraries();
    ~QuietLibraries();
    QuietLibraries(const QuietLibraries&) = delete;
    QuietLibraries& operator=(const QuietLibraries&) = delete;

private:
    int m_terminal = -1;
};

}  // namespace marovell

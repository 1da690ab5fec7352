#pragma once

namespace marovell {

// How the row of cities moves: it follows a finger as far as its ends allow, and then glides to the city that it was
// thrown towards. Places are the row's x in its window.
class RowMotion {
public:
    static constexpr int cities = 4;

    explicit RowMotion(double x) : m_x(x), m_nBeforeScrollMove(x) {}

    double x() const { return m_x; }
    int current() const { return m_iCurrentIdx; }  // the city that it rests on, or glides to

    void glideTo(int city);
    void jumpTo(int city);
    void step();  // once a frame

    void grab(double fingerX);
    void drag(double fingerX);
    void release();

private:
    double m_x;
    int m_iCurrentIdx = 0;
    bool m_isGliding = false;
    double m_nCurrentX = 0;      // of the finger, at its last step that counted
    double m_nBeforeScrollMove;  // the row before that step
};

}  // namespace marovell

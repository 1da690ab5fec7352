#pragma once

#include "display/Container.h"

namespace marovell {

class TextField;

// A red spot with a count, the middle at 0,0. It grows wider with its digits, and is hidden while there is nothing to
// count.
class Badge : public Container {
public:
    Badge();

    void count(int count);

private:
    std::shared_ptr<Node> m_back;
    std::shared_ptr<TextField> m_number;
};

}  // namespace marovell

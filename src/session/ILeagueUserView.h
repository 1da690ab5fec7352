#pragma once

#include <memory>

#include "platform/Loop.h"

namespace marovell {

class Node;

// The bar with the league's ranking, as the league manager and the table know it. The root view owns it.
class ILeagueUserView {
public:
    virtual ~ILeagueUserView() = default;

    virtual std::shared_ptr<Node> node() = 0;  // the table takes it into its own tree

    virtual bool isDown() const = 0;  // or on its way there

    // Comes down, and after some seconds asks for the ranking, and perhaps for the prize pool.
    virtual void ShowDialog(Duration delay, bool bReqPrizePool) = 0;
    virtual void HideDialog(bool bImmediately) = 0;
    virtual void CancelHideDialog() = 0;

    virtual void RefreshLeagueInfo() = 0;  // the prize pool has changed
};

}  // namespace marovell

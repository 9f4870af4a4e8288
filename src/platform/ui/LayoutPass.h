#pragma once

namespace engine {

class Node;

// Arranges the layout groups in which something changed. The loop runs it before each picture; branches
// without a change cost nothing.
class LayoutPass {
public:
    static void Run();
    static void Run(Node& branch);

private:
    static bool RunBelow(Node& branch);  // whether anything had changed
};

}  // namespace engine

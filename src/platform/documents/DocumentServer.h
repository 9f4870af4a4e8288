#pragma once

#include "platform/documents/Documents.h"

namespace engine {

// The embedded document service that stands in for a hosted one. It keeps its data in the data folder,
// judges by access rules, and does what a server does by itself: it hands out the seed documents and
// rebuilds top lists. The game talks to it through Documents only; play scripts and the tools use it to
// act as somebody else. A hosted service refuses that: there the studio works in the project's console.
class DocumentServer {
public:
    // Reads and writes with all rights, as another device or the studio would. Listeners hear of it.
    static Task<Document> Read(DocumentPath path);
    static Task<> Write(DocumentWrite write);
    static Task<bool> IsAdmin(std::string uid);
};

}  // namespace engine

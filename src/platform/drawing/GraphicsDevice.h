#pragma once

struct SDL_Renderer;

namespace engine {

// The renderer that all drawing shares, for the classes of this folder only. Without a window it draws
// into memory and is made when somebody first needs it.
class GraphicsDevice {
public:
    static SDL_Renderer& Renderer();
    static void Close();
    // Another number whenever the renderer was replaced; textures of an older one are gone.
    static int Id() { return id; }

private:
    static inline int id = 0;
};

}  // namespace engine

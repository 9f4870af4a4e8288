#pragma once

namespace orvanthal {

// Makes the components that the battle's templates may name known to the template files.
class BattleComponents {
public:
    static void Register();
};

}  // namespace orvanthal

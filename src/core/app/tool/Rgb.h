#pragma once

#include "platform/base/Color.h"

namespace orvanthal {

// A colour as designers write it, with its channels from 0 to 255.
constexpr engine::Color Rgb(int r, int g, int b, float alpha = 1) {
    return {static_cast<float>(r) / 255, static_cast<float>(g) / 255, static_cast<float>(b) / 255, alpha};
}

}  // namespace orvanthal

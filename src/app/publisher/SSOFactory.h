#pragma once
// The publisher of the running edition:
//
//     SSOFactory::getInstance().pay({.productId = id, .extInfo = receiver}, [] { ... });

#include "app/publisher/SSOAdapter.h"

namespace SSOFactory {

// The same one as long as the edition runs, also through soft restarts.
SSOAdapter& getInstance();

}  // namespace SSOFactory

#pragma once
// The publisher of the running edition:
//
//     SSOFactory::getInstance().pay({.productId = id, .extInfo = receiver}, [] { ... });

#include "app/util/ssoUtil/SSOAdapter.h"

namespace SSOFactory {

// Chosen at the first call and kept, as the edition is, through soft restarts.
SSOAdapter& getInstance();

}  // namespace SSOFactory

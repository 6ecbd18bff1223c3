#pragma once
// The adapters, each made by the file of its publisher.

#include <memory>

#include "app/publisher/SSOAdapter.h"

using MakeAdapter = std::unique_ptr<SSOAdapter> (*)();

std::unique_ptr<SSOAdapter> makeOrvelAndroidZH();
std::unique_ptr<SSOAdapter> makeOrvelAndroidRu();
std::unique_ptr<SSOAdapter> makeOrvelIOSZH();
std::unique_ptr<SSOAdapter> makeKestryAndroidVN();
std::unique_ptr<SSOAdapter> makeKestryIOSVN();
std::unique_ptr<SSOAdapter> makeHalvaneAndroidEn();
std::unique_ptr<SSOAdapter> makeHalvaneAndroidEnH5();
std::unique_ptr<SSOAdapter> makeBexwellAndroidZh();
std::unique_ptr<SSOAdapter> makeQZAndroidTw();
std::unique_ptr<SSOAdapter> makeQZIosTw();
std::unique_ptr<SSOAdapter> makeVaskAndroidSeaEn();
std::unique_ptr<SSOAdapter> makeVaskIOSVN();

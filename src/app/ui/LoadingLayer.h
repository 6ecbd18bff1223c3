#pragma once
// Covers the screen while a request is under way: no touch gets through, and after half a second a
// spinner shows. Waits overlap, so they are counted.

#include "app/ui/Window.h"

class LoadingLayer : public Node {
public:
    explicit LoadingLayer(bool hideAni);

    static constexpr int LOADINGLAYER_TAG = static_cast<int>(Height::Loading);

private:
    void spin(bool visible);
};

// Every raise needs its lower; screens hold a LoadingMask instead. Without the spinner it only blocks.
void addLoadingMask(bool hideAni = false);
void removeLoadingMask();
// A soft restart begins without a mask, and with a new count: what the old session still holds does not touch it.
void clearLoadingMask();

// Raised as long as it exists.
class LoadingMask {
public:
    explicit LoadingMask(bool hideAni = false);
    ~LoadingMask();
    LoadingMask(const LoadingMask&) = delete;
    LoadingMask& operator=(const LoadingMask&) = delete;

private:
    const int session_;
};

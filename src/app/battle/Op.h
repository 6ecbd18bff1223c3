#pragma once
// An operation that scripts may replace on a single object: one unit, one skill, one buff.
//
//     void updateBase(double dt);                      // in the class: what the operation does by itself
//     Op<&Unit::updateBase> update{this};              // everybody calls unit.update(dt)
//
//     unit.update.override([](auto base, Unit& unit, double dt) {   // in a script
//         base(dt);
//     });
//
// Until somebody replaces it, a call goes straight to the method. Replacements stack: the newest runs
// first, and `base` is whatever was in place before it. A replacement is kept for as long as its object;
// what it captures must live as long.

#include <type_traits>
#include <utility>

#include "app/battle/Recycler.h"

namespace ed {

template <auto Method>
class Op;

template <class Self, class Result, class... Arguments, Result (Self::*Method)(Arguments...)>
class Op<Method> {
    struct Layer {
        std::shared_ptr<Layer> below;

        virtual ~Layer() = default;
        virtual Result run(Self& self, Arguments... arguments) = 0;
    };

public:
    class Base {
    public:
        Base(Self& self, Layer* layer) : self_(self), layer_(layer) {}
        Result operator()(Arguments... arguments) const { return call(self_, layer_, arguments...); }

    private:
        Self& self_;
        Layer* layer_;
    };

    explicit Op(Self* self) : self_(*self) {}
    Op(const Op&) = delete;
    Op& operator=(const Op&) = delete;

    Result operator()(Arguments... arguments) const { return call(self_, top_.get(), arguments...); }

    template <class Replacement>
    requires std::is_invocable_r_v<Result, Replacement&, Base, Self&, Arguments...>
    void override(Replacement replacement) {
        struct Replaced final : Layer {
            Replacement replacement;

            explicit Replaced(Replacement&& given) : replacement(std::move(given)) {}
            Result run(Self& self, Arguments... arguments) override {
                return replacement(Base(self, this->below.get()), self, arguments...);
            }
        };
        std::shared_ptr<Layer> layer = make<Replaced>(std::move(replacement));
        layer->below = std::move(top_);
        top_ = std::move(layer);
    }

private:
    static Result call(Self& self, Layer* layer, Arguments... arguments) {
        return layer ? layer->run(self, arguments...) : (self.*Method)(arguments...);
    }

    Self& self_;
    std::shared_ptr<Layer> top_;
};

}  // namespace ed

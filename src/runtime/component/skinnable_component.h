#pragma once

#include "runtime/component/component.h"

namespace rillex {

class Skin;

// A control whose looks are a skin of their own, found by the style "skinClass": the text name of a class, or a
// SkinFactory.
class SkinnableComponent : public Component {
public:
    SkinnableComponent();
    ~SkinnableComponent() override;

    Skin* skin() const { return _skin.get(); }

    void setEnabled(bool enabled) override;

protected:
    void createChildren() override;
    void styleChanged(const QString& key) override;
    void commitProperties() override;
    void measure() override;
    void updateDisplayList(double width, double height) override;

    virtual QString currentSkinState() const;
    void invalidateSkinState() { invalidateProperties(); }

    // The names of the parts that the control works with, and what it does as they come and go.
    virtual QStringList partNames() const { return {}; }
    virtual void partAdded(const QString& /*name*/, DisplayObject* /*part*/) {}
    virtual void partRemoved(const QString& /*name*/, DisplayObject* /*part*/) {}
    virtual Ref<Skin> createDefaultSkin(); // where no style names one

private:
    void attachSkin();
    void detachSkin();

    Ref<Skin> _skin;
    Value _skinClass; // that it was made from
};

class SkinFactory : public Object {
public:
    explicit SkinFactory(std::function<Ref<Skin>()> create) : create(std::move(create)) {}
    std::function<Ref<Skin>()> create;
};

} // namespace rillex

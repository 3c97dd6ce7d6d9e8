#pragma once

#include "runtime/asset/artwork_library.h"
#include "runtime/asset/asset_loader.h"
#include "runtime/object/attempt.h"
#include "runtime/xml/author_log.h"

namespace rillex {

// What a resource is made into, and how it is loaded. There are QImage, Xml, QByteArray, Asset (a picture together with
// its bytes) and Ref<ArtworkLibrary>. The fault is empty when all went well.
template <typename T>
void loadResource(const QString& root, const QString& path, const Callback<const T&, const QString& /*fault*/>& loaded);
template <> void loadResource(const QString&, const QString&, const Callback<const QImage&, const QString&>&);
template <> void loadResource(const QString&, const QString&, const Callback<const Xml&, const QString&>&);
template <> void loadResource(const QString&, const QString&, const Callback<const QByteArray&, const QString&>&);
template <> void loadResource(const QString&, const QString&, const Callback<const Asset&, const QString&>&);
template <> void loadResource(const QString&, const QString&, const Callback<const Ref<ArtworkLibrary>&, const QString&>&);

// Resources by a key, each loaded once however many ask for it.
//
//     _themes.request(name, resourceRoot(), u"themes/"_s + name + u".xml"_s, { this, &Chart::takeTheme });
//
// Every request is answered exactly once: inside the call when the resource is there, else when its load has ended. A
// load that fails gives one line in the log and an empty T to all who waited, and is forgotten: the next request tries
// again. All askers get the same Xml tree, so whoever changes it takes a copy.
template <typename T>
class ResourceCache {
public:
    using Answer = Callback<const T&>;
    using Loaded = Callback<const T&, const QString& /*fault*/>;

    ResourceCache() = default;
    // The line that tells of a failure begins with this text.
    explicit ResourceCache(const QString& complaint) { _state->complaint = complaint; }
    ResourceCache(const ResourceCache&) = delete;
    ResourceCache& operator=(const ResourceCache&) = delete;

    void request(const QString& key, const QString& root, const QString& path, const Answer& answer)
    {
        request(key, [&](const Loaded& loaded) { loadResource<T>(root, path, loaded); }, answer);
    }
    void request(const QString& root, const QString& path, const Answer& answer) { request(joinedPath(root, path), root, path, answer); }

    // With a load of one's own, which is started inside the call, and only when none is under way for the key.
    void request(const QString& key, const std::function<void(const Loaded&)>& load, const Answer& answer)
    {
        if (has(key))
            return answer(value(key));
        const bool isUnderWay = _state->waiting.contains(key);
        _state->waiting[key].append(answer);
        if (!isUnderWay)
            load([state = _state, key](const T& resource, const QString& fault) { state->finish(key, resource, fault); });
    }

    bool has(const QString& key) const { return _state->kept.contains(key); }
    T value(const QString& key) const { return _state->kept.value(key); } // empty when it is not there
    QStringList keys() const { return _state->kept.keys(); }
    void insert(const QString& key, const T& resource) { _state->kept.insert(key, resource); }
    void remove(const QString& key) { _state->kept.remove(key); }
    void clear() { _state->kept.clear(); } // loads under way still answer

private:
    struct State {
        void finish(const QString& key, const T& resource, const QString& fault)
        {
            if (fault.isEmpty())
                kept.insert(key, resource);
            else
                logFaultOf(key, u"%1 %2: %3"_s.arg(complaint, key, fault));
            for (const Answer& answer : waiting.take(key))
                attempt(u"the answer to a load"_s, [&] { answer(fault.isEmpty() ? resource : T()); });
        }

        QString complaint = u"Can't load"_s;
        QHash<QString, T> kept;
        QHash<QString, QList<Answer>> waiting;
    };

    std::shared_ptr<State> _state = std::make_shared<State>();
};

} // namespace rillex

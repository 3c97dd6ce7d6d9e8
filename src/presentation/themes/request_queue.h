#pragma once

#include "runtime/event/event_dispatcher.h"

#include <QStringList>

namespace rillex::presentation {

// The base of loaders that fetch one file after another. Requests wait their turn. When one has ended, its own caller is told
// and the loader sends its event; where nothing had to be fetched or waited for, both happen inside the call.
class RequestQueue : public EventDispatcher {
protected:
    explicit RequestQueue(const QString& completionEvent) : _completionEvent(completionEvent) {}

    void request(const QStringList& names, const Callback<>& done);
    virtual void load(const QString& name, const Callback<>& handled) = 0; // calls back once, also after a failure

private:
    struct Request {
        QStringList names; // that are still to be handled
        Callback<> done;
    };
    void proceed();

    QString _completionEvent;
    QList<Request> _requests;
    bool _isLoading = false;
    bool _isProceeding = false;
};

} // namespace rillex::presentation

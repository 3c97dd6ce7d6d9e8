#include "viewer_dialogs.h"

#include "runtime/host/file_dialog.h"

#include <QFileDialog>
#include <QFileInfo>
#include <QMessageBox>

namespace rillex {

static void show(const FileQuestion& question);

// The dialog has asked about the name as it was typed. It is told of no extension: GNOME's would have it added only after its question.
static void finish(const FileQuestion& question, QString path)
{
    const QString extension = u'.' + question.extension;
    if (!path.isEmpty() && question.purpose == FileQuestion::Purpose::Save && !path.endsWith(extension)) {
        path += extension;
        const QString text = u"%1 already exists.\nDo you want to replace it?"_s.arg(QFileInfo(path).fileName());
        constexpr auto answers = QMessageBox::Yes | QMessageBox::No;
        if (QFileInfo::exists(path) && QMessageBox::warning(nullptr, question.title, text, answers, QMessageBox::No) != QMessageBox::Yes)
            return show(question);
    }
    fileDialog::answer(path);
}

static void show(const FileQuestion& question)
{
    auto* dialog = new QFileDialog(nullptr, question.title);
    dialog->setAttribute(Qt::WA_DeleteOnClose);
    dialog->setWindowModality(Qt::ApplicationModal);
    const bool saves = question.purpose == FileQuestion::Purpose::Save;
    dialog->setAcceptMode(saves ? QFileDialog::AcceptSave : QFileDialog::AcceptOpen);
    dialog->setFileMode(saves ? QFileDialog::AnyFile : QFileDialog::ExistingFile);
    QStringList filters;
    for (const auto& [description, patterns] : question.filters)
        filters += u"%1 (%2)"_s.arg(description.section(u" ("_s, 0, 0), patterns.split(u';', Qt::SkipEmptyParts).join(u' '));
    dialog->setNameFilters(filters);
    QObject::connect(dialog, &QDialog::finished,
        [dialog, question](int result) { finish(question, result == QDialog::Accepted ? dialog->selectedFiles().value(0) : QString()); });
    dialog->show();
}

void showFileDialogs()
{
    fileDialog::setHost([](const FileQuestion& question) { show(question); });
}

} // namespace rillex

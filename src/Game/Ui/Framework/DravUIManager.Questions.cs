using System;
using System.Collections.Generic;
using Kessbar;

namespace DravGame;

/// <param name="type">1: one key, which confirms. 2: it can be cancelled. 3: it asks whether to leave, and the main key stays.</param>
/// <param name="leadsOut">Its answer ends the session, so that nothing else needs an answer.</param>
public sealed class PopupQuestion(string title, string text, Action? callback, int type, bool leadsOut)
{
    public string Title => title;
    public string Text => text;
    public Action? Callback => callback;
    public int Type => type;
    public bool LeadsOut => leadsOut;
}

// Questions that have to be answered, one at a time.
public sealed partial class DravUIManager
{
    const string Popup = "PopupPanel";

    /// <summary>Also above the picture between two scenes, which may never go once the session has ended.</summary>
    const int OrderOfLeadingOut = 2010;

    readonly List<PopupQuestion> waitingQuestions = [];
    PopupQuestion? openQuestion;

    /// <summary>
    /// Waits until earlier questions are answered and the scene is loaded. One that leads out replaces them all, at once. A notice that is still to
    /// be read is not told twice.
    /// </summary>
    /// <returns>With it the question can be taken back.</returns>
    public PopupQuestion OpenPopupPanelBase(string title, string text, Action? callback = null, int type = 1, bool leadsOut = false)
    {
        var question = new PopupQuestion(title, text, callback, type, leadsOut);
        if (callback is null && FindNotice(question) is { } known) return known;
        if (leadsOut) ForgetQuestions();
        waitingQuestions.Add(question);
        AskNext();
        return question;
    }

    /// <summary>False once the question is answered.</summary>
    public bool IsAsking(PopupQuestion question) => question == openQuestion || waitingQuestions.Contains(question);

    /// <summary>Closes a question whose answer nobody needs any more.</summary>
    public void TakeBack(PopupQuestion question)
    {
        waitingQuestions.Remove(question);
        if (question == openQuestion && IExistPanel(Popup)) ClosePopupPanel();
    }

    public void ClosePopupPanel()
    {
        openQuestion = null;
        ClosePanel(Popup);
        LuaHelper.GetPanelManager()?.ClearCallBack();
    }

    /// <summary>Every frame. A question that leads out comes again when its panel has gone with the scene.</summary>
    internal void AskNext()
    {
        if (IExistPanel(Popup)) return;
        if (openQuestion is not { LeadsOut: true })
        {
            openQuestion = waitingQuestions.Find(question => question.LeadsOut || !IsLoading);
            if (openQuestion is null) return;
            waitingQuestions.Remove(openQuestion);
        }
        Show(openQuestion);
    }

    internal void ForgetQuestions()
    {
        waitingQuestions.Clear();
        if (IExistPanel(Popup)) ClosePopupPanel();
        openQuestion = null;
    }

    PopupQuestion? FindNotice(PopupQuestion notice)
    {
        if (IsSame(openQuestion) && IExistPanel(Popup)) return openQuestion;
        return waitingQuestions.Find(IsSame);

        bool IsSame(PopupQuestion? known) => known is { Callback: null } && (known.Title, known.Text) == (notice.Title, notice.Text);
    }

    void Show(PopupQuestion question)
    {
        Util.CallMethod("PopupCtrl", "Awake", []);
        if (question.Callback is { } callback) LuaHelper.GetPanelManager()?.onAction.Add(() =>
        {
            openQuestion = null;
            callback();
        });
        Util.CallMethod("PopupCtrl", "Refresh", [question.Title, question.Text, question.Type]);
        if (FindOpen(Popup) is not { } panel) openQuestion = null;
        else if (question.LeadsOut && panel.m_canvas is { } canvas) canvas.Order = OrderOfLeadingOut;
    }
}

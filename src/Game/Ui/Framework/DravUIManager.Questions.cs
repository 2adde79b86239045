using System;
using System.Collections.Generic;
using Kessbar;

namespace DravGame;

/// <param name="type">Buttons of the popup. 1: confirm. 2: confirm and cancel. 3: stay and leave. 4: wait and log out. The callback runs on "confirm", "leave"
/// and "log out"; the other buttons only close the popup.</param>
/// <param name="leadsOut">Whether the answer ends the session, which makes all other questions pointless.</param>
public sealed class PopupQuestion(string title, string text, Action? callback, int type, bool leadsOut)
{
    public string Title => title;
    public string Text => text;
    public Action? Callback => callback;
    public int Type => type;
    public bool LeadsOut => leadsOut;
}

// Questions that the player has to answer, one at a time.
public sealed partial class DravUIManager
{
    const string Popup = "PopupPanel";

    /// <summary>Canvas order of questions that end the session: above the loading screen, which may never close after the session has ended.</summary>
    const int OrderOfLeadingOut = 2010;

    readonly List<PopupQuestion> waitingQuestions = [];
    PopupQuestion? openQuestion;

    /// <summary>
    /// Asks the player a question as soon as earlier ones are answered and the scene is loaded. A question that ends the session replaces all others at once. A
    /// notice without a callback is not added twice.
    /// </summary>
    /// <returns>The question, with which <see cref="TakeBack"/> can withdraw it.</returns>
    public PopupQuestion OpenPopupPanelBase(string title, string text, Action? callback = null, int type = 1, bool leadsOut = false)
    {
        var question = new PopupQuestion(title, text, callback, type, leadsOut);
        if (callback is null && FindNotice(question) is { } known) return known;
        if (leadsOut) ForgetQuestions();
        waitingQuestions.Add(question);
        AskNext();
        return question;
    }

    /// <summary>Whether a question to the player is still waiting or shown.</summary>
    public bool IsAsking(PopupQuestion question) => question == openQuestion || waitingQuestions.Contains(question);

    /// <summary>Withdraws a question to the player that no longer needs an answer.</summary>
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

    /// <summary>
    /// Shows the next question to the player. Runs every frame, so that a question that ends the session opens again when its panel was destroyed with the
    /// scene.
    /// </summary>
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

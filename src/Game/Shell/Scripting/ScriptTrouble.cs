using System.Linq;
using DravGame;
using Engine.Ui;

namespace Kessbar;

/// <summary>Tells the player about script errors. When scripts are so damaged that no panel opens, lets the player start a match or quit.</summary>
public sealed class ScriptTrouble : SceneComponent
{
    const string Template = "Prefabs/UI/ScriptTrouble";
    const int Damaged = 10092, NoLibrary = 10095, FirstMap = 1;

    /// <summary>Seconds without any panel after which the scripts count as broken.</summary>
    const float Patience = 1.5f;

    /// <summary>Seconds for which the notice of a script error is shown.</summary>
    const float NoticeTime = 5;

    string why = "";
    float emptyFor;
    SceneObject? notice;

    /// <summary>True when the player is signed in, but no panel is shown and nothing is being loaded.</summary>
    bool IsNothingShown => MainLoop.Instance?.ctrl.CurrProcType == E_ProcType.PROC_GAME && !DravUIManager.Instance.IsLoading
        && LockstepManager.Instance.Live() is null && GameStateRoot.Instance.CurrentState != GameStateRoot.BattleState
        && DravUIManager.Instance.UIRoot?.Children.Any(panel => panel.Object.Active
            && panel.Object != notice && panel.Object.Below<Canvas>() is not null) != true;

    public override void OnFrame()
    {
        if (LuaState.TakeFailure() is { } failure) ShowNotice(failure);
        // Game time, in which a frame has a longest length: a single slow frame between two panels says nothing about the scripts.
        emptyFor = IsNothingShown ? emptyFor + Clock.FrameTime : 0;
        if (emptyFor > Patience) OfferWayOut();
    }

    /// <summary>Shows the first line of an error for some seconds. The log contains the rest.</summary>
    void ShowNotice(string failure)
    {
        why = failure.Split('\n')[0];
        if (notice.Live() is not null || Show("Notice") is not { } line) return;
        line.Below<Text>()!.Content = string.Format(StringMgr.GetStrByID(eStringTypeEnum.UI, Damaged), why);
        notice = line.Placement.Parent!.Parent!.Object;
        Later(NoticeTime, notice.Destroy);
    }

    /// <summary>Asks whether the player wants to start a match, which needs no scripts, or to quit.</summary>
    void OfferWayOut()
    {
        notice.Live()?.Destroy();
        if (Show("Question") is not { } question) return;
        Text text = question.Placement.Find("Panel/Text")!.Object.Get<Text>()!;
        if (Util.Host is null) text.Content = StringMgr.GetStrByID(eStringTypeEnum.UI, NoLibrary);
        else if (why != "") text.Content += $"\n{why}";
        question.Placement.Find("Panel/Other")!.Object.Get<Button>()!.OnClick.Add(UIQuitGame.QuitGame);
        question.Placement.Find("Panel/Main")!.Object.Get<Button>()!.OnClick.Add(() =>
        {
            question.Placement.Parent!.Parent!.Object.Destroy();
            ProcessDebugLevel.Play(FirstMap, SocketPlayer.FirstHero);
        });
    }

    static SceneObject? Show(string part)
    {
        SceneObject? shown = Pellmar.TemplateHelper.InstantiateAndReset(Template, DravUIManager.Instance.UIRoot)?.Placement.Find("Canvas/" + part)?.Object;
        if (shown is not null) shown.Active = true;
        return shown;
    }
}

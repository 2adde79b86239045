using System.Linq;
using DravGame;
using Engine.Ui;

namespace Kessbar;

/// <summary>Scripts can be damaged or missing. The player is told, and finds a way on where they show no panel at all.</summary>
public sealed class ScriptTrouble : SceneComponent
{
    const string Template = "Prefabs/UI/ScriptTrouble";
    const int Damaged = 10092, NoLibrary = 10095, FirstMap = 1;

    /// <summary>Seconds in which the next panel opens when all is well, and for which a line can be read.</summary>
    const float Patience = 1.5f, NoticeTime = 5;

    string why = "";
    float emptyFor;
    SceneObject? notice;

    /// <summary>The player is signed in, and nothing is there or on its way.</summary>
    bool IsNothingShown => MainLoop.Instance?.ctrl.CurrProcType == E_ProcType.PROC_GAME && !DravUIManager.Instance.IsLoading
        && LockstepManager.Instance.Live() is null && GameStateRoot.Instance.CurrentState != GameStateRoot.BattleState
        && DravUIManager.Instance.UIRoot?.Children.Any(panel => panel.Object.Active
            && panel.Object != notice && panel.Object.Below<Canvas>() is not null) != true;

    public override void OnFrame()
    {
        if (LuaState.TakeFailure() is { } failure) ShowNotice(failure);
        emptyFor = IsNothingShown ? emptyFor + Clock.RealFrameTime : 0;
        if (emptyFor > Patience) OfferWayOut();
    }

    /// <summary>In one line, which goes by itself. The log has the rest.</summary>
    void ShowNotice(string failure)
    {
        why = failure.Split('\n')[0];
        if (notice.Live() is not null || Show("Notice") is not { } line) return;
        line.Below<Text>()!.Content = string.Format(StringMgr.GetStrByID(eStringTypeEnum.UI, Damaged), why);
        notice = line.Placement.Parent!.Parent!.Object;
        Later(NoticeTime, notice.Destroy);
    }

    /// <summary>Offers a match, which needs no scripts.</summary>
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

using System;
using Engine.Ui;
using Pellmar;

namespace DravGame;

/// <summary>A question in the middle of a match. Whatever is answered, it goes. No answer is a no, so that it does not cover the fight.</summary>
public sealed class ConfirmPanel : SceneComponent
{
    const string Template = GameConst.ConfirmUiPrefab;

    const float SecondsToAnswer = 12;

    public Text TitleText = null!, ContentText = null!;
    public Button OkBtn = null!, CancelBtn = null!;

    Action? OkAction, CancelAction;

    /// <param name="cancelAction">Without one there is only one answer.</param>
    public static void Show(string title, string content, Action? okAction, Action? cancelAction)
    {
        if (TemplateHelper.InstantiateAndReset(Template, MapDataPresentation.Instance.RootUI.Live()?.Placement)?.Get<ConfirmPanel>() is not { } panel) return;
        panel.CancelBtn.Object.Active = cancelAction is not null;
        (panel.OkAction, panel.CancelAction) = (okAction, cancelAction);
        (panel.TitleText.Content, panel.ContentText.Content) = (title, content);
    }

    /// <summary>Escape says no. False when nothing is asked.</summary>
    public static bool Refuse()
    {
        foreach (ConfirmPanel panel in MapDataPresentation.Instance.RootUI.Live()?.AllBelow<ConfirmPanel>() ?? [])
        {
            panel.Answer(panel.CancelAction);
            return true;
        }
        return false;
    }

    public override void OnFirstFrame()
    {
        OkBtn.OnClick.Add(() => Answer(OkAction));
        CancelBtn.OnClick.Add(() => Answer(CancelAction));
        if (CancelAction is not null) Later(SecondsToAnswer, () => Answer(CancelAction));
    }

    void Answer(Action? action)
    {
        action?.Invoke();
        Object.Destroy();
    }
}

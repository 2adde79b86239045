using System;
using Engine.Ui;
using Pellmar;
using Wendar;

namespace DravGame;

/// <summary>
/// A question in the middle of a match. Any answer closes it. No answer counts as a refusal after some seconds, so that the question does not cover the fight.
/// </summary>
public sealed class ConfirmPanel : SceneComponent
{
    const string Template = GameConst.ConfirmUiPrefab;

    const float SecondsToAnswer = 12;

    public Text TitleText = null!, ContentText = null!;
    public Button OkBtn = null!, CancelBtn = null!;

    Action? OkAction, CancelAction;

    /// <param name="cancelAction">Called when the player refuses. Null for a question with only one button.</param>
    public static void Show(string title, string content, Action? okAction, Action? cancelAction)
    {
        if (TemplateHelper.InstantiateAndReset(Template, MapDataPresentation.Instance.RootUI.Live()?.Placement)?.Get<ConfirmPanel>() is not { } panel) return;
        panel.CancelBtn.Object.Active = cancelAction is not null;
        (panel.OkAction, panel.CancelAction) = (okAction, cancelAction);
        (panel.TitleText.Content, panel.ContentText.Content) = (title, content);
    }

    public void Refuse() => Answer(CancelAction);

    public override void OnFirstFrame()
    {
        SoundAdaptor.LetKeysClick(Object);
        OkBtn.OnClick.Add(() => Answer(OkAction));
        CancelBtn.OnClick.Add(Refuse);
        if (CancelAction is not null) Later(SecondsToAnswer, Refuse);
    }

    void Answer(Action? action)
    {
        action?.Invoke();
        Object.Destroy();
    }
}

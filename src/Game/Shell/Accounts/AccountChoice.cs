using System;
using System.Collections.Generic;
using System.Globalization;
using Engine.Content;
using Engine.Ui;

namespace DravGame;

/// <summary>Asks who plays in this window, where several players share a folder of saved data.</summary>
sealed class AccountChoice : SceneComponent
{
    const string Panel = "AccountChoicePanel", Row = "Ui/AccountKey";

    public Placement Rows = null!;
    public Button Newcomer = null!;

    public static bool IsOpen => DravUIManager.Instance.GetPanel(Panel) is not null;

    /// <param name="choose">Called with the chosen player, who may be a new one.</param>
    public static void Open(IEnumerable<SavedAccount> players, Action<SavedAccount> choose)
    {
        Close();
        SceneObject screen = SceneObject.Copy(Store.Load<SceneObject>("Prefabs/UI/" + Panel)!, DravUIManager.Instance.UIRoot);
        screen.Name = Panel;
        AccountChoice panel = screen.Get<AccountChoice>()!;
        SceneObject template = Store.Load<SceneObject>(Row)!;
        foreach (SavedAccount player in players) panel.Show(player, SceneObject.Copy(template, panel.Rows), choose);
        panel.Newcomer.OnClick.Add(() => Choose(new SavedAccount(), choose));
        // Enter presses the gold button: the player who was here last, or a new one where there is nobody to choose.
        SceneObject next = panel.Rows.Children is [var latest, ..] ? latest.Object : panel.Newcomer.Object;
        next.Get<KeyButton>()!.Colour = Palette.Get("gold");
    }

    public static void Close() => DravUIManager.Instance.GetPanel(Panel)?.Destroy();

    void Show(SavedAccount player, SceneObject row, Action<SavedAccount> choose)
    {
        DravUIUtility.SetText(row.Placement.Find("Text")?.Object, player.Record!.Name);
        if (row.Placement.Find("Face/Avatar")?.Object.Get<Image>() is { } face)
            face.Sprite = DravUIUtility.GetSpriteFromSheet("Images/StarAvatars/Lobby_head_" + player.Record.Face.ToString(CultureInfo.InvariantCulture));
        row.Get<Button>()!.OnClick.Add(() => Choose(player, choose));
    }

    static void Choose(SavedAccount player, Action<SavedAccount> choose)
    {
        Close();
        choose(player);
    }
}

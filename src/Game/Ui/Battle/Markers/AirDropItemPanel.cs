using System;
using System.Collections.Generic;
using System.Globalization;
using Engine.Ui;

namespace DravGame;

/// <summary>Shows marks that point at places off the screen, such as the goal of the match or team-mates. Also announces crates from the sky.</summary>
public sealed class AirDropItemPanel : SceneComponent
{
    /// <summary>Difference between the id of a hero and the id of the icon with that hero's face, for marks that point at team-mates.</summary>
    public const int PLAYER_ID_BASE = 100000;

    public const int InvalidDropItemIndex = -1;

    const string Template = "Prefabs/UI/AirDrop/PreDropItem.prefab";
    const int PoolSize = 20;
    const float TipShowTime = 5;

    [Saved] SceneObject? dropItemRoot, textTipRoot;
    [Saved] Text? textTip;

    readonly Dictionary<int, PreDropItemActor> marks = [];
    string message = "";
    float tipLeft;
    int nextIndex;

    public override void OnCreated()
    {
        if (dropItemRoot is not null) PoolManager.Instance.CreatePool(Template, null, PoolSize, 0, dropItemRoot);
    }

    /// <summary>Adds a mark that points at a place. Returns its number, or <see cref="InvalidDropItemIndex"/>.</summary>
    /// <param name="itemID">Id of the icon that the mark shows: a row in the table of arrows, or an item. -1 for the icon of the template.</param>
    public int AddPreDropItem(Func<Vec3> locator, int itemID, bool isSurvival, Action<PreDropItemActor>? onCreateComplete)
    {
        if (PoolManager.Instance.Create<PreDropItemActor>(Template, null, Vec3.Zero, Quat.Identity, dropItemRoot, 1) is not { } mark)
            return InvalidDropItemIndex;
        mark.Placement.LocalScale = Vec3.One;
        mark.Init(locator, itemID);
        marks.Add(nextIndex, mark);
        onCreateComplete?.Invoke(mark);
        return nextIndex++;
    }

    public void RemovePreDropItem(int itemIndex)
    {
        if (itemIndex < 0) MDebug.LogError("itemIndex is out of range!");
        else if (marks.Remove(itemIndex, out var mark)) mark.Release();
    }

    public bool ContainsItemIndex(int index) => marks.ContainsKey(index);
    public PreDropItemActor? GetPreDropItemActorByIndex(int itemIndex) => marks.GetValueOrDefault(itemIndex);

    /// <summary>Shows on a team-mate's mark whether the hero is down, and how much of the time to revive the hero has passed, from 0 to 1.</summary>
    public void UpdateDyingState(int index, bool isDying, float percent)
    {
        if (marks.TryGetValue(index, out var mark)) mark.UpdateDyingState(isDying, percent);
    }

    /// <param name="message">Announcement of a crate from the sky. "{0}" is replaced by the seconds for which the announcement is still shown.</param>
    public void ShowTipText(string message)
    {
        (this.message, tipLeft) = (message, TipShowTime);
        if (textTip is not null) textTip.Content = GetTipText();
        if (textTipRoot is not null) textTipRoot.Active = true;
    }

    public override void OnFrame()
    {
        if (tipLeft <= 0 || textTip is null) return;
        textTip.Content = GetTipText();
        tipLeft -= LockstepManager.CountdownStep;
        if (tipLeft <= 0) textTipRoot!.Active = false;
    }

    /// <summary>Announcement of a crate from the sky, with the seconds for which it is still shown; in the last second with a decimal.</summary>
    string GetTipText() => message.Replace("{0}",
        tipLeft > 1 ? $" {(int)tipLeft + 1} " : MathF.Max(tipLeft, 0).ToString("0.0", CultureInfo.InvariantCulture));
}

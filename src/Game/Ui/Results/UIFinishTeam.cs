using System.Collections.Generic;
using System.Linq;
using Engine.Ui;

namespace DravGame;

/// <summary>The players of one team after a match, below its name and score.</summary>
public sealed class UIFinishTeam : SceneComponent
{
    const int Grown = 10130;

    /// <summary>Brightness of a heading compared with its team's colour: white letters can be read even on orange.</summary>
    const float HeadLight = 0.66f;

    public Image Head = null!;
    public Text NameText = null!, ScoreText = null!;

    /// <summary>Caption of the players' assists; in the growth mode, of their points.</summary>
    public Text HelpedText = null!;

    /// <summary>Caption of the players' damage. Hidden for matches from the history, which does not store damage.</summary>
    public Text DamageText = null!;

    /// <summary>Rows of the team's players. The template has the first row, the others are copies.</summary>
    public List<UIFinishItem> Rows = [];

    /// <summary>Shows the players of a team, the best one first.</summary>
    public void Show(IEnumerable<DravBattlePlayer> players, DravBattlePlayer? best, string? score)
    {
        if (Rows is not [{ } model, ..])
        {
            MDebug.LogError("not sign prefab.");
            return;
        }
        ScoreText.Content = score ?? "";
        DamageText.Object.Active = !SettlementSystem.Instance.IsOld;
        if (SettlementSystem.IsGrowth) HelpedText.Content = StringMgr.GetStrByID(eStringTypeEnum.UI, Grown);
        DravBattlePlayer[] sorted = [.. players.OrderByDescending(SettlementSystem.WorthOf)];
        while (Rows.Count < sorted.Length) Rows.Add(SceneObject.Copy(model.Object, model.Placement.Parent).Get<UIFinishItem>()!);
        for (int i = 0; i < Rows.Count; i++)
        {
            Rows[i].Object.Active = i < sorted.Length;
            if (i < sorted.Length) Rows[i].RefreshData(sorted[i], sorted[i] == best);
        }
    }

    /// <summary>Takes less room, so that a table with three teams shows all players without scrolling.</summary>
    public void Tighten()
    {
        Object.Get<RowLayout>()!.Spacing = 4;
        var head = (RectPlacement)Head.Placement;
        head.SizeDelta = head.SizeDelta with { Y = 40 };
    }

    /// <summary>
    /// Sets the colour of the team in its heading and rows. Call this before <see cref="Show"/>, because new rows are copies of the first one.
    /// </summary>
    public void Paint(Colour colour)
    {
        Head.Colour = (colour * HeadLight).WithAlpha(1);
        foreach (UIFinishItem row in Rows) row.Face.Colour = colour;
    }
}

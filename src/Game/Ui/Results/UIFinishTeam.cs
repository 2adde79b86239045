using System.Collections.Generic;
using System.Linq;
using Engine.Ui;

namespace DravGame;

/// <summary>The players of one team after a match, below its name and score.</summary>
public sealed class UIFinishTeam : SceneComponent
{
    const int Grown = 10130;

    public Image Head = null!;
    public Text NameText = null!, ScoreText = null!;

    /// <summary>Caption of the help that players gave, or of what they have grown where nobody helps.</summary>
    public Text HelpedText = null!;

    /// <summary>Caption of the damage, which the history does not keep.</summary>
    public Text DamageText = null!;

    /// <summary>The first one is there, the others are made after it.</summary>
    public List<UIFinishItem> Rows = [];

    /// <summary>The best player first.</summary>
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

    /// <summary>Before its players are shown.</summary>
    public void Paint(Colour colour)
    {
        Head.Colour = colour;
        foreach (UIFinishItem row in Rows) row.Face.Colour = colour;
    }
}

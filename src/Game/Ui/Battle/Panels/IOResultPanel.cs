using System.Globalization;
using Engine.Ui;
using Engine.Visuals;
using Pellmar;

namespace DravGame;

/// <summary>Shows the player's place at the end of a match of all against all. In the template the pages of all places are hidden.</summary>
public sealed class IOResultPanel : SceneComponent
{
    const string Template = "Prefabs/UI/IOResultPanel.prefab";

    /// <summary>Result page for the first place.</summary>
    public SceneObject node_rank01 = null!;
    /// <summary>Result page for the second place.</summary>
    public SceneObject node_rank02 = null!;
    /// <summary>Result page for the third place and below.</summary>
    public SceneObject node_rank03 = null!;

    public Text text_rank02 = null!, text_rank03 = null!;

    /// <summary>Label with the reason for the player's result; hidden if the match tells none.</summary>
    [Saved] Text reason = null!;

    public Canvas? canvas;

    /// <summary>Creates the panel with the player's place, which the caller must destroy. Null if its template is missing.</summary>
    public static IOResultPanel? Create(int rank)
    {
        var panel = TemplateHelper.InstantiateAndReset(Template, null)?.Get<IOResultPanel>();
        panel?.SetRank(rank);
        return panel;
    }

    public void SetRank(int rank)
    {
        if (canvas.Live() is { } own) own.Camera = DravUIManager.Instance.UIRoot?.Object.Get<CameraView>();
        reason.Content = SettlementSystem.Instance.BattleResultReason;
        reason.Placement.Parent!.Object.Active = reason.Content != "";
        if (rank == 1) node_rank01.Active = true;
        else if (rank < 3) Show(node_rank02, text_rank02, rank);
        else Show(node_rank03, text_rank03, rank);
    }

    static void Show(SceneObject node, Text number, int rank)
    {
        node.Active = true;
        number.Content = rank.ToString(CultureInfo.InvariantCulture);
    }
}

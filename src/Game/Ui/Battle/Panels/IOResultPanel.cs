using System.Globalization;
using Engine.Ui;
using Engine.Visuals;
using Pellmar;

namespace DravGame;

/// <summary>The player's place at the end of a match of all against all. Its template shows none of the places.</summary>
public sealed class IOResultPanel : SceneComponent
{
    const string Template = "Prefabs/UI/IOResultPanel.prefab";

    /// <summary>Pages for the first place, the second, and all others.</summary>
    public SceneObject node_rank01 = null!, node_rank02 = null!, node_rank03 = null!;

    public Text text_rank02 = null!, text_rank03 = null!;

    /// <summary>What the player fell to, where the match knows it.</summary>
    [Saved] Text reason = null!;

    public Canvas? canvas;

    /// <summary>The caller destroys it.</summary>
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

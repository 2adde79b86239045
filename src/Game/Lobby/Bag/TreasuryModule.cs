using System.Collections.Generic;
using DravGame.Framework;
using Engine.Motion;
using Kessbar;
using Pellmar;

namespace DravGame;

/// <summary>Shows the chest on the treasury page and starts the animation of its opening.</summary>
public sealed class TreasuryModule : Singleton<TreasuryModule>
{
    public const string TreasuryBoxModel = "TboxRoot";

    const string Folder = "Character/Treasury/", Show = "Ani_Dy_TBox_Show_Scale/Point002/Eff_Dy_TBox_Show 1", Idle = "Eff_BoxEffect", Panel = "TreasuryPanel";

    public SceneObject? GameObj_TreasuryBox, GameObj_Effect_TreasuryBox;

    static TreasuryPerformance? Page => DravUIManager.Instance.GetPanel(Panel)?.Below<TreasuryPerformance>();

    /// <summary>Puts the chest in the place where other pages show the hero.</summary>
    public void SetUpTreasuryObj()
    {
        if (GameObj_TreasuryBox.Live() is null)
        {
            GameObj_TreasuryBox = TemplateHelper.InstantiateAndReset(Folder + TreasuryBoxModel, null);
            DisableParticleSystem();
            DravUIManager.Instance.CreateUIModel(-1, Vec3.Zero, Vec3.Zero, false);
        }
        Util.CallMethod("TreasuryCtrl", "Awake", []);
        DravUIManager.Instance.ControlModelOnUI(false);
    }

    public void DisableParticleSystem()
    {
        if (GameObj_TreasuryBox.Live() is not { } box) return;
        GameObj_Effect_TreasuryBox = box.Placement.Find(Show)?.Object;
        foreach (Placement effect in GameObj_Effect_TreasuryBox?.Placement.Children ?? []) effect.Object.Active = false;
    }

    /// <param name="items">Ids of the items with their counts, in the order of the cards.</param>
    /// <param name="args">Ids of the won heroes and skins that are replaced by fragments. Column V2 of the item table holds the number of fragments.</param>
    public void PlayTreasuryObj(List<KeyValuePair<int, int>> items, List<int> args) => Page?.ShowGetItems(items, args);

    public void PlayBoxAnim()
    {
        if (GameObj_TreasuryBox.Live() is not { } box) return;
        foreach (ClipPlayer player in box.AllBelow<ClipPlayer>()) player.Play();
        if (box.Placement.Find(Idle) is { } idle) idle.Object.Active = false;
    }

    /// <summary>Shows the next cards of the opened chest after the player has looked at a new hero.</summary>
    public void ReturnToTreasury() => Page?.GoonItemsAnim();

    public void DestroyTreasuryObj()
    {
        GameObj_TreasuryBox.Live()?.Destroy();
        GameObj_TreasuryBox = null;
    }
}

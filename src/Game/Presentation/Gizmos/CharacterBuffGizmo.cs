using System.Collections.Generic;
using DravGame.Skill;

namespace DravGame;

/// <summary>The areas of all buffs on one character: one area for each kind of buff.</summary>
public sealed class CharacterBuffGizmo : PoolCtrl
{
    readonly Dictionary<int, ABuffGizmo> gizmoMap = [];

    public void PlayGizmo(BuffInstance? buff)
    {
        if (buff?.Info is not { GizmoUseTemplate.Length: > 0 } row || gizmoMap.ContainsKey(row.ID)) return;
        var made = PoolManager.Instance.Create<PoolCtrl>(row.GizmoUseTemplate, null, Vec3.Zero, Quat.Identity,
            MapDataPresentation.Instance.RootHalo.Live());
        if (made is not ABuffGizmo gizmo) return;
        gizmo.SetInfo(buff);
        gizmoMap.Add(row.ID, gizmo);
    }

    /// <summary>Removes the area that is drawn for a kind of buff, even if other buffs of this kind go on.</summary>
    public void StopGizmo(BuffInstance? buff)
    {
        if (buff is not null && gizmoMap.Remove(buff.Info.ID, out var gizmo)) Let(gizmo);
    }

    public void Clear()
    {
        foreach (var gizmo in gizmoMap.Values) Let(gizmo);
        gizmoMap.Clear();
    }

    public override void Release()
    {
        base.Release();
        Clear();
    }

    static void Let(ABuffGizmo gizmo)
    {
        if (!gizmo.IsDestroyed) gizmo.Release();
    }
}

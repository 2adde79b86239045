using System;

namespace DravGame;

// The damage, healing and score numbers of a character, and the arc that shows the player where a hit came from.
public partial class CharacterActor
{
    /// <summary>Distance to the attacker, in units, from which on the arc that shows where a hit came from is fully opaque.</summary>
    const float FarHit = 30;

    public void MakePopupText(Damage damage, Vec3 popupDir, VFixedPoint number)
    {
        if (FindPopup(damage) is not { } row) return;
        bool isGreat = damage.IsCritical || damage.IsVital;
        string template = damage.Amount < VFixedPoint.Zero
            ? isGreat ? row.VitalCurePopup : row.CurePopup
            : isGreat ? row.CriticalPopup : row.NormalPopup;
        Pop(template, eHangPoint.Impact, popupDir, number.ToFloat, false);
    }

    public void PopupIOScore(int ioScore) => Pop("Prefabs/UI/DamagePopup/DamagePopup", eHangPoint.Impact, Vec3.Up, ioScore, false);

    public void OnExp(int exp)
    {
        if (!IsRendering || this.owner is not { } owner) return;
        if (exp >= GameConst.LeastExpShown.Whole && TableSkillPopupScriptable.Get()?.GetData(GameConst.ExpPopupId) is { } row)
            Pop(row.ExpPopup, eHangPoint.Headshot, owner.FaceDirection.vec3, exp, true);
    }

    /// <summary>Shows from where the character was hit. Only for the player's own character.</summary>
    public void OnDamaged(Damage damage)
    {
        if (this.owner is not { IsMainChar: true } owner || damage.TotalAmount <= VFixedPoint.Zero) return;
        if (damage.GetCaster() is not { } caster || caster == owner || TableSkillUIScriptable.Get()?.GetData(damage.SkillID) is not { } row) return;
        if (CameraController.MainCamera.Live() is not { } camera) return;
        var arc = PoolManager.Instance.Create<UIHitIndicator>(GameConst.UIHitIndicator, null, Vec3.Zero, Quat.Identity,
            DravUIManager.Instance.m_BattleMainUI.Live()?.RootHitIndicate.Live(), 10);
        if (arc is null) return;
        arc.Placement.LocalPosition = Vec3.Zero;

        Vec3 from = caster.Position.vec3, to = owner.Position.vec3, way = camera.ToPixels(from) - camera.ToPixels(to);
        bool isHeavy = damage.TotalAmount.ToFloat >= GameConst.VitalHitIndicateDamageAmount;
        arc.Placement.LocalScale = isHeavy ? new Vec3(GameConst.VitalHitIndicateScale, GameConst.VitalHitIndicateScale, 1) : Vec3.One;
        if (isHeavy)
            arc.SetDirAndAngle(way, GameConst.VitalHitIndicateFillAmount * 360, GameConst.VitalHitIndicateAlpha, GameConst.VitalHitIndicateDuration);
        else
            arc.SetDirAndAngle(way, row.HitIndicator.ToFloat, MathF.Min(1, Vec3.Distance(from, to) / FarHit), GameConst.NormalHitIndicateDuration);
    }

    /// <summary>Returns the table row that names the templates for the damage's number: the row of the damage itself, else that of its buff or skill.</summary>
    static TableSkillPopup? FindPopup(Damage damage)
    {
        int id = damage.PopupId;
        if (id == 0 && damage.BuffID != 0)
        {
            if (TableSkillBuffScriptable.Get()?.GetData(damage.BuffID) is not { } buff)
            {
                MDebug.LogError("Cann't find buff table with BuffID:" + damage.BuffID);
                return null;
            }
            id = buff.PopupID;
        }
        else if (id == 0)
        {
            if (TableSkillScriptable.Get()?.GetData(damage.SkillID) is not { } skill) return null;
            id = skill.PopupID;
        }
        var row = TableSkillPopupScriptable.Get()?.GetData(id);
        if (row is null) MDebug.LogError("Cann't find popup table with PopupID:" + id);
        return row;
    }

    void Pop(string template, eHangPoint place, Vec3 direction, float number, bool isExp)
    {
        if (GetHangPoint(place, 0) is { } at) PopupText.Create(template, at.Placement.Position, direction, number, isExp);
    }
}

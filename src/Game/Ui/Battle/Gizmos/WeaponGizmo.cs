using System;
using System.Collections.Generic;
using DravGame.Skill;
using Pellmar;

namespace DravGame;

/// <summary>
/// Shows where the weapon in hand is aimed, by the same calculation that the shot itself goes by. Below it stands one gizmo
/// for each column of the skill's UI row that can ask for one, under the column's name.
/// </summary>
public sealed class WeaponGizmo : SceneComponent
{

    /// <summary>Where hidden marks wait.</summary>
    public static readonly Vec3 DummyPos = new(10000, 0, 0);

    /// <summary>Marks on the ground lie this high above the feet.</summary>
    public static float DefaultGizmoYOffset = 0.1f;

    readonly List<AWeaponResult> gizmos = [];

    /// <summary>For each gizmo which skills want it; null when no column asks for it.</summary>
    readonly List<Func<TableSkillUI, bool>?> wishes = [];

    readonly TrajectoryCalculator.Result result = new();
    LockTargetGizmo? lockTargetGizmo;

    static WeaponGizmo() => Framework.StaticState.OnReset(static () => Instance = null);

    public static WeaponGizmo? Instance { get; private set; }

    /// <summary>Result of the last frame in which something was aimed.</summary>
    public TrajectoryCalculator.Result GizmoResult => result;

    public static float GetSkillGizmoYOffset(SkillCondition skillCond) =>
        skillCond.Info.UI is { GizmoYOffsetValue: var own } && own != VFixedPoint.Zero ? own.ToFloat : DefaultGizmoYOffset;

    public override void OnCreated() => Instance = this;

    public override void OnDestroyed()
    {
        if (Instance == this) Instance = null;
    }

    public override void OnFirstFrame()
    {
        foreach (Placement child in Placement.Children)
        {
            if (child.Object.Get<AWeaponResult>() is not { } gizmo) continue;
            gizmos.Add(gizmo);
            wishes.Add(typeof(TableSkillUI).GetProperty(child.Name) is { } column && column.PropertyType == typeof(bool)
                ? column.GetMethod!.CreateDelegate<Func<TableSkillUI, bool>>() : null);
            gizmo.SetActive(false);
        }
        DefaultGizmoYOffset = GameConst.GizmoHeight.Number;
        if (MapDataPresentation.Instance.HudMgr is not { } hud) return;
        lockTargetGizmo = TemplateHelper.InstantiateAndReset("Prefabs/UI/LockTarget", hud.Placement)?.Get<LockTargetGizmo>();
        lockTargetGizmo?.Init(hud.Placement as Engine.Ui.RectPlacement, CameraController.MainCamera);
    }

    public override void OnLateFrame()
    {
        if (FindAim() is not { } aim || aim.Skill.Ui is not { } row)
        {
            CloseAllGizmo();
            return;
        }
        result.ResetError();
        result.ResetLockChar();
        result.AimsAtSpot = aim.Stick.AimsAtSpot;
        aim.Skill.Calculator!.CalculateResult(aim.Hero, aim.Skill, new VInt3(aim.Stick.WorldActualDisplacement), aim.Stick.InputType,
            DravUIManager.Instance.m_BattleMainUI!.IsLockHeadShot, result, TrajectoryCalculator.EUseType.UI);
        for (int i = 0; i < gizmos.Count; i++)
        {
            if (gizmos[i].Live() is not { } gizmo) continue;
            gizmo.Enable = wishes[i]?.Invoke(row) == true;
            if (gizmo.Enable) gizmo.ProcessWeaponResult(aim.Hero, aim.Skill.Slot, result);
        }
        if (aim.Skill.IsMainWeapon() && row.LockCircle && result.LockedChar is { } target) lockTargetGizmo.Live()?.SetTarget(target);
    }

    public void CloseAllGizmo()
    {
        for (int i = 0; i < gizmos.Count; i++)
        {
            if (gizmos[i].Live() is { } gizmo) gizmo.Enable = false;
        }
    }

    /// <summary>The skill whose stick is held, if it could be cast.</summary>
    Aiming? FindAim()
    {
        if (BattleEngine.Current is not { State: BattleEngine.EState.Running } engine
            || engine.GetFocusedCharacter() is not { Alive: true } hero || DravUIManager.Instance.m_BattleMainUI.Live() is not { } hud
            || Aiming.Of(hero, hud.ActiveWeaponJoystickSlot, result) is not { Skill: { Calculator: not null } skill } aim) return null;
        bool isEmpty = skill.Ammo is { } ammo && ammo.MaxAmmo > VFixedPoint.Zero && ammo.CurAmmo <= VFixedPoint.Zero;
        return isEmpty || hero.Info.Energy < skill.Info.EnergyPerAtk ? null : aim;
    }
}

using System;
using System.Collections.Generic;
using DravGame.Skill;
using Pellmar;

namespace DravGame;

/// <summary>
/// Shows where the current weapon is aimed, with the same calculation as the shot itself. Its children are gizmos, each named after the column of the skill's
/// UI row that requests it.
/// </summary>
public sealed class WeaponGizmo : SceneComponent
{

    /// <summary>Position far outside the map, for hidden marks.</summary>
    public static readonly Vec3 DummyPos = new(10000, 0, 0);

    /// <summary>Height above the hero's feet of marks on the ground, in world units.</summary>
    public static float DefaultGizmoYOffset = 0.1f;

    readonly List<AWeaponResult> gizmos = [];

    /// <summary>
    /// Functions that read from a skill's UI row whether the skill requests a gizmo, one for each gizmo. Null if there is no column for the gizmo.
    /// </summary>
    readonly List<Func<TableSkillUI, bool>?> wishes = [];

    readonly TrajectoryCalculator.Result result = new() { IsPreview = true };
    LockTargetGizmo? lockTargetGizmo;

    static WeaponGizmo() => Framework.StaticState.OnReset(static () => Instance = null);

    public static WeaponGizmo? Instance { get; private set; }

    /// <summary>Result of aiming, from the last frame in which a skill was aimed.</summary>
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

    /// <summary>Aiming data of the skill whose stick is held; null if that skill could not be cast.</summary>
    Aiming? FindAim()
    {
        if (BattleEngine.Current is not { State: BattleEngine.EState.Running } engine
            || engine.GetFocusedCharacter() is not { Alive: true } hero || DravUIManager.Instance.m_BattleMainUI.Live() is not { } hud
            || Aiming.Of(hero, AimedSlot(hud), result) is not { Skill: { Calculator: not null } skill } aim) return null;
        bool isEmpty = skill.Ammo is { } ammo && ammo.MaxAmmo > VFixedPoint.Zero && ammo.CurAmmo <= VFixedPoint.Zero;
        return isEmpty || hero.Info.Energy < skill.Info.EnergyPerAtk ? null : aim;
    }

    static int AimedSlot(MainUI hud) =>
        hud.GetWeaponJoystick(Character.MainSkillSlot) is { IsStriking: true } ? Character.MainSkillSlot : hud.ActiveWeaponJoystickSlot;
}

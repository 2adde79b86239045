using System;
using System.Globalization;
using DravGame.Skill;
using Engine.Ui;

namespace DravGame;

/// <summary>Which players see the area of a buff.</summary>
public enum GizmoVisibleType
{
    AlwaysVisual = 1,
    EnemyBaseActorVisual = 2,

    /// <summary>Enemies see the buff's area for a moment when the character who carries the buff hits them.</summary>
    EnemyBaseBeAttack = 3,
    SameCamp = 4,
    OnlySelf = 5,
    OnlyCaster = 6,
}

/// <summary>The area of a buff, flat on the ground below the character who carries the buff.</summary>
public abstract class ABuffGizmo : PoolCtrl
{
    const float AttackVisibleTime = 1;

    public Colour AllyColor = Colour.White, EnemyColor = new(1, 0, 0);

    /// <summary>The character under whom the buff's area lies.</summary>
    protected Character? Owner;

    /// <summary>The character whose skill determines the size of the buff's area.</summary>
    protected Character? Caster;

    protected int SkillId;

    /// <summary>Whether the buff's area turns with its bearer. If not, it keeps the direction in which the bearer aimed when the buff began.</summary>
    protected bool AttachRotate;

    protected Vec3 LockDirection;
    protected GizmoVisibleType VisibleType;

    bool isAttackVisible;
    float attackVisibleHoldTime;

    protected Vec3 Direction => AttachRotate ? Owner!.Actor!.Placement.Forward : LockDirection;

    /// <summary>Picture of the buff's area. It is moved out of sight while there is nothing to show.</summary>
    protected abstract Image? Main { get; }

    public void SetInfo(BuffInstance buff)
    {
        Placement.LocalAngles = new Vec3(90, 0, 0);
        Owner = buff.Target;
        Caster = buff.FromCharacter;
        SkillId = buff.Info.UseSlot;
        AttachRotate = buff.Info.AttachRotate;
        VisibleType = (GizmoVisibleType)buff.Info.GizmoVisibleType;
        if (!AttachRotate) LockDirection = Owner.SkillCastDir.vec3;
        SetGizmoInfo(buff);
        // A new object gets no frame of its own before it is drawn.
        OnFrame();
    }

    protected abstract void SetGizmoInfo(BuffInstance buff);

    /// <summary>Draws the buff's area. Returns false and changes nothing if one of its sizes is unknown.</summary>
    protected abstract bool TryDraw(SkillInfo sizes);

    public override void OnEnabled()
    {
        if (BattleEngine.Current is not null) BattleEvents.CharacterSkillTakeEffectOnTarget.Register(OnHit);
    }

    public override void OnDisabled() => BattleEvents.CharacterSkillTakeEffectOnTarget.Unregister(OnHit);

    public override void OnFrame()
    {
        attackVisibleHoldTime = MathF.Max(attackVisibleHoldTime - Clock.FrameTime, 0);
        isAttackVisible &= attackVisibleHoldTime > 0;
        if (Main.Live() is not { } picture) return;
        bool isShown = GetVisible() && Caster?.GetSkillByID(SkillId) is { } skill && TryDraw(skill.Info);
        picture.Placement.Position = isShown
            ? Owner!.Actor!.Placement.Position + Vec3.Up * WeaponGizmo.DefaultGizmoYOffset
            : DravUIUtility.InfinityPosition3D;
    }

    public bool IsAlly() => Owner?.Engine.GetFocusedCharacter()?.Camp == Owner?.Camp && Owner is not null;

    public Colour GetColor() => IsAlly() ? AllyColor : EnemyColor;

    public bool GetVisible()
    {
        if (Owner?.Actor.Live() is not { } actor || Owner.Engine.GetFocusedCharacter() is null) return false;
        return VisibleType switch
        {
            GizmoVisibleType.EnemyBaseActorVisual => IsAlly() || actor.IsVisible,
            GizmoVisibleType.EnemyBaseBeAttack => IsAlly() || isAttackVisible,
            GizmoVisibleType.SameCamp => IsAlly(),
            GizmoVisibleType.OnlySelf => Owner.IsMainChar,
            GizmoVisibleType.OnlyCaster => Caster is { IsMainChar: true },
            _ => true,
        };
    }

    void OnHit(SkillCondition skill, Character target)
    {
        if (VisibleType != GizmoVisibleType.EnemyBaseBeAttack || !target.IsMainChar || skill.Owner != Owner) return;
        isAttackVisible = true;
        attackVisibleHoldTime = AttackVisibleTime;
    }

    /// <summary>A size of a buff's area in the table: a number, or the name of an attribute of the skill, which is read again in each frame.</summary>
    protected readonly struct Size
    {
        readonly int index = -1;
        readonly float value = -1;

        /// <param name="problem">Returns the line to log for a text that is neither a number nor an attribute, given the reason.</param>
        public Size(string text, Func<string, string> problem)
        {
            index = SkillAttributeBase.GetPropertyIndex(text);
            if (index >= 0 || text.Length == 0) return;
            try { value = float.Parse(text, CultureInfo.InvariantCulture); }
            catch (FormatException mistake) { MDebug.LogError(problem(mistake.Message)); }
        }

        /// <summary>Returns the size of the buff's area; negative if the table gives none.</summary>
        public float In(SkillInfo sizes) => index >= 0 ? sizes[index].ToFloat : value;
    }
}

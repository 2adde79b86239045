// Declarations that Character and its company still owe their components. Delete this file with the first of them.
namespace DravGame;

public partial class Character
{
    public enum DieType { normal, fall }

    public static readonly VFixedPoint H0 = VFixedPoint.Create(0.51f), E0 = VFixedPoint.Create(0.3f);
    /// <summary>
    /// CosTheta0 is a cosine, so a larger value means a smaller angle; 0.7 stands for about 45.6
    /// degrees.
    /// </summary>
    public static readonly VFixedPoint Epsilon = VFixedPoint.Create(0.01f), CosTheta0 = VFixedPoint.Create(0.7f), g = VFixedPoint.Create(20);
    /// <summary>
    /// Static initialisers run from top to bottom, so H0 must stay declared above this vector, or
    /// its height would be read before it is set.
    /// </summary>
    public static readonly VInt3 HInt3 = new(VFixedPoint.Zero, H0, VFixedPoint.Zero);

    public bool IsFalling, IsOnGround, IsForceStopWalking, IsAiming, IsValidDrag, IsLockHeadShot;
    public VFixedPoint HeightToGround;
    public VInt3 AimingVector, SkillCastDir;
    /// <summary>
    /// Zero by default, so Share returns zero for HpPercent instead of dividing, and a heal of 5
    /// gains Min(5, 0 - 0) = 0.
    /// </summary>
    public VFixedPoint MaxHP => default;
    public bool IsDying => false;
    public bool IsOccupyingTrigger => false;
    public bool IsStatsActive(CharacterStateType type) => false;
    public void TurnOffState(CharacterStateType type) { }
    public void SetFaceDirection(VInt3 dir) { }
    public void OnHandleWeaponOper(WeaponOper oper) { }
    public VInt3 CorrectJoystickDir(VInt3 dir, int slot) => dir;
    public void SetSkillAimingVector(int slot, VInt3 vector) { }
    /// <summary>
    /// On null, TriggerSkill(int) returns null without casting.
    /// </summary>
    public Skill.SkillCondition? GetSkillBySlot(int slot) => null;
    public bool IsTeamAllDyingOrDie() => false;
    public void Die(Character? killer, Damage? damage, DieType type) { }
    public void SetVisibleRecursively(bool flag) { }
    public void OnBeRevive() { }
    public void DidRevive() { }
}

public partial class CharacterState
{
    public void TurnOffState() { }
}

public partial class CharacterInfo
{
    /// <summary>
    /// Each instance starts with its own empty list, so it can be looped over without a null check,
    /// unlike UI.
    /// </summary>
    public System.Collections.Generic.List<int> PassiveBuffs { get; set; } = [];
    public TableCharacterBattleUI? UI { get; set; }
}

public static class PropertyDefine
{
    public static void Clamp(string propertyName, ref VFixedPoint value) { }
}

using DravGame.Skill;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>
/// A button that casts its skill as soon as it is pressed. Skills that choose no target of their own are aimed by where in the
/// button's range the player pressed. <see cref="SkillJoystickActor.Init"/> must be called first.
/// </summary>
public sealed class SkillJoystick : WorldJoystick, IPointerDown, IPointerUp, IDrag
{
    /// <summary>Least length of a press's aim vector, in units of the canvas. After shorter ones the skill is aimed in the hero's direction.</summary>
    const float downDispMin = 45;

    /// <summary>Distance ahead of the hero, in units of the world, at which a skill without a target is aimed.</summary>
    const int DefaultDistance = 5;

    const int Nearest = 1, Weakest = 2;
    const int Enemies = -1, TeamMates = 1, NoAim = 2;

    public int Index, SkillSlot, SkillId;

    /// <summary>Whether the skill's button takes presses.</summary>
    public bool IsUnlock;

    public RectPlacement? ActorAnchor;

    Character? mainChar;
    SkillJoystickActor actor = null!;

    public override void OnFirstFrame()
    {
        mainChar = FocusedCharacter;
        if (mainChar is null) MDebug.LogError("InGame MainChar is null!!");
        actor = Object.Get<SkillJoystickActor>()!;
    }

    public override bool IsInputValid() => IsUnlock && base.IsInputValid();

    public void OnPointerDown(PointerEvent e)
    {
        if (!IsInputValid()) return;
        actor.OnPointerDowner(e);
        SkillJoystickActor.ActorInputInfo input = actor.InputInfo;
        if (!input.InputValid) return;
        Vec2 way = input.Position - input.PressPosition;
        OnInputDown(way);
        if (way.Length < downDispMin && FocusedCharacter is { } hero)
            WorldActualDisplacement = (hero.FaceDirection.vec3 with { Y = 0 }).Normalized * 0.1f;
        DravUIManager.Instance.m_BattleMainUI.Live()?.InsertWeaponOper(SkillSlot, (int)InputType.Down, IsValidDrag, Aim(), -1, false);
    }

    public void OnPointerUp(PointerEvent e) { }
    public void OnDrag(PointerEvent e) { }

    VInt3 Aim() => mainChar?.GetSkillBySlot(SkillSlot) is { TargetSelection.SmartSelect: true } skill
        && CalculateSmartCastDir(mainChar, skill, CameraController.MainCamera, out VInt3 aim) ? aim : new VInt3(WorldActualDisplacement);

    /// <summary>
    /// Aims at the nearest or the weakest player on the screen, as the skill demands, or straight ahead when there is none.
    /// </summary>
    static bool CalculateSmartCastDir(Character mainChar, SkillCondition skillCond, CameraView? mainCamera, out VInt3 displacement)
    {
        displacement = VInt3.zero;
        if (mainChar.Engine is not { } engine) return false;
        TableSkillTargetSelect row = skillCond.TargetSelection!;
        if (row.SmartSelectTarget == NoAim) return true;
        VFixedPoint best = VFixedPoint.Create(100000), range = skillCond.Info.MaxRange;
        Character? chosen = null;
        for (var other = engine.GetBegin(CharacterType.Player); other is not null; other = engine.GetNext(other, CharacterType.Player))
        {
            if (!IsWanted(mainChar, other, row.SmartSelectTarget) || !other.IsLiving) continue;
            VFixedPoint distance = mainChar.Position.XZSqrDistance(other.Position);
            VFixedPoint value = row.SmartSelectType switch { Nearest => distance, Weakest => other.CurrHP, _ => best };
            if (value >= best || !row.IgnoreDisLimit && distance > range * range || !WeaponJoystick.IsOnScreen(other, mainCamera)
                || !other.IsExposedToCamp(mainChar.Camp) || !other.CanBeAimmedBy(mainChar)
                || !engine.CalcCanCharacterAimAnother(mainChar, other, range, false)) continue;
            (best, chosen) = (value, other);
        }
        VInt3 point = chosen?.Position ?? mainChar.Position + mainChar.FaceDirection * DefaultDistance;
        displacement = SmartCast.DisplacementTo(mainChar, point, skillCond);
        return true;
    }

    static bool IsWanted(Character mainChar, Character other, int wanted) => wanted switch
    {
        Enemies => other.Camp != mainChar.Camp,
        TeamMates => other != mainChar && other.Camp == mainChar.Camp,
        _ => false,
    };
}

/*
 * Turns changes of character parameters into animation clips played by name. OnCreated fetches the
 * clip player and fills the parameter caches of CharAnimationCtrl; later changes pass through its
 * setters to the Apply methods here, which start a clip or store an aim angle. Subclasses supply
 * clip names, and the turning ones also rotate a bone late in the frame. Drones and mines have an
 * Aim method besides, which AnimationComponent calls directly.
 */
using Engine.Motion;

namespace DravGame;

/// <summary>
/// Animates a model with named clips of the same object. Most models have clips for the simplest actions only; all other actions are
/// ignored.
/// </summary>
public class CacAnimation(string? idle = null, string? dead = null, string? walk = null, string? attack = null) : CharAnimationCtrl
{
    protected ClipPlayer? Animation;

    /// <summary>Culling mode of the model's clips that was set last.</summary>
    protected Culling CullType;

    /// <summary>
    /// A constructor with only optional parameters does not count as parameterless for reflection
    /// or a new() constraint, so this one is declared too. The null argument selects the
    /// constructor above and leaves every clip unset.
    /// </summary>
    public CacAnimation() : this(null) { }

    public override void OnCreated()
    {
        CtrlType = AnimCtrlType.Animation;
        Animation = Object.Get<ClipPlayer>();
        // Empties the caches, so it must come before the loops. They give each parameter the value
        // that Reset would set; without an entry, the setters would log an error and drop the
        // value.
        FillParamIds();
        foreach (int param in Bools) ParamBoolMap[param] = param == (int)ANIM_PARAM.IsAlive;
        foreach (int param in Ints) ParamIntMap[param] = param == (int)ANIM_PARAM.SkillSlot ? -1 : 0;
        foreach (int param in Floats) ParamFloatMap[param] = param is (int)ANIM_PARAM.ActionPlaySpeed or (int)ANIM_PARAM.MoveSpeedRatio ? 1 : 0;
        CullType = Animation?.Culling ?? Culling.Always;
    }

    public override void OnFrame()
    {
        // While no character is followed, IsFar gives null and the culling mode stays as it is.
        if (Animation.Live() is not null && IsFar() is { } isFar) SetCullType(isFar ? Culling.WhenSeen : Culling.Always);
    }

    public void SetCullType(Culling type)
    {
        if (CullType == type || Animation.Live() is not { } player) return;
        CullType = player.Culling = type;
    }

    public override bool IsCtrlReady() => Animation.Live() is not null;
    public override bool IsCtrlActive() => CullType == Culling.Always;

    protected void Play(string? clip)
    {
        if (clip is not null) Animation.Live()?.Play(clip);
    }

    protected bool IsPlaying(string clip) => Animation.Live()?.IsPlaying(clip) == true;

    protected override void ApplyBoolParam(int param, bool value)
    {
        // Without a walk clip, IsMove is ignored altogether; otherwise stopping would play the
        // idle clip over whatever is running, such as an attack.
        if (param == (int)ANIM_PARAM.IsAlive) Play(value ? idle : dead);
        else if (param == (int)ANIM_PARAM.IsMove && walk is not null) Play(value ? walk : idle);
    }

    protected override void ApplyTriggerParam(int param)
    {
        if (param == (int)ANIM_PARAM.TriSkill) Play(attack);
    }

    protected override void ApplyIntParam(int param, int value) { }
    protected override void ApplyFloatParam(int param, float value) { }
    protected override void ResetTriggerParam(int param) { }
}

public sealed class CacMoveMonster() : CacAnimation("Idle", "Dead", "Walk");

public sealed class CacTarget() : CacAnimation(dead: "Ani_Target_01_Dead");

public sealed class CacBox() : CacAnimation(dead: "Hpbox_Open");

public sealed class CacBarrel : CacAnimation
{
    /// <summary>Shows that the barrel is about to burst.</summary>
    public void StartBomb() => Play("Dy_Barrel01");
}

/// <summary>Animates a model whose upper part, a bone, turns toward the aim after the clips have posed it.</summary>
public abstract class CacTurningAnimation(string? idle, string? dead, string? walk, string? attack, int side = 1)
    : CacAnimation(idle, dead, walk, attack)
{
    Placement? node;
    Vec3 rest;
    float vertical, horizontal;

    protected virtual bool CanTurn => true;

    public override void OnCreated()
    {
        base.OnCreated();
        if (Object.Get<CharacterArtInterface>() is not { } art)
        {
            // The node stays null after this, so OnLateFrame turns nothing, but the clips still
            // play.
            MDebug.LogError($"Character prefab[{Name}] need CharacterArtInterface!!");
            return;
        }
        node = art.ManualRotateNode;
        rest = node?.LocalAngles ?? default;
    }

    public override void OnLateFrame()
    {
        // Counts from the rest pose, not from the current angles, so the turn does not add up over
        // the frames. With side 1, a horizontal angle of 30 and a vertical one of 10 add 30 to X
        // and take 10 from Z; with side -1 both signs flip.
        if (CanTurn && node.Live() is { } bone) bone.LocalAngles = new Vec3(rest.X + side * horizontal, rest.Y, rest.Z - side * vertical);
    }

    protected override void ApplyFloatParam(int param, float value)
    {
        // Called only when an angle has changed noticeably or is forced, so both are kept for
        // OnLateFrame, which applies them again in each frame.
        if (param == (int)ANIM_PARAM.AimVerAngle) vertical = value;
        else if (param == (int)ANIM_PARAM.AimWalkAngle) horizontal = value;
    }
}

public sealed class CacNormalMonster() : CacTurningAnimation("Idle", "Dead", "Walk", "Attack");

public sealed class CacMonsterTurret() : CacTurningAnimation("Monster_Turret_Idle", "Monster_Turret_Dead", null, "Monster_Turret_Attack01_Scale");

public sealed class CacRobot() : CacTurningAnimation("Ani_Turret_Idle", "Ani_Turret_Dead", null, "Ani_Turret_Shoot_Loop", side: -1);

/// <summary>Animates a drone that rises over its owner's target.</summary>
public abstract class CacDrone(string aim) : CacAnimation
{
    public void Aim() => Play(aim);
    /// <summary>
    /// AnimationComponent.Hover checks this first, so that repeated calls start neither the clip
    /// nor the cue again while the clip runs.
    /// </summary>
    public bool IsAim() => IsPlaying(aim);
}

public sealed class CacScoutDrone() : CacDrone("Ani_ScoutDrone_Aim");

/// <summary>Animates the scout drone of one particular skin.</summary>
public sealed class CacScoutDrone_02() : CacDrone("ScoutDroner_02_Aim");

/// <summary>Animates a mine, which unfolds when it is armed and then lies in wait.</summary>
public abstract class CacMine : CacAnimation
{
    const string Born = "Turret_02_Born";

    bool isBorn;

    public override void OnEnabled() => isBorn = false;

    public void Aim()
    {
        if (Animation.Live() is null) return;
        isBorn = true;
        Play(Born);
    }

    public override void OnFrame()
    {
        base.OnFrame();
        // Waits until the unfolding clip has ended, then starts the waiting clip. Clearing the
        // flag makes this happen once for each call of Aim.
        if (!isBorn || IsPlaying(Born)) return;
        Play("Turret_02_Idle02");
        isBorn = false;
    }
}

/// <summary>
/// AnimationComponent.Init looks up controllers by class name. After a renaming, a table row with
/// the old name would get a CacAnimator instead.
/// </summary>
public sealed class CacItemMine1 : CacMine;
public sealed class CacItemMine2 : CacMine;
public sealed class CacItemMine3 : CacMine;
public sealed class CacItemMine4 : CacMine;
public sealed class CacItemMine5 : CacMine;
public sealed class CacItemBoomMine1 : CacMine;
public sealed class CacItemBoomMine2 : CacMine;
public sealed class CacItemBoomMine3 : CacMine;
public sealed class CacPulsedField : CacMine;

using DravGame.Physics;

namespace DravGame;

/// <summary>
/// Whatever lives, shoots or is shot at in a match: heroes, monsters, and what they put up. Its components do its
/// work; the engine runs it once a logic frame.
/// </summary>
public partial class Character : Entity
{
    // Of walking: knee height, half a body's width, a hair, and the cosine of the steepest ground.
    public static readonly VFixedPoint H0 = VFixedPoint.Create(0.51f);
    public static readonly VFixedPoint E0 = VFixedPoint.Create(0.3f);
    public static readonly VFixedPoint Epsilon = VFixedPoint.Create(0.01f);
    public static readonly VFixedPoint CosTheta0 = VFixedPoint.Create(0.7f);
    public static readonly VFixedPoint g = VFixedPoint.Create(20);
    public static readonly VFixedPoint MoveDisplacementThreshold = VFixedPoint.Create(0.1f);
    public static readonly VInt3 HInt3 = new(VFixedPoint.Zero, H0, VFixedPoint.Zero);

    public static readonly VFixedPoint Height = VFixedPoint.Create(2);
    public static readonly VFixedPoint EyeHeight = VFixedPoint.Create(1.5f);

    /// <summary>Seconds for which a hit makes an assistant.</summary>
    public static readonly VFixedPoint AssistantKeepTime = VFixedPoint.Create(12);

    /// <summary>The slots at hand; in those behind lies what is set aside, and what items do.</summary>
    public const int MainSkillSlot = 1, LastHandSlot = 4;

    public const int ItemSkillSlotStart = 42;

    /// <summary>Key on the blackboard for how far the player's finger is out on a skill's stick. Cues make a sound of it.</summary>
    public const string JoystickSpeed = "WeaponJoyStickSpeed";

    /// <summary>The links of the manager's chain.</summary>
    public Character? NextCharacter, LastCharacter;

    /// <summary>Shared with its skills, its AI and its cues.</summary>
    public Blackboard Blackboard { get; } = new("Actor");

    /// <summary>Unique in the match.</summary>
    public int CharacterIndex { get; set; }

    /// <summary>-1 for characters without a player.</summary>
    public int PlayerIndex { get; set; }

    public int CharacterID { get; set; }
    public CharacterType Type { get; set; }
    public CharacterInfo Info { get; set; } = null!;
    public int Camp { get; set; }
    public bool Alive { get; set; }

    /// <summary>Empty for characters without a player.</summary>
    public string CharacterName { get; set; } = "";

    public int[] GeniusList { get; set; } = PlayerInfo.EmptyGenius;
    public bool CanRevive { get; set; }

    /// <summary>The visible counterpart, if any. The simulation never reads it.</summary>
    public CharacterActor? Actor { get; set; }

    /// <summary>The body that physics queries hit.</summary>
    public IPhysicsEntity? PhysicsEntity { get; set; }

    public SkillComponent SkillComp = null!;
    public MovingComponent MoveComp = null!;
    public FaceDirectionComponent FaceDirComp = null!;
    public FacadeComponent FacadeComp = null!;
    public PropertyComponent PropertyComp = null!;
    public AnimationComponent AnimComp = null!;
    public HudComponent HudComp = null!;
    public EffectComponent EffectComp = null!;

    /// <summary>This one and the next are there only for players in survival matches.</summary>
    public OutOfBattleCheckComponent? OutOfBattleCheckComp;

    public DyingComponent? DyingComp;

    /// <summary>Plays the character while the computer does.</summary>
    public BtBaseAI? BtAI;

    public bool IsHangUpAI;

    /// <summary>The ultimate may be cast.</summary>
    public bool IsBigSkillReady { get; set; }

    /// <summary>A sleeper skips its frames while it lives.</summary>
    public bool IsSleep { get; set; }

    public VFixedPoint MoveSpeed, RealMoveSpeed, RotateSpeed;

    /// <summary>Written by the moving component.</summary>
    public bool IsFalling, IsOnGround, IsForceStopWalking;

    public bool IsWalking => MoveComp.IsWalking;
    public VFixedPoint HeightToGround;
    public VInt3 CrouchDir;

    /// <summary>Where the stick of the skill in hand points, and whether it is out far enough to count.</summary>
    public VInt3 AimingVector;

    public VInt3 SkillCastDir = VInt3.forward;
    public bool IsAiming, IsValidDrag, IsLockHeadShot;

    /// <summary>This client plays or watches it.</summary>
    public bool IsMainChar => PlayerIndex == Engine.MyPlayerIndex;

    /// <summary>Nobody has hurt it for a while, and it nobody.</summary>
    public bool IsOutOfBattle => OutOfBattleCheckComp?.IsOutOfBattle ?? true;

    /// <summary>Down, and bleeding out.</summary>
    public bool IsDying => DyingComp?.IsDying ?? false;
}

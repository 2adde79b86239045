using DravGame.Physics;

namespace DravGame;

/// <summary>
/// Any unit that lives, shoots or can be shot at in a match: heroes, monsters, and what they summon. Its components do its
/// work; the engine updates it once a logic frame.
/// </summary>
public partial class Character : Entity
{
    /// <summary>Height of a character's knees, in units of the world. A walking character looks for obstacles at this height.</summary>
    public static readonly VFixedPoint H0 = VFixedPoint.Create(0.51f);
    /// <summary>Half the width of a character's body, in units of the world.</summary>
    public static readonly VFixedPoint E0 = VFixedPoint.Create(0.3f);
    /// <summary>Largest difference, in units of the world, between two lengths that count as equal while a character walks.</summary>
    public static readonly VFixedPoint Epsilon = VFixedPoint.Create(0.01f);
    /// <summary>Cosine of the steepest slope on which a character can walk.</summary>
    public static readonly VFixedPoint CosTheta0 = VFixedPoint.Create(0.7f);
    public static readonly VFixedPoint g = VFixedPoint.Create(20);
    public static readonly VFixedPoint MoveDisplacementThreshold = VFixedPoint.Create(0.1f);
    public static readonly VInt3 HInt3 = new(VFixedPoint.Zero, H0, VFixedPoint.Zero);

    public static readonly VFixedPoint Height = VFixedPoint.Create(2);
    public static readonly VFixedPoint EyeHeight = VFixedPoint.Create(1.5f);

    /// <summary>Seconds after a hit during which the victim's death counts as an assist for whoever dealt the hit.</summary>
    public static readonly VFixedPoint AssistantKeepTime = VFixedPoint.Create(12);

    /// <summary>Slot of the main weapon.</summary>
    public const int MainSkillSlot = 1;
    /// <summary>Last of the slots that the player can use. Higher slots hold skills that are set aside, and the skills of items.</summary>
    public const int LastHandSlot = 4;

    public const int ItemSkillSlotStart = 42;

    /// <summary>Blackboard key of the distance that the player's finger has moved on a skill's stick. Sound cues read it.</summary>
    public const string JoystickSpeed = "WeaponJoyStickSpeed";

    /// <summary>Next character in the linked list of the match's characters; null for the last.</summary>
    public Character? NextCharacter;
    /// <summary>Previous character in the linked list of the match's characters; null for the first.</summary>
    public Character? LastCharacter;

    /// <summary>Values that the character shares with its skills, its AI and its cues.</summary>
    public Blackboard Blackboard { get; } = new("Actor");

    /// <summary>Number of the character, unique in the match.</summary>
    public int CharacterIndex { get; set; }

    /// <summary>Index of the player whose hero this is; -1 for characters without a player.</summary>
    public int PlayerIndex { get; set; }

    public int CharacterID { get; set; }
    public CharacterType Type { get; set; }
    public CharacterInfo Info { get; set; } = null!;
    public int Camp { get; set; }
    public bool Alive { get; set; }

    /// <summary>Name of the player; empty for characters without a player.</summary>
    public string CharacterName { get; set; } = "";

    public int[] GeniusList { get; set; } = PlayerInfo.EmptyGenius;
    public bool CanRevive { get; set; }

    /// <summary>What players see of the character on the screen, if anything. The simulation never reads it.</summary>
    public CharacterActor? Actor { get; set; }

    /// <summary>The character's body, which physics queries hit.</summary>
    public IPhysicsEntity? PhysicsEntity { get; set; }

    public SkillComponent SkillComp = null!;
    public MovingComponent MoveComp = null!;
    public FaceDirectionComponent FaceDirComp = null!;
    public FacadeComponent FacadeComp = null!;
    public PropertyComponent PropertyComp = null!;
    public AnimationComponent AnimComp = null!;
    public HudComponent HudComp = null!;
    public EffectComponent EffectComp = null!;

    /// <summary>Measures how long the hero has been out of combat; null except for players in survival matches.</summary>
    public OutOfBattleCheckComponent? OutOfBattleCheckComp;

    /// <summary>The hero's dying state; null except for players in survival matches.</summary>
    public DyingComponent? DyingComp;

    /// <summary>The AI that plays the character; null while none does.</summary>
    public BtBaseAI? BtAI;

    public bool IsHangUpAI;

    /// <summary>True when the hero has enough energy for the ultimate skill.</summary>
    public bool IsBigSkillReady { get; set; }

    /// <summary>True while a computer hero sleeps because no human player is near. A living hero that sleeps is not updated.</summary>
    public bool IsSleep { get; set; }

    public VFixedPoint MoveSpeed, RealMoveSpeed, RotateSpeed;

    public bool IsFalling, IsOnGround, IsForceStopWalking;

    public bool IsWalking => MoveComp.IsWalking;
    public VFixedPoint HeightToGround;
    public VInt3 CrouchDir;

    /// <summary>Aim of the current skill, as the displacement from the character to the aimed point.</summary>
    public VInt3 AimingVector;

    public VInt3 SkillCastDir = VInt3.forward;
    public bool IsAiming;
    /// <summary>True when the stick of the current skill is far enough from its middle to count as aiming.</summary>
    public bool IsValidDrag;
    public bool IsLockHeadShot;

    /// <summary>True for the hero whom this client plays or watches.</summary>
    public bool IsMainChar => PlayerIndex == Engine.MyPlayerIndex;

    /// <summary>True when the hero has neither dealt nor taken damage for a while. Always true outside survival matches.</summary>
    public bool IsOutOfBattle => OutOfBattleCheckComp?.IsOutOfBattle ?? true;

    /// <summary>True while the hero is down, but can still be revived by a team-mate.</summary>
    public bool IsDying => DyingComp?.IsDying ?? false;

    /// <summary>True when the character cannot cast. A hero who is down never can, even if another buff has ended or prevented the state Disarm.</summary>
    public bool IsDisarmed => IsDying || IsStatsActive(CharacterStateType.Disarm);
}

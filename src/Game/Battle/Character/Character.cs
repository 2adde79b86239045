using System;
using System.Collections.Generic;
using DravGame.Physics;
using DravGame.Skill;

namespace DravGame;

/// <summary>Whatever lives, shoots or is shot at in a match.</summary>
public partial class Character : Entity
{
    /// <summary>The links of the manager's chain.</summary>
    public Character? NextCharacter, LastCharacter;

    /// <summary>Unique in the match.</summary>
    public int CharacterIndex { get; set; }

    /// <summary>-1 for characters without a player.</summary>
    public int PlayerIndex { get; set; }

    public int CharacterID { get; set; }
    public CharacterType Type { get; set; }
    public CharacterInfo Info { get; set; } = null!;
    public int Camp { get; set; }
    public bool Alive { get; set; }

    /// <summary>Always a whole number.</summary>
    public VFixedPoint CurrHP { get; set; }

    public VFixedPoint PreviousHp { get; set; }
    public string CharacterName = "";
    public Character? SummonOwner { get; set; }

    /// <summary>For a summon: whoever sees its owner sees it.</summary>
    public bool InheritHostSight { get; set; }

    public VInt3 Velocity { get; set; }
    public VInt3 FaceDirection;

    public VFixedPoint MoveSpeed, RealMoveSpeed, RotateSpeed;

    /// <summary>By <see cref="CharacterStateType"/>.</summary>
    public CharacterState[] BuffStates = null!;

    public int[] GeniusList { get; set; } = PlayerInfo.EmptyGenius;

    /// <summary>The visible counterpart, if any. The simulation never reads it.</summary>
    public CharacterActor? Actor { get; set; }

    public IPhysicsEntity? PhysicsEntity { get; set; }
    public bool CanRevive { get; set; }
    public bool IsHangUpAI;
    public bool IsSleep { get; set; }

    public SkillComponent SkillComp = null!;
    public MovingComponent MoveComp = null!;
    public FaceDirectionComponent FaceDirComp = null!;
    public FacadeComponent FacadeComp = null!;
    public PropertyComponent PropertyComp = null!;
    public AnimationComponent AnimComp = null!;
    public HudComponent HudComp = null!;
    public EffectComponent EffectComp = null!;
    public OutOfBattleCheckComponent? OutOfBattleCheckComp;
    public DyingComponent? DyingComp;

    /// <summary>Seconds until the character dies by itself; 0 for never.</summary>
    public VFixedPoint LifeTime;

    /// <summary>Called with the dying character and its killer.</summary>
    public Action<Character, Character?>? DieFunc;

    /// <summary>One logic frame. The operations of the frame go to players' heroes only.</summary>
    public virtual void Update(VFixedPoint dt, List<PlayerOper>? operList) { }

    public SkillCondition? GetSkillByID(int ID) => null;
    public void TurnOnState(CharacterStateType state, VFixedPoint time) { }
    public T? GetBuffState<T>(CharacterStateType state) where T : CharacterState => null;

    public bool IsPickingItem => false;
    public void StartPickItem(Item item) { }
    public void FinishPickItem(bool bAbort) { }

    public void ActiveTrigger(uint triggerAreaId) { }
    public void StartOccupyTrigger(uint triggerAreaId) { }

    public Character? RevivingTeamPlayer => null;
    public bool IsRevivingTeamPlayer => RevivingTeamPlayer is not null;
}

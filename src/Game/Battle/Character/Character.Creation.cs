/*
 * Builds a character in stages and takes it apart again. Create makes the object and fills in its
 * identity, then Init stores the attributes and has InitComponents construct the components, which
 * OnSpawn starts only later. CreatePhysics and OnJoinBattle then give it a body and a living
 * state; OnJoinBattle runs again at each revival, on the same components. Destroy undoes this: it
 * detaches the character from areas and events before it gives up the body and the actor.
 */
using System;
using DravGame.Physics;
using DravGame.Skill;

namespace DravGame;

// Creation, spawn and removal of a character. CharacterManager calls these methods in the order in which they stand here.
public partial class Character
{
    /// <summary>Fills the object pools for characters of one kind: with their visible actors, and with the objects that their skills create.</summary>
    public static void Preload(int characterID, int poolCount, int skinId)
    {
        if (TableCharacterScriptable.Get()?.GetData(characterID) is not { } row) return;
        MovingComponent.PreLoad();
        FacadeComponent.PreLoad();
        CharacterActor.Preload(characterID, poolCount, skinId);
        foreach (TableSkill skill in row.Skills) SkillCondition.Preload(skill.ID, skinId, poolCount);
    }

    /// <summary>Creates a character of the class that its table row names. Null, with a line in the log, without an engine or a table row.</summary>
    public static Character? Create(BattleEngine? engine, in CharacterManager.SpawnInfo spawnInfo, int uid, PlayerInfo? playerInfo)
    {
        if (engine is null)
        {
            MDebug.LogError("Cannot spawn character outside a battle instance!");
            return null;
        }
        if (TableCharacterScriptable.Get()?.GetData(spawnInfo.Id) is not { } row)
        {
            MDebug.LogError("Character ID Mismatch : " + spawnInfo.Id);
            return null;
        }
        // The category of the row chooses the class. If it yields no object, the result is null as
        // well, but without a line in the log.
        if (row.GetCategoryType().CreateImplmention() is not { } character) return null;

        // These fields must be set before Init, which sizes arrays by the engine's player count
        // and decides by Type and Engine.Mode which events and components the character gets.
        character.Engine = engine;
        character.Camp = spawnInfo.Camp;
        character.Type = spawnInfo.Type;
        character.CharacterID = spawnInfo.Id;
        character.CharacterIndex = uid;
        character.Blackboard.SetData(JoystickSpeed, 0f);
        character.InheritHostSight = spawnInfo.InheritHostSight;
        // A host index that matches no character is skipped, and the character then stands alone.
        engine.CharacterMgr.GetCharacter(spawnInfo.HostIndex)?.AddSummon(character);
        character.CharacterName = playerInfo?.PlayerName ?? "";
        // Without a player the index is -1, which GetIOId passes on unchanged and Dump leaves out.
        character.PlayerIndex = playerInfo?.PlayerIndex ?? -1;
        character.GeniusList = playerInfo?.GeniusList ?? PlayerInfo.EmptyGenius;

        var info = CharacterInfo.Create(spawnInfo.Id, playerInfo)!;
        // The handlers are attached once the info is complete, so values set while it is built do
        // not reach them. Only players track whether their energy suffices for the big skill.
        if (character.Type == CharacterType.Player) info.OnEnergyChanged += character.OnEnertyChanged;
        info.OnPropertyChanged += character.OnPropertyChanged;
        character.Init(info);
        return character;
    }

    /// <summary>
    /// Needs Engine and Type. Info comes first because the values and components below are read
    /// from it.
    /// </summary>
    public virtual void Init(CharacterInfo info)
    {
        Info = info;
        BuffStates = new CharacterStates(this);
        VRange = Info[CharacterPropertyType.VRange];
        TakeDamageLog = new VFixedPoint[Engine.MaxPlayerCount];
        DamageLogTimes = new VFixedPoint[Engine.MaxPlayerCount];
        MoveSpeed = Info[CharacterPropertyType.SPD];
        InitComponents();
        // UnRegisterMessages tests the same condition, so Type must not change in between, or
        // handlers would stay registered.
        if (Type != CharacterType.Player) return;
        BattleEvents.StartRevieTeamPlayer.Register(OnStartRevieTeamPlayer);
        BattleEvents.FinishRevieTeamPlayer.Register(OnFinishRevieTeamPlayer);
        BattleEvents.EquipRuneStone.Register(OnEquipRuneStone);
    }

    /// <summary>
    /// Constructs the components without starting them. The last two exist only for players in
    /// Survival; a monster there, or a player in another mode, keeps null, hence the null checks at
    /// their uses.
    /// </summary>
    public virtual void InitComponents()
    {
        PropertyComp = new PropertyComponent(this);
        SkillComp = CreateSkillComponent();
        MoveComp = Info.Define.PhysicsEffect ? new MovingComponent(this) : new FloatMovingComponent(this);
        MoveComp.IsActive = Info.Define.IsCanMove;
        FaceDirComp = new FaceDirectionComponent(this);
        FacadeComp = new FacadeComponent(this);
        AnimComp = new AnimationComponent(this);
        HudComp = new HudComponent(this);
        EffectComp = new EffectComponent(this);
        if (Type != CharacterType.Player || Engine.Mode != LevelMode.Survival) return;
        OutOfBattleCheckComp = new OutOfBattleCheckComponent(this);
        DyingComp = new DyingComponent(this);
    }

    /// <summary>
    /// Lets a subclass supply its own skill component. When this runs, PropertyComp is the only
    /// component already assigned here.
    /// </summary>
    protected virtual SkillComponent CreateSkillComponent() => new(this);

    /// <summary>
    /// Skills start before PropertyComp, whose Init sets level 1 for players and their summons and
    /// ends by resetting all skills.
    /// </summary>
    public void OnSpawn()
    {
        SkillComp.Init();
        MoveComp.Init();
        FaceDirComp.Init();
        FacadeComp.CallSafely(static facade => facade.Init());
        PropertyComp.Init();
        AnimComp.CallSafely(static model => model.Init());
        HudComp.CallSafely(static hud => hud.Init());
        EffectComp.CallSafely(static effects => effects.Init());
        OutOfBattleCheckComp?.Init();
        DyingComp?.Init();
    }

    /// <summary>Creates the body that physics queries hit. Spectators have none.</summary>
    public void CreatePhysics(PlayerInfo? playerInfo)
    {
        // Characters without player info, such as monsters, get a body too.
        if (playerInfo is null or { Type: PlayerType.Player or PlayerType.AI }) InternalCreatePhysics();
        else DestroyPhysics();
    }

    /// <summary>
    /// Removes an existing body first, so repeated calls leave just one.
    /// </summary>
    public void InternalCreatePhysics()
    {
        DestroyPhysics();
        PhysicsEntity = ScenePhysicsEntity.CreatePhysicsEntity(this, Info.Define.PhysicEntity);
    }

    /// <summary>Puts the character into the match with full health, at its first spawn and at every revival.</summary>
    public virtual void OnJoinBattle(VInt3 position, VInt3 faceDirection)
    {
        Alive = true;
        CurrHP = MaxHP;
        SetPosition(position);
        SetFaceDirection(faceDirection);
        RebuildVRange();
        // Damage from an earlier life must not count in the new one.
        DamageLogTimes.AsSpan().Clear();
        TakeDamageLog.AsSpan().Clear();
        PhysicsEntity?.SetEnable(true);
        SkillComp.OnCharacterReset();
    }

    /// <summary>
    /// Areas are left first, while the character they are handed still has its components, body and
    /// actor.
    /// </summary>
    public void Destroy()
    {
        LeaveAreas();
        UnRegisterMessages();
        Alive = false;
        SkillComp.OnDestroy();
        HudComp.CallSafely(static hud => hud.OnDestroy());
        EffectComp.CallSafely(static effects => effects.OnDestroy());
        OutOfBattleCheckComp?.OnDestroy();
        DyingComp?.OnDestroy();
        DestroyPhysics();
        Actor.CallSafely(static actor => actor.Release());
        Actor = null;
    }

    /// <summary>
    /// Without this the events would go on calling a removed character.
    /// </summary>
    public void UnRegisterMessages()
    {
        if (Type == CharacterType.Player)
        {
            BattleEvents.StartRevieTeamPlayer.Unregister(OnStartRevieTeamPlayer);
            BattleEvents.FinishRevieTeamPlayer.Unregister(OnFinishRevieTeamPlayer);
            BattleEvents.EquipRuneStone.Unregister(OnEquipRuneStone);
        }
        OutOfBattleCheckComp?.UnRegisterMessages();
        DyingComp?.UnRegisterMessages();
    }

    public void ClearComp()
    {
        MoveComp.Clear();
        SkillComp.Clear();
        FacadeComp.CallSafely(static facade => facade.Clear());
        FaceDirComp.Clear();
        PropertyComp.Clear();
        AnimComp.CallSafely(static model => model.Clear());
        HudComp.CallSafely(static hud => hud.Clear());
    }

    /// <summary>
    /// The flag is passed as an argument so that the static lambda captures nothing.
    /// </summary>
    public void SetVisibleRecursively(bool flag) => Actor.CallSafely(static (actor, isVisible) => actor.IsVisible = isVisible, flag);

    void DestroyPhysics()
    {
        PhysicsEntity?.DestroySelf();
        // Null tells SyncPhysics and OnJoinBattle that there is no body, and makes a second call
        // do nothing.
        PhysicsEntity = null;
    }
}

/*
 * Registers each spawned character in a dictionary by index, a list by camp and a chain by type,
 * and takes it out of them on removal. OnInit must run before any spawn because it sizes the camp
 * lists and player arrays; OnAllSystemInited then spawns the heroes. InternalSpawnCharacter and
 * InternalRemoveCharacter are the paths in and out, and both end in a rebuild of the chain of all
 * characters. Deaths arrive through the CharacterDie event, and OnUpdate counts down to the
 * revival or removal that follows.
 */
using System;
using System.Collections.Generic;

namespace DravGame;

/// <summary>Owns the characters of a match: spawns and finds them, revives and removes the dead, changes players.</summary>
public sealed partial class CharacterManager : BattleSystemBase
{
    /// <summary>Describes a character that is to be spawned.</summary>
    public struct SpawnInfo
    {
        public CharacterType Type;
        public int Id;
        public int Camp;

        /// <summary>Index of the character that summons the new one; 0 for none.</summary>
        public int HostIndex;

        public bool InheritHostSight;
        public bool PlaySpawnFx;
        public bool CanRevive;
        public VInt3 Position;
        public VInt3 Forward;
    }

    /// <summary>Types of the characters that the engine updates, in this order. Shields and virtual characters are not updated.</summary>
    static readonly CharacterType[] chainOrder = [CharacterType.Player, CharacterType.Summon, CharacterType.Monster];

    readonly Dictionary<int, Character> allCharacters = [];
    /// <summary>
    /// One chain for each character type, indexed by the enum's value. The chain for All owns no
    /// links of its own: it spans the player, summon and monster chains.
    /// </summary>
    readonly CharacterChain[] characterChains = ZolvUtils.FillArray<CharacterChain>(Enum.GetValues<CharacterType>().Length);

    /// <summary>Data of the players, by player index.</summary>
    PlayerInfo?[] playerInfos = [];

    Character?[] players = [];
    List<Character>[] campLists = [];
    int nextUid;

    public CharacterManager() => BattleEvents.CharacterDie.Register(OnCharacterDie);

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        players = new Character?[engine.MaxPlayerCount];
        playerInfos = new PlayerInfo?[engine.MaxPlayerCount];
        foreach (PlayerInfo? info in engine.Info.PlayerList)
        {
            // PlayerIndex must be below MaxPlayerCount, or this throws.
            if (info is not null) playerInfos[info.PlayerIndex] = info;
        }
        // Camps run from 0 to CampCount inclusive: with a CampCount of 2, camps 0, 1 and 2 are
        // accepted.
        campLists = ZolvUtils.FillArray<List<Character>>(engine.CampCount + 1);
        BattleEvents.InBattleDayNightSwitch.Register(OnDayNightSwitch);
    }

    /// <summary>Spawns the heroes of all players. Called once, when every system is ready.</summary>
    public void OnAllSystemInited()
    {
        for (int i = 0; i < playerInfos.Length; i++)
        {
            // Arguments are evaluated from left to right, so GetCharacterSpawnPos has set forward
            // before it is passed on.
            if (playerInfos[i] is { } info) InternalAddPlayer(info, Engine.MapScript.GetCharacterSpawnPos(info.Camp, out VInt3 forward), forward);
            else MDebug.LogError($"Player {i} of the match is missing");
        }
        // A second loop, so that handlers of the event already find the heroes of all players, not
        // just the earlier ones.
        foreach (Character? hero in players)
        {
            if (hero is not null) BattleEvents.InBattlePlayerAdd.Trigger(hero);
        }
    }

    public override void OnUpdate(VFixedPoint delta)
    {
        UpdateReviveList(delta);
        UpdateRecycleList(delta);
    }

    public override void OnDestroy()
    {
        // Goes through the dictionary because the chain of all characters lacks shields and
        // virtual characters.
        foreach (Character character in allCharacters.Values) character.UnRegisterMessages();
    }

    public Character? Spawn(SpawnInfo info) => InternalSpawnCharacter(info, null);

    public Character? Spawn(int id, int camp, CharacterType type, VInt3 position, VInt3 faceDirection, bool playSpawnFx) =>
        Spawn(new SpawnInfo { Type = type, Id = id, Camp = camp, PlaySpawnFx = playSpawnFx, Position = position, Forward = faceDirection });

    public Character? InternalSpawnCharacter(SpawnInfo spawnInfo, PlayerInfo? playerInfo)
    {
        // As uint a negative camp becomes a huge number, so this one test rejects both ends of the
        // range.
        if ((uint)spawnInfo.Camp >= (uint)campLists.Length)
        {
            MDebug.LogError($"camp >= CampCharacterLists.Count : {spawnInfo.Camp} : {campLists.Length}");
            return null;
        }
        if (Character.Create(Engine, spawnInfo, GenCharacterUid(), playerInfo) is not { } character) return null;

        character.CanRevive = spawnInfo.CanRevive;
        // Registered before the actor, physics and spawn steps, so that code run by them can
        // already look the character up.
        OnCharacterAdd(character);
        if (Engine.RunWithScene)
            character.CallSafely(static (character, isVirtual) => character.CreateActor(isVirtual), spawnInfo.Type == CharacterType.Virtual);
        character.CreatePhysics(playerInfo);
        character.OnSpawn();
        character.OnJoinBattle(spawnInfo.Position, spawnInfo.Forward);
        if (spawnInfo.PlaySpawnFx && spawnInfo.Type != CharacterType.Virtual) character.Actor.CallSafely(static actor => actor.OnSpawn(playSpawnFx: true));
        BattleEvents.CharacterSpawn.Trigger(character);
        return character;
    }

    /// <summary>
    /// The first id is 1, which leaves 0 free to mean no host in SpawnInfo. An id is used up even
    /// if the creation then fails.
    /// </summary>
    public int GenCharacterUid() => ++nextUid;

    /// <summary>Removes a character from the match and from every list.</summary>
    public void InternalRemoveCharacter(Character character)
    {
        // A mismatch is only logged; the removal goes on.
        if (GetCharacter(character.CharacterIndex) != character) MDebug.LogError("RemoveCharacter character index vital Error!");
        character.Destroy();
        // A countdown left in either list would later revive or remove a character that is already
        // destroyed.
        ListRemoveAll(reviveList, character);
        ListRemoveAll(recycleList, character);
        Engine.AIMgr?.RemoveAgent(character);
        OnCharacterRemove(character);
    }

    void OnCharacterAdd(Character character)
    {
        // A character whose PlayerIndex lies outside the array takes no player slot.
        if ((uint)character.PlayerIndex < (uint)players.Length) players[character.PlayerIndex] = character;
        allCharacters[character.CharacterIndex] = character;
        GetCharactersByCamp(character.Camp)?.Add(character);
        GetCharacterChain(character.Type).Add(character);
        UpdateCharacterChains();
    }

    void OnCharacterRemove(Character character)
    {
        allCharacters.Remove(character.CharacterIndex);
        GetCharactersByCamp(character.Camp)?.Remove(character);
        GetCharacterChain(character.Type).Remove(character);
        UpdateCharacterChains();
    }

    /// <summary>Joins the chains of players, summons and monsters into one chain of all characters. Called again after each change of those chains.</summary>
    void UpdateCharacterChains()
    {
        CharacterChain all = GetCharacterChain(CharacterType.All);
        // Resets only the two ends; the links in the characters are rewritten below.
        all.Head = all.Tail = null;
        foreach (CharacterType type in chainOrder)
        {
            CharacterChain next = GetCharacterChain(type);
            if (next.IsEmpty) continue;
            // Joins the chains in both directions. With players P2, P1, no summons and monster M1,
            // P1 and M1 get linked, and the whole chain runs P2, P1, M1. The first chain's head
            // gets null, as nothing precedes it.
            next.Head!.LastCharacter = all.Tail;
            if (all.Tail is null) all.Head = next.Head;
            else all.Tail.NextCharacter = next.Head;
            all.Tail = next.Tail;
        }
        // Clears a stale link: once M1, the only monster, is removed, P1 would otherwise still
        // point to it.
        if (all.Tail is not null) all.Tail.NextCharacter = null;
    }

    void OnDayNightSwitch(int phase)
    {
        // Also reaches shields and virtual characters, which a walk along the chain of all
        // characters would miss.
        foreach (Character character in allCharacters.Values) character.RebuildVRange();
    }
}

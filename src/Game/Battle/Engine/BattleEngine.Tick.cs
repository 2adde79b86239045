using System;
using System.Collections.Generic;

namespace DravGame;

// One logic frame: commands, characters, the first group of systems, the second group, late updates of both groups, and the check whether the match is over.
// Exceptions are logged and the frame goes on, since every client meets the same exception at the same place.
public partial class BattleEngine
{
    /// <summary>Operations of the current frame, by player index.</summary>
    List<PlayerOper>[] playerOpers = [];

    /// <summary>True while the second half of the current frame has still to run.</summary>
    bool hasTailPart;

    /// <summary>True when the rules have ended the match. False when the match ended because its player left.</summary>
    public bool IsDecided { get; private set; }

    /// <summary>True when the player has a result: the match is decided, or the player's hero is out while others play on.</summary>
    public bool IsDecidedFor(int player) => IsDecided || IsOut(player);

    /// <summary>True when the player's hero is dead and will not be revived.</summary>
    public bool IsOut(int player) => GetPlayerCharacter(player) is { Alive: false } hero && MapScript?.IsCharacterCanRevive(hero) == false;

    /// <summary>True when the match is shown on the screen and this client is not far behind the server's frames.</summary>
    public bool NeedPlayPresentation => RunWithScene && !Lockstep.IsFarBehind;

    /// <param name="needPart">True to leave the second half of the frame to a later call of <see cref="TickLate"/>.</param>
    /// <param name="playbackSpeed">Number of logic frames that run in this rendered frame.</param>
    public void Tick(FrameOpers frameOpers, bool needPart, int playbackSpeed)
    {
        if (hasTailPart) MDebug.LogError("Tick bHasTailPart == true, bPart == " + needPart);
        PoolManager.Instance.CallSafely(static (pools, dt) => pools.OnUpdate(dt.ToFloat), Dt);
        if (State == EState.End) return;
        if (State == EState.Ready) State = EState.Running;
        CurrentPlaybackSpeed = playbackSpeed;
        ExecuteFrames(frameOpers);
        Update(groupedSubSystems[0]);
        hasTailPart = true;
        if (!needPart) TickLate();
    }

    /// <summary>Runs the second half of a frame. False when no frame waits for its second half.</summary>
    public bool TickLate()
    {
        if (!hasTailPart) return false;
        Update(groupedSubSystems[1]);
        UpdateLate(groupedSubSystems[0]);
        UpdateLate(groupedSubSystems[1]);
        EndWhenOver();
        Ticks++;
        hasTailPart = false;
        return true;
    }

    /// <summary>Returns a checksum of the match. Clients whose checksums differ in the same frame no longer play the same match.</summary>
    public int GetVerifyKey()
    {
        long key = 0;
        foreach (Character character in GetCharacters(CharacterType.All))
        {
            VInt3 position = character.Position;
            key += character.CurrHP.ToInt + position.x.ToBinary() + position.y.ToBinary() + position.z.ToBinary();
        }
        return (int)(key + (long)RandomGenerator.Seed);
    }

    void ExecuteFrames(FrameOpers frameOpers)
    {
        SortByPlayer(frameOpers.PlayerOps);
        for (int player = 0; player < playerOpers.Length; player++)
        {
            var opers = playerOpers[player];
            for (int i = 0; i < opers.Count; i++)
            {
                if (opers[i].OutboundCommand is { } command) Execute(player, command);
            }
        }
        foreach (Character character in GetCharacters(CharacterType.All)) Update(character);
    }

    void SortByPlayer(List<PlayerOper> frame)
    {
        foreach (var opers in playerOpers) opers.Clear();
        for (int i = 0; i < frame.Count; i++)
        {
            int player = frame[i].Index;
            if ((uint)player < (uint)playerOpers.Length)
            {
                LimitAim(frame[i]);
                LengthenWalk(frame[i]);
                playerOpers[player].Add(frame[i]);
            }
            else MDebug.LogError("IndexOutOfRangeException: Player Oper index is out of range." + player);
        }
    }

    /// <summary>Limits an aim to the reach of its skill. Otherwise a modified client could hit the other end of the map.</summary>
    void LimitAim(PlayerOper oper)
    {
        if (oper.WeaponOper is not { } weapon || GetPlayerCharacter(oper.Index)?.GetSkillBySlot(weapon.WeaponSlot) is not { } skill) return;
        VFixedPoint reach = FMath.Max(skill.Info.AimMaxLimit, skill.Info.MaxRange), length = weapon.AimWorldDisplacement.magnitude;
        if (reach > VFixedPoint.Zero && length > reach + VFixedPoint.One) weapon.AimWorldDisplacement *= reach / length;
    }

    /// <summary>
    /// Lengthens a walking direction that is shorter than any stick sends. Otherwise rounding would let the hero of a modified client walk up to 41% faster.
    /// </summary>
    static void LengthenWalk(PlayerOper oper)
    {
        if (oper.MovementOper is not { } walk || walk.MoveDir == VInt3.zero) return;
        while (walk.MoveDir.sqrMagnitude < VFixedPoint.Half) walk.MoveDir *= 2;
    }

    void Update(Character character)
    {
        bool isPlayed = character.Type == CharacterType.Player && (uint)character.PlayerIndex < (uint)playerOpers.Length;
        try
        {
            character.Update(Dt, isPlayed ? playerOpers[character.PlayerIndex] : null);
        }
        catch (Exception failure)
        {
            MDebug.LogError(failure);
        }
    }

    void Update(List<IBattleSystem> group) => Each(group, static (system, engine) => system.OnUpdate(engine.Dt));
    void UpdateLate(List<IBattleSystem> group) => Each(group, static (system, engine) => system.OnUpdateLate(engine.Dt));

    void EndWhenOver()
    {
        try
        {
            if (Info.SettleByServer || MapScript is not { } script || !script.CheckShouldBattleEnd()) return;
            IsDecided = true;
            Exit(false);
        }
        catch (Exception failure)
        {
            MDebug.LogError(failure);
        }
    }
}

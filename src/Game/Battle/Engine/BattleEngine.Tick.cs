using System;
using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// How a frame runs: commands, characters, first group of systems, second group, all of them once more, and the
/// question whether the match is over. What fails is logged and the frame goes on: every client meets the same
/// failure at the same place.
/// </summary>
public partial class BattleEngine
{
    /// <summary>What each player did in the frame being run.</summary>
    List<PlayerOper>[] playerOpers = [];

    /// <summary>The second half of a frame is still due.</summary>
    bool hasTailPart;

    /// <summary>The rules have ended the match, and nobody has left it.</summary>
    public bool IsDecided { get; private set; }

    /// <summary>Also while others play on: whoever has fallen for good has their result.</summary>
    public bool IsDecidedFor(int player) => IsDecided || IsOut(player);

    /// <summary>The player's hero has fallen for good.</summary>
    public bool IsOut(int player) => GetPlayerCharacter(player) is { Alive: false } hero && MapScript?.IsCharacterCanRevive(hero) == false;

    /// <summary>The match is seen, and the client keeps up with it.</summary>
    public bool NeedPlayPresentation => RunWithScene && (Lockstep.KeepsUp || !Lockstep.IsFastForward);

    /// <param name="needPart">Leaves the second half to a later <see cref="TickLate"/>.</param>
    /// <param name="playbackSpeed">How many frames will run in this rendered frame.</param>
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

    /// <summary>False when no frame waits for its second half.</summary>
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

    /// <summary>Clients whose keys differ no longer play the same match.</summary>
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
                playerOpers[player].Add(frame[i]);
            }
            else MDebug.LogError("IndexOutOfRangeException: Player Oper index is out of range." + player);
        }
    }

    /// <summary>Hands aim as far as a skill reaches. A peer may send any length, and would strike at the other end of the map.</summary>
    void LimitAim(PlayerOper oper)
    {
        if (oper.WeaponOper is not { } weapon || GetPlayerCharacter(oper.Index)?.GetSkillBySlot(weapon.WeaponSlot) is not { } skill) return;
        VFixedPoint reach = FMath.Max(skill.Info.AimMaxLimit, skill.Info.MaxRange), length = weapon.AimWorldDisplacement.magnitude;
        if (reach > VFixedPoint.Zero && length > reach + VFixedPoint.One) weapon.AimWorldDisplacement *= reach / length;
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

using System;
using System.Buffers.Binary;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using DravNet;
using ProtoBuf;

namespace DravGame;

/// <summary>What the servers tell their referee, which has an answer to each.</summary>
[ProtoContract]
public sealed class RefereeQuestion : Extensible
{
    /// <summary>Stands in the first one only.</summary>
    [ProtoMember(1)] public pb_battle_params? Match { get; set; }

    /// <summary>The records of all frames since the last one.</summary>
    [ProtoMember(2)] public List<byte[]> Frames { get; } = [];

    /// <summary>Whose result is wanted; 0 for nobody's.</summary>
    [ProtoMember(3)] public long Player { get; set; }

    /// <summary>The player has left a team that fights on without them.</summary>
    [ProtoMember(4)] public bool HasLeft { get; set; }
}

/// <summary>The very message in which an honest client of the player tells how the match ended; empty as long as it goes on for them.</summary>
[ProtoContract]
public sealed class RefereeAnswer : Extensible
{
    [ProtoMember(1)] public int Code { get; set; }
    [ProtoMember(2)] public byte[]? Result { get; set; }

    /// <summary>The player has got things as no honest client can.</summary>
    [ProtoMember(3)] public bool IsUnfair { get; set; }
}

/// <summary>
/// Plays a match like its clients, but unseen, and notes how it ends for each player. The servers run it in a process of its own: see
/// <see cref="RefereeProcess"/>.
/// </summary>
public sealed class Referee : IDisposable
{
    /// <summary>How far a hero may get away from a thing, by feet or by skill, while the player's command to pick it up is on its way.</summary>
    const int FarAway = 10;

    /// <summary>Things that somebody may pick up from farther away: a portal or a slow line explains one or two.</summary>
    const int MostFromAfar = 2;

    readonly QuietRun run;
    readonly Dictionary<long, RefereeAnswer> results = [];

    /// <summary>By player index, one entry for each thing.</summary>
    readonly List<int> takenFromAfar = [];

    /// <summary>Those for whom the match goes on.</summary>
    List<PlayerInfo> players = [];

    BattleEngine match = null!;

    /// <param name="content">The content folder.</param>
    public Referee(string content)
    {
        run = new QuietRun(content);
        SettlementSystem.Instance.Server = (code, result) => results[match.Info.MainPlayerID] = new RefereeAnswer { Code = (int)code, Result = result };
    }

    /// <summary>Returns when there are no more questions.</summary>
    public void Serve(Stream questions, Stream answers)
    {
        while (Serializer.DeserializeWithLengthPrefix<RefereeQuestion>(questions, PrefixStyle.Fixed32) is { } question)
        {
            Serializer.SerializeWithLengthPrefix(answers, Answer(question), PrefixStyle.Fixed32);
            answers.Flush();
        }
    }

    public RefereeAnswer Answer(RefereeQuestion question)
    {
        if (question.Match is { } setup) Begin(setup);
        foreach (byte[] record in question.Frames) Play(record);
        if (question.HasLeft && players.Find(player => player.PlayerID == question.Player) is { } left && match.IsOut(left.PlayerIndex)) Settle(left, false);
        return results.GetValueOrDefault(question.Player) ?? new RefereeAnswer();
    }

    public void Dispose() => run.Dispose();

    void Begin(pb_battle_params setup)
    {
        var info = new BattleSetupInfo();
        info.Init(setup, new pb_battle(), LevelType.Normal, 0);
        players = [.. info.PlayerList.OfType<PlayerInfo>().Where(static player => player.Type == PlayerType.Player)];
        results.Clear();
        takenFromAfar.Clear();
        match = run.Begin(info, FindEnds);
    }

    void Play(byte[] record)
    {
        if (players.Count == 0) return;
        using var reader = RecyclableStreamReader.Create(record);
        var frame = new FrameOpers();
        if (!frame.Deserialize(reader)) return;
        takenFromAfar.AddRange(frame.PlayerOps.Where(IsFromAfar).Select(static oper => oper.Index));
        match.Tick(frame, false, 1);
    }

    /// <summary>Clients offer what is near, but a match obeys whoever names any thing on the map.</summary>
    bool IsFromAfar(PlayerOper oper)
    {
        if (oper.OutboundCommand is not { Command: FrameOpCode.StartPickItem, ParamBytes: { Length: >= sizeof(int) } number }) return false;
        if (match.ItemMgr.GetItemByUniqueId(BinaryPrimitives.ReadInt32LittleEndian(number)) is not { } item) return false;
        VFixedPoint reach = item.Info.AdsorbRadius + VFixedPoint.Create(FarAway);
        return match.GetPlayerCharacter(oper.Index) is { } hero && item.GetDistanceSqrt(hero) > reach * reach;
    }

    /// <summary>In survival the match ends for each player when their team has fallen, in all other modes for all at once.</summary>
    void FindEnds()
    {
        foreach (PlayerInfo player in players.ToArray())
        {
            SeeAs(player);
            if (match.MapScript.CheckShouldBattleEnd()) Settle(player, true);
        }
    }

    void Settle(PlayerInfo player, bool isDecided)
    {
        SeeAs(player);
        SettlementSystem result = SettlementSystem.Instance;
        (match.IsDecided, result.Renege) = (isDecided, false);
        result.SetAllSocketCharactersBattleStats(match);
        result.Report(match);
        results[player.PlayerID].IsUnfair = takenFromAfar.Count(index => index == player.PlayerIndex) > MostFromAfar;
        players.Remove(player);
    }

    /// <summary>Makes the match that of this player's client.</summary>
    void SeeAs(PlayerInfo player) =>
        (match.Info.MainPlayerID, match.Info.MyPlayerIndex, match.MyPlayerIndex) = (player.PlayerID, player.PlayerIndex, player.PlayerIndex);
}

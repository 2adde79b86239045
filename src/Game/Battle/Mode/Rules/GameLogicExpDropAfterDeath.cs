using System;
using DravGame.AI.BTAction;

namespace DravGame;

/// <summary>Takes experience from heroes who die, in modes where experience is the score, and scatters it around the body as balls for everyone.</summary>
public sealed class GameLogicExpDropAfterDeath : GameLogicBase
{
    const int HighestLevel = 15, MostLost = 500;

    /// <summary>Experience points in a heap. Each full heap is scattered as equal balls.</summary>
    const int Heap = 200;
    /// <summary>Number of experience balls in a heap.</summary>
    const int BallsOfHeap = 4;

    /// <summary>Largest distance in units to which the experience balls of a heap are thrown.</summary>
    const int HeapRadius = 5;

    /// <summary>
    /// Kinds of experience balls for the points left over after the full heaps (see <see cref="Heap"/>), from the largest to the smallest. <c>Scatter</c> reads
    /// their numbers from table IO in the same order.
    /// </summary>
    static readonly eItemID[] balls =
    [
        eItemID.ScoreBall_DieDrop100, eItemID.ScoreBall_DieDrop50, eItemID.ScoreBall_DieDrop20, eItemID.ScoreBall_DieDrop10,
        eItemID.ScoreBall_DieDrop5, eItemID.ScoreBall_DieDrop4, eItemID.ScoreBall_DieDrop3, eItemID.ScoreBall_DieDrop2, eItemID.ScoreBall_DieDrop1,
    ];

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        BattleEvents.CharactercKillRecordBroadcast.Register(OnKDA);
        BattleEvents.CharacterDie.Register(OnCharacterDie);
    }

    /// <summary>True when a dead character of that type drops experience. Computer heroes that sleep far from all players drop none.</summary>
    public static bool IsDropValid(Character dead, CharacterType type) =>
        TableCharacterScriptable.Get()?.GetData(dead.CharacterID) is { IsDieBall: true } && dead.Type == type && !FlushIOAIState.IsSleeping(dead);

    /// <summary>Handles heroes killed by heroes. Called once the kill has been counted, so that it is known whether it was a revenge.</summary>
    void OnKDA(Character dead, Character killer, GameLogicKill kills)
    {
        if (killer.Type == CharacterType.Player && IsDropValid(dead, CharacterType.Player))
            SplitForDeadCharacter(dead, killer, kills.GetRevengeTargetIndex(killer.PlayerIndex) == dead.PlayerIndex);
    }

    void OnCharacterDie(Character dead, Character? credited, Damage? damage, Character? killer)
    {
        // A kill by a hero's summon counts as the hero's kill, which OnKDA handles.
        bool isKillOfHero = credited is { Type: CharacterType.Player } && credited != dead;
        if (killer is not null && !isKillOfHero && IsDropValid(dead, CharacterType.Player))
            SplitForDeadCharacter(dead, killer, false);
    }

    void SplitForDeadCharacter(Character dead, Character killer, bool isRevenge)
    {
        if (dead.Level is < 1 or > HighestLevel || killer.Level is < 1 or > HighestLevel) return;
        if (TableIOLevelSubScriptable.Get()?.GetData(killer.Level - dead.Level) is not { } difference
            || TableIOLootRatioScriptable.Get()?.GetData(dead.Level) is not { } level)
        {
            MDebug.LogError($"Table IOLevelSub or IOLootRatio has no row for a hero of level {dead.Level} killed by level {killer.Level}");
            return;
        }
        VFixedPoint ratio = difference.DropRatio * level.LootRatio / 100;
        if (ratio > dead.Info.MaxDieExpDropRatio) ratio = dead.Info.MaxDieExpDropRatio;
        int had = dead.GetIOExp(), lost = (int)(ratio * had).ToInt;
        if (had < lost) MDebug.LogError("SplitForDeadCharacter - splitEnergyScore is bigger than dieChar's io exp!");
        lost = Math.Min(lost, MostLost);
        if (dead.SummonOwner is null) dead.SetIOExp(had - lost);
        if (isRevenge)
        {
            Character gainer = killer.SummonOwner ?? killer;
            gainer.AddExp(lost, false);
            gainer.PopupIOScore(lost);
        }
        Scatter(lost + (int)(dead.Info.AdditionExpDropRatio * had).ToInt, dead, killer, isRevenge);
    }

    void Scatter(int exp, Character dead, Character killer, bool isRevenge)
    {
        for (int i = 0; i < exp / Heap * BallsOfHeap; i++)
            Engine.ItemMgr.CreateRandomItem(Engine, eItemID.ScoreBall50, dead, VFixedPoint.Zero, VFixedPoint.Create(HeapRadius), killer, isRevenge);
        int rest = exp % Heap;
        if (killer == dead || rest < 1) return;
        if (TableIOScriptable.Get()?.GetData(rest) is not { } row)
        {
            MDebug.LogError($"Table IO has no row that splits {rest} points of experience into balls");
            return;
        }
        ReadOnlySpan<int> counts = [row.Hundred, row.Fifty, row.Twenty, row.Ten, row.Five, row.Four, row.Three, row.Two, row.One];
        for (int kind = 0; kind < balls.Length; kind++)
        {
            var (from, to) = GetBombRange(balls[kind]);
            for (int i = 0; i < counts[kind]; i++) Engine.ItemMgr.CreateRandomItem(Engine, balls[kind], dead, from, to, killer, isRevenge);
        }
    }

    static (VFixedPoint From, VFixedPoint To) GetBombRange(eItemID ball) => ball switch
    {
        eItemID.ScoreBall_DieDrop100 => (GameConst.BiggestBallRangeFrom.Value, GameConst.BiggestBallRangeTo.Value),
        eItemID.ScoreBall_DieDrop50 => (GameConst.BigBallRangeFrom.Value, GameConst.BigBallRangeTo.Value),
        eItemID.ScoreBall_DieDrop20 or eItemID.ScoreBall_DieDrop10 => (GameConst.MiddleBallRangeFrom.Value, GameConst.MiddleBallRangeTo.Value),
        _ => (GameConst.SmallBallRangeFrom.Value, GameConst.SmallBallRangeTo.Value),
    };
}

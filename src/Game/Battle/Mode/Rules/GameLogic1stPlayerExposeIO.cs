using DravGame.Skill;

namespace DravGame;

/// <summary>
/// Shows the leader to all players in the last phase of the growth mode. The leader gets a buff, and drops experience at death that is
/// worth more to others than it costs the leader.
/// </summary>
public sealed partial class GameLogic1stPlayerExposeIO : GameLogicBase
{
    int lastExposedPlayerIndex = GameConst.InvalidPlayerIndex;
    VFixedPoint evelotionTime;

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        evelotionTime = GameConst.ConstKeyEvolutionTimeIO.Value;
        engine.Timer.SetTimer(VFixedPoint.Create(engine.MapConfig.EndTime) - evelotionTime, () => FindAndExpose1st(Ranking));
        BattleEvents.InBattleRankingReport.Register(OnRankUpdate);
        BattleEvents.CharacterRevive.Register(OnRevive);
    }

    /// <summary>Marks a hero as the leader of the ranking and unmarks the previous leader.</summary>
    public void Expose(BattleEngine engine, Character whom)
    {
        if (whom.PlayerIndex == lastExposedPlayerIndex) return;
        if (engine.GetPlayerCharacter(lastExposedPlayerIndex) is { } last) OnRankDrop(engine, last);
        OnRank1st(engine, whom);
        lastExposedPlayerIndex = whom.PlayerIndex;
    }

    GameLogicRanking? Ranking => Engine.MapScript.GetLogicComponent<GameLogicRanking>();

    void OnRankUpdate(GameLogicRanking ranking)
    {
        if (VFixedPoint.Create(Engine.MapConfig.EndTime) - Engine.Dt * Engine.Ticks < evelotionTime) FindAndExpose1st(ranking);
    }

    void FindAndExpose1st(GameLogicRanking? ranking)
    {
        if (ranking is not null && Engine.GetPlayerCharacter(ranking.GetPlayerByRank(1)) is { } first) Expose(Engine, first);
    }

    /// <summary>Gives the ranking's leader the leader's buff again after a revival, since death has removed it.</summary>
    void OnRevive(Character hero)
    {
        if (hero.Type == CharacterType.Player && hero.PlayerIndex == lastExposedPlayerIndex && Ranking is not null) OnRank1st(Engine, hero);
    }

    void OnRank1st(BattleEngine engine, Character whom)
    {
        whom.Info.MaxDieExpDropRatio = GameConst.ConstKey1stMaxDieExpDropRate.Value;
        whom.Info.AdditionExpDropRatio = GameConst.ConstKey1stAdditionExpDropRate.Value;
        if (whom.Info.RevisionInfo is { } row) engine.BuffMgr.AddBuff(null, whom, row.FirstBuffId, 0, false);
        whom.CallSafely(ShowLeader);
    }

    void OnRankDrop(BattleEngine engine, Character whom)
    {
        (whom.Info.MaxDieExpDropRatio, whom.Info.AdditionExpDropRatio) = (VFixedPoint.One, VFixedPoint.Zero);
        if (whom.Info.RevisionInfo is { } row && BuffMgr.GetBuffInfo(row.FirstBuffId) is { } buff)
        {
            engine.BuffMgr.RemoveBuff(whom, buff.ID);
            foreach (int called in buff.bCallBackBuffID) engine.BuffMgr.RemoveBuff(whom, called);
        }
        whom.CallSafely(HideLeader);
    }
}

namespace DravGame;

/// <summary>Counts who has killed whom among the heroes, and on whom each player can take revenge.</summary>
public sealed partial class GameLogicKill : GameLogicBase
{
    const int NoTarget = GameConst.InvalidPlayerIndex;

    /// <summary>How often each player has been killed by each other player, by victim and then by killer.</summary>
    KillRecord[][] revengeMatrix = [];

    /// <summary>Kills of each player since that player's last death.</summary>
    KillRecord[] killRecrods = [];

    int[] revengeTargets = [];

    /// <summary>Number of heroes killed by other heroes in the whole match.</summary>
    public int m_TotalKillCount { get; private set; }

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        int players = engine.MaxPlayerCount;
        killRecrods = ZolvUtils.FillArray<KillRecord>(players);
        revengeMatrix = new KillRecord[players][];
        revengeTargets = new int[players];
        for (int i = 0; i < players; i++) ClearRevengeRecords(i);
        BattleEvents.CharacterDie.Register(OnEventKill);
        BattleEvents.InBattlePlayerRemove.Register(OnEventPlayerDelete);
        LoadNotices();
    }

    public KillRecord? GetKillRecord(int playerIndex)
    {
        if ((uint)playerIndex < (uint)killRecrods.Length) return killRecrods[playerIndex];
        MDebug.LogError($"GetKillRecord playerIndex mismatch {playerIndex}!");
        return null;
    }

    /// <summary>Returns the index of the player on whom the given player can take revenge; -1 for none.</summary>
    public int GetRevengeTargetIndex(int playerIndex)
    {
        if ((uint)playerIndex < (uint)revengeTargets.Length) return revengeTargets[playerIndex];
        MDebug.LogError($"GetRevengeTargetIndex playerIndex mismatch {playerIndex}!");
        return NoTarget;
    }

    public void SetRevengeTarget(int playerIndex, int targetIndex)
    {
        revengeTargets[playerIndex] = targetIndex;
        if (playerIndex == Engine.MyPlayerIndex) BattleEvents.MainPlayerRevengeTargetUpdate.Trigger(targetIndex);
    }

    public void ClearRevengeRecords(int playerIndex)
    {
        revengeMatrix[playerIndex] = ZolvUtils.FillArray<KillRecord>(revengeMatrix.Length);
        SetRevengeTarget(playerIndex, NoTarget);
    }

    void OnEventKill(Character victim, Character? killer, Damage? damage, Character? actor)
    {
        if (victim.Type != CharacterType.Player) return;
        if (killer is not { Type: CharacterType.Player })
        {
            Notify(KilledByNobody, Engine.MyPlayerIndex, killer, victim);
            return;
        }
        int streakEnded = 0;
        if (killer != victim)
        {
            m_TotalKillCount++;
            streakEnded = killRecrods[victim.PlayerIndex].Count;
            RecordRevenge(killer.PlayerIndex, victim.PlayerIndex);
            RecordKill(killer, victim);
        }
        SendKillNotices(killer, victim, streakEnded);
        revengeMatrix[killer.PlayerIndex][victim.PlayerIndex] = new KillRecord();
        if (revengeTargets[killer.PlayerIndex] == victim.PlayerIndex) ClearRevengeRecords(killer.PlayerIndex);
    }

    /// <summary>Counts a kill for revenge. The revenge target is the player who has killed the victim most often, and at least twice.</summary>
    void RecordRevenge(int killer, int victim)
    {
        KillRecord[] killersOfVictim = revengeMatrix[victim];
        int count = ++killersOfVictim[killer].Count, target = revengeTargets[victim];
        killersOfVictim[killer].lastKillTick = Engine.Ticks;
        if (count >= GameConst.KillTimesWhenBecomeRevengeCandidate && (target == NoTarget || count >= killersOfVictim[target].Count))
            SetRevengeTarget(victim, killer);
    }

    void RecordKill(Character killer, Character victim)
    {
        KillRecord record = killRecrods[killer.PlayerIndex];
        record.Count++;
        killRecrods[victim.PlayerIndex].Count = 0;
        bool isLate = Engine.Dt * (Engine.Ticks - record.lastKillTick) > GameConst.ContinusKillValidDuration;
        record.CountinusCount = isLate ? 1 : record.CountinusCount + 1;
        record.lastKillTick = Engine.Ticks;
        BattleEvents.CharactercKillRecordBroadcast.Trigger(victim, killer, this);
    }

    void OnEventPlayerDelete(Character hero)
    {
        int gone = hero.PlayerIndex;
        if ((uint)gone >= (uint)killRecrods.Length) return;
        killRecrods[gone] = new KillRecord();
        ClearRevengeRecords(gone);
        for (int i = 0; i < revengeMatrix.Length; i++)
        {
            revengeMatrix[i][gone] = new KillRecord();
            if (revengeTargets[i] == gone) SetRevengeTarget(i, NoTarget);
        }
    }
}

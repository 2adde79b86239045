namespace DravGame;

/// <summary>Lets players pick one of two talents at some levels. A talent stays for the rest of the match.</summary>
public sealed class GameLogicInBattleTalents : GameLogicBase
{
    const int Levels = 16, UnlockedTip = 408;

    static readonly VFixedPoint endless = VFixedPoint.Create(-1);

    /// <summary>Choices between two talents, by player index and level; null where no choice has been unlocked.</summary>
    TalentRecord?[][] talentRecords = [];

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        talentRecords = new TalentRecord?[engine.MaxPlayerCount][];
        for (int i = 0; i < talentRecords.Length; i++) talentRecords[i] = new TalentRecord?[Levels];
        BattleEvents.CharacterLevelUp.Register(OnEventLevelUp);
        BattleEvents.CharacterRevive.Register(OnEventRevive);
    }

    /// <summary>Returns a player's choices of talents by level; null for an invalid player index.</summary>
    public TalentRecord?[]? GetTalents(int playerIndex) => (uint)playerIndex < (uint)talentRecords.Length ? talentRecords[playerIndex] : null;

    public TalentRecord? GetTalent(int playerIndex, int level)
    {
        if (GetTalents(playerIndex) is not { } talents) MDebug.LogError("get GetTalents, invalid index " + playerIndex);
        else if ((uint)level >= Levels) MDebug.LogError("get GetTalents, invalid level " + level);
        else return talents[level];
        return null;
    }

    public bool IsUnlocked(int playerIndex, int level) => (uint)level < Levels && GetTalents(playerIndex)?[level] is not null;

    public int GetAttachedTalentCount(int playerIndex)
    {
        int count = 0;
        foreach (TalentRecord? talent in GetTalents(playerIndex) ?? [])
        {
            if (talent?.SelectedBuffId > 0) count++;
        }
        return count;
    }

    /// <summary>Unlocks the choice of talents at a level. Does nothing when the level offers no choice, or when it was unlocked before.</summary>
    public void UnlockTalent(Character? target, int level)
    {
        if (target is not { Type: CharacterType.Player })
        {
            MDebug.LogError("unlock talent, invalid target type");
            return;
        }
        if (GetTalents(target.PlayerIndex) is not { } talents) return;
        if ((uint)level >= Levels)
        {
            MDebug.LogError("unlock talent, invalid level " + level);
            return;
        }
        if (talents[level] is not null || Engine.MapScript.GetExpTableItem(target.CharacterID, level) is not { KeyChoice: true } row) return;
        talents[level] = new TalentRecord { Id = row.ID };
        BattleEvents.InBattleTalentsAvaliable.Trigger(target, row);
        if (Engine.Mode == LevelMode.Survival && target.IsMainChar)
            BattleEvents.FirstTeachTips.Trigger(BattleFirstTeach.FirstTeachType.Survive_ActivePotential, UnlockedTip);
    }

    /// <summary>Gives a player one of the two talents of an unlocked choice. Each choice can be made only once.</summary>
    public void AttachTalent(Character? target, int level, int buffID)
    {
        if (target is not { Type: CharacterType.Player } || GetTalents(target.PlayerIndex) is not { } talents) return;
        if ((uint)level >= Levels)
        {
            MDebug.LogError("attach talent, invalid level " + level);
            return;
        }
        if (talents[level] is not { SelectedBuffId: 0 } talent) return;
        if (Engine.MapScript.GetExpTableItem(talent.Id) is not { } row || buffID < 1 || buffID != row.ChoiceBuff1 && buffID != row.ChoiceBuff2)
        {
            MDebug.LogError("attach talent, invalid buff id " + buffID);
            return;
        }
        talent.SelectedBuffId = buffID;
        Engine.BuffMgr.AddBuff(target, target, buffID, endless, 0, false);
        LockstepManager.GetLogger()?.LogTalent(target, buffID);
        if (target.IsMainChar) BattleEvents.InBattlePlayerMakeTalentSelection.Trigger(target, talent);
    }

    void OnEventLevelUp(Character character)
    {
        if (character.Type == CharacterType.Player) UnlockTalent(character, character.Level);
    }

    /// <summary>Gives a hero all its talents again after a revival, since death has removed them.</summary>
    void OnEventRevive(Character character)
    {
        if (character.Type != CharacterType.Player) return;
        foreach (TalentRecord? talent in GetTalents(character.PlayerIndex) ?? [])
        {
            if (talent?.SelectedBuffId > 0) Engine.BuffMgr.AddBuff(character, character, talent.SelectedBuffId, endless, 0, false);
        }
    }
}

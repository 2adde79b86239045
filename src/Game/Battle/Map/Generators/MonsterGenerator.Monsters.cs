namespace DravGame;

// Spawning and death of a generator's monsters.
public abstract partial class MonsterGenerator
{
    const int AiLevel = 2;

    public Character? GenerateCharacter(BattleEngine engine, MonsterGeneratorInfo info, VInt3 position, VInt3 forward, MonsterGenerator generator)
    {
        if (engine.CharacterMgr.Spawn(info.CharacterId, Camp, CharacterType.Monster, position, forward, IsPlaySpawnFx) is not { } monster) return null;
        monster.CharacterName = MonsterName;
        monster.LifeTime = VFixedPoint.Create(LifeTime);
        if (monster.BtAI is MonsterHighAI ai) ai.SetPatrolPoints(PatrolPoint);
        else if (CfgAIType != Config_AI_Type.None) CreateAIForMonster(monster);
        SetLevel(monster, info);
        monster.DieFunc = (dead, killer) => OnMonsterDie(engine, info, generator, dead, killer);
        if (generator.IsShowIcon || generator.IsShowTip) BattleEvents.MonsterGenerateShowIcon.Trigger(monster, generator);
        BattleEvents.MonsterGenerate.Trigger((int)generator.Id, monster);
        return monster;
    }

    public void CreateAIForMonster(Character monster)
    {
        StateBaseAI? ai = BtAIManager.Instance.CreateStateAI(monster);
        if (ai is null) BtAIManager.Instance.DealAICharacter(monster, true, AIType.MonsterAI, AiLevel);
        if (CfgAIType == Config_AI_Type.PatrolStateAI)
        {
            if (ai is not FixedPatrolAI patrol)
            {
                MDebug.LogError($"CharacterID_{monster.CharacterID}' 'BTAI' isn't FixedPatrolAI!");
                return;
            }
            patrol.SetPatrolPoints(PatrolPoint);
        }
        monster.Engine.AIMgr.GetAgent(monster.CharacterIndex)?.SetGeneratePatrolInfo(PatrolPoint);
    }

    static void SetLevel(Character monster, MonsterGeneratorInfo info)
    {
        monster.PropertyComp.IOLevel = info.CharacterLevel;
        monster.PropertyComp.UpdateValueProperty(monster, true);
        monster.Actor.CallSafely(static (actor, level) => actor.ScaleToLevel(level), info.CharacterLevel);
    }

    /// <summary>Drops the loot of a defeated monster. A monster whose time has run out leaves none.</summary>
    static void OnMonsterDie(BattleEngine engine, MonsterGeneratorInfo info, MonsterGenerator generator, Character dead, Character? killer)
    {
        if (killer is not null && killer != dead)
        {
            bool isWide = engine.Mode == LevelMode.Survival;
            VFixedPoint from = isWide ? GameConst.MonsterLootRangeFrom.Value : VFixedPoint.Zero;
            VFixedPoint to = isWide ? GameConst.MonsterLootRangeTo.Value : VFixedPoint.One;
            engine.ItemMgr.DropLootWhenUnitDie(info.LootId, dead, killer, from, to);
        }
        else if (generator.LifeEndTipStringId >= 1)
            BattleEvents.MonsterGenerateFinishMsg.Trigger(generator.LifeEndTipTime, generator.LifeEndTipStringId);
    }
}

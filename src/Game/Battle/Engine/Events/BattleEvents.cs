using System.Collections.Generic;
using DravGame.Skill;
using Engine.Visuals;

namespace DravGame;

/// <summary>What happens in a match, for whoever wants to hear of it, and what each event carries.</summary>
public static class BattleEvents
{
    public static readonly Event BattleStarted = new(BattleEvent.BattleStarted);

    /// <summary>The player id of whoever is asked for figures.</summary>
    public static readonly Event<long> BattleCrowdVerify = new(BattleEvent.BattleCrowdVerify);

    /// <summary>A player index.</summary>
    public static readonly Event<int> PlayerNegativeAFK = new(BattleEvent.PlayerNegativeAFK);

    /// <summary>The offer and the buff picked.</summary>
    public static readonly Event<TableIOExp, int> BuffSelect = new(BattleEvent.BuffSelect);

    /// <summary>The offer now open.</summary>
    public static readonly Event<TableIOExp?> TalentBuffUpdateUI = new(BattleEvent.TalentBuffUpdateUI);

    public static readonly Event JoystickFreeMovePause = new(BattleEvent.JoystickFreeMovePause);
    public static readonly Event JoystickFreeMoveRecover = new(BattleEvent.JoystickFreeMoveRecover);

    /// <summary>A skill slot.</summary>
    public static readonly Event<int> WeaponJoystickDown = new(BattleEvent.WeaponJoystickDown);

    /// <summary>Whether it counts as a shot, whether the camera comes back late, and the skill slot.</summary>
    public static readonly Event<bool, bool, int> WeaponJoystickUp = new(BattleEvent.WeaponJoystickUp);

    /// <summary>A skill slot, and how far the finger moved.</summary>
    public static readonly Event<int, float> WeaponJoystickDrag = new(BattleEvent.WeaponJoystickDrag);

    /// <summary>A skill slot.</summary>
    public static readonly Event<int> WeaponInvalidDown = new(BattleEvent.WeaponInvalidDown);

    public static readonly Event<UIEventBuffEnergy> MainPlayerBuffEnergy = new(BattleEvent.MainPlayerBuffEnergy);
    public static readonly Event<UIEventBuffHUD> MainPlayerBuffHUD = new(BattleEvent.MainPlayerBuffHUD);
    public static readonly Event<Character> MainPlayerBuffUIClear = new(BattleEvent.MainPlayerBuffUIClear);
    public static readonly Event<UIEventModSkill> MainPlayerSkillPropertyMod = new(BattleEvent.MainPlayerSkillPropertyMod);
    public static readonly Event<SkillCondition> MainPlayerSkillAmmoChange = new(BattleEvent.MainPlayerSkillAmmoChange);
    public static readonly Event<SkillCondition> MainPlayerSkillAttached = new(BattleEvent.MainPlayerSkillAttached);
    public static readonly Event<SkillCondition> MainPlayerSkillEnterAttack = new(BattleEvent.MainPlayerSkillEnterAttack);
    public static readonly Event<SkillCondition> MainPlayerSkillFinishAttack = new(BattleEvent.MainPlayerSkillFinishAttack);

    /// <summary>A skill slot.</summary>
    public static readonly Event<int> MainPlayerSkillCountPlus = new(BattleEvent.MainPlayerSkillCountPlus);

    /// <summary>A player index.</summary>
    public static readonly Event<int> MainPlayerRevengeTargetUpdate = new(BattleEvent.MainPlayerRevengeTargetUpdate);

    public static readonly Event MainPlayerBagUpdate = new(BattleEvent.MainPlayerBagUpdate);

    /// <summary>The slot that the item goes to, and the one that it comes from.</summary>
    public static readonly Event<int, int> MainPlayerSwapItem = new(BattleEvent.MainPlayerSwapItem);

    /// <summary>The row to show, and the figures behind it.</summary>
    public static readonly Event<TableShowtime, ShowTimeStats> MainPlayerTriggerShowTime = new(BattleEvent.MainPlayerTriggerShowTime);

    /// <summary>Seconds left, text, generator, character (-1 for none) and place.</summary>
    public static readonly Event<float, int, MonsterGenerator, int, VInt3> CountDownMonsterGenerate = new(BattleEvent.CountDownMonsterGenerate);

    public static readonly Event<Character, MonsterGenerator> MonsterGenerateShowIcon = new(BattleEvent.MonsterGenerateShowIcon);

    /// <summary>What, how much more, whose player index, and what the notice names.</summary>
    public static readonly Event<InBattleAchieveType, int, int, object?[]?> InBattleAchievementAdd = new(BattleEvent.InBattleAchievementAdd);

    /// <summary>What, how much more, and whose player index.</summary>
    public static readonly Event<InBattleAchieveType, int, int> InBattleAchievementAdd_NotShow = new(BattleEvent.InBattleAchievementAdd_NotShow);

    /// <summary>What, the new value, whose player index, and what the notice names.</summary>
    public static readonly Event<InBattleAchieveType, int, int, object?[]?> InBattleAchievementSet = new(BattleEvent.InBattleAchievementSet);

    public static readonly Event BattleCameraUpdateComplete = new(BattleEvent.BattleCameraUpdateComplete);

    /// <summary>Where, the text, and its whole seconds unless the usual time will do.</summary>
    public static readonly Event<TipsType, string, int?> ShowBattleTips = new(BattleEvent.ShowBattleTips);

    public static readonly Event<BattleProcess.CeremonyMsgType, BattleProcess.CeremonyCfgItem> PlayBattleCeremony = new(BattleEvent.PlayBattleCeremony);

    /// <summary>What happened, and the text about it.</summary>
    public static readonly Event<BattleFirstTeach.FirstTeachType, int> FirstTeachTips = new(BattleEvent.FirstTeachTips);

    public static readonly Event<SurvivalStats> SurvialDeathStatReady = new(BattleEvent.SurvialDeathStatReady);
    public static readonly Event<SurvivalDeathTeachingSearchResult> ShowSurvialDeathTeachTip = new(BattleEvent.ShowSurvialDeathTeachTip);
    public static readonly Event<QuickChatItem, Character> RecvFriendQuickMsg = new(BattleEvent.RecvFriendQuickMsg);
    public static readonly Event<Character> CharacterHpUpdate = new(BattleEvent.CharacterHpUpdate);
    public static readonly Event<Character> CharacterShieldUpdate = new(BattleEvent.CharacterShieldUpdate);
    public static readonly Event<Character> CharacterHealed = new(BattleEvent.CharacterHealed);
    public static readonly Event<Character> CharacterSpawn = new(BattleEvent.CharacterSpawn);
    public static readonly Event<Character> CharacterRevive = new(BattleEvent.CharacterRevive);

    /// <summary>The dead, who gets the credit, the blow, and who dealt it.</summary>
    public static readonly Event<Character, Character?, Damage?, Character?> CharacterDie = new(BattleEvent.CharacterDie);

    public static readonly Event<Character> CharacterDying = new(BattleEvent.CharacterDying);
    public static readonly Event<SkillCondition> CharacterCastPositiveSkill = new(BattleEvent.CharacterCastPositiveSkill);
    public static readonly Event<SkillCondition, Character> CharacterSkillTakeEffectOnTarget = new(BattleEvent.CharacterSkillTakeEffectOnTarget);
    public static readonly Event<Character, SkillCondition> CharacterSkillMissTarget = new(BattleEvent.CharacterSkillMissTarget);

    /// <summary>Helper, killer and dead.</summary>
    public static readonly Event<Character, Character, Character> CharacterAssistKill = new(BattleEvent.CharacterAssistKill);

    /// <summary>Dead and killer.</summary>
    public static readonly Event<Character, Character, GameLogicKill> CharactercKillRecordBroadcast = new(BattleEvent.CharactercKillRecordBroadcast);

    public static readonly Event<Character, Damage> CharacterTakeDamage = new(BattleEvent.CharacterTakeDamage);
    public static readonly Event<Character> CharacterLevelUp = new(BattleEvent.CharacterLevelUp);
    public static readonly Event<Character> CharacterExpCahnged = new(BattleEvent.CharacterExpCahnged);
    public static readonly Event<Character> CharacterTransfer = new(BattleEvent.CharacterTransfer);
    public static readonly Event<Character, CharacterStateType> CharacterBuffStateOn = new(BattleEvent.CharacterBuffStateOn);
    public static readonly Event<Character, CharacterStateType> CharacterBuffStateOff = new(BattleEvent.CharacterBuffStateOff);
    public static readonly Event<Character> CharacterEnterCombat = new(BattleEvent.CharacterEnterCombat);
    public static readonly Event<Character> CharacterExitCombat = new(BattleEvent.CharacterExitCombat);
    public static readonly Event<Character> CharacterEnterBattle = new(BattleEvent.CharacterEnterBattle);
    public static readonly Event<Character> CharacterExitBattle = new(BattleEvent.CharacterExitBattle);
    public static readonly Event<GameLogicRanking> InBattleRankingReport = new(BattleEvent.InBattleRankingReport);
    public static readonly Event<Character, TableIOExp> InBattleTalentsAvaliable = new(BattleEvent.InBattleTalentsAvaliable);
    public static readonly Event<Character, TalentRecord> InBattlePlayerMakeTalentSelection = new(BattleEvent.InBattlePlayerMakeTalentSelection);
    public static readonly Event<Character> InBattlePlayerAdd = new(BattleEvent.InBattlePlayerAdd);
    public static readonly Event<Character> InBattlePlayerRemove = new(BattleEvent.InBattlePlayerRemove);

    /// <summary>A player index.</summary>
    public static readonly Event<int> InBattleMainPlayerSwitch = new(BattleEvent.InBattleMainPlayerSwitch);

    /// <summary>A camp and its new place, the first being 0.</summary>
    public static readonly Event<int, int> OverBattleRankingChange = new(BattleEvent.OverBattleRankingChange);

    /// <summary>Who stood there, the score, and their camp.</summary>
    public static readonly Event<List<Character>, int, CampType> TeamBattleOccupyScoreChange = new(BattleEvent.TeamBattleOccupyScoreChange);

    public static readonly Event<Character, VInt3> InBattleSurvivalCharacterTeleported = new(BattleEvent.InBattleSurvivalCharacterTeleported);
    public static readonly Event<Character, VInt3> InBattleSurvivalMainCharacterTeleported = new(BattleEvent.InBattleSurvivalMainCharacterTeleported);
    public static readonly Event<SurvivalCircle> InBattleSurvivalCircleCreate = new(BattleEvent.InBattleSurvivalCircleCreate);
    public static readonly Event<GodFire> InBattleGodFireCreate = new(BattleEvent.InBattleGodFireCreate);

    /// <summary>Players alive, and players alive with the simulated ones.</summary>
    public static readonly Event<int, int> InBattleSurvivalChange = new(BattleEvent.InBattleSurvivalChange);

    /// <summary>Simulated players left, who died, and by whom.</summary>
    public static readonly Event<int, string, string?> InBattleSurvivalCheatChange = new(BattleEvent.InBattleSurvivalCheatChange);

    /// <summary>The new phase.</summary>
    public static readonly Event<int> InBattleDayNightSwitch = new(BattleEvent.InBattleDayNightSwitch);

    public static readonly Event InBattleGenerateGoldFire = new(BattleEvent.InBattleGenerateGoldFire);

    /// <summary>The kind of effect.</summary>
    public static readonly Event<int> InBattleScreenEffectShow = new(BattleEvent.InBattleScreenEffectShow);

    /// <summary>The kind of effect; below 0 all.</summary>
    public static readonly Event<int> InBattleScreenEffectHide = new(BattleEvent.InBattleScreenEffectHide);

    /// <summary>The area, and the template of its mark.</summary>
    public static readonly Event<PlayerOccupyArea, SceneObject> InBattlePlayerOccupyAreaCreate = new(BattleEvent.InBattlePlayerOccupyAreaCreate);

    public static readonly Event<string> InBattleTriggerPopupTip = new(BattleEvent.InBattleTriggerPopupTip);

    /// <summary>An area id.</summary>
    public static readonly Event<int> JumpboardTrig = new(BattleEvent.JumpboardTrig);

    /// <summary>An area id.</summary>
    public static readonly Event<int> PortalTrig = new(BattleEvent.PortalTrig);

    public static readonly Event<BaseArea, Character> EnterTriggerArea = new(BattleEvent.EnterTriggerArea);
    public static readonly Event<BaseArea, Character> ExitTriggerArea = new(BattleEvent.ExitTriggerArea);

    /// <summary>A generator id.</summary>
    public static readonly Event<int, Character> MonsterGenerate = new(BattleEvent.MonsterGenerate);

    /// <summary>Seconds to show a text, and the text.</summary>
    public static readonly Event<float, int> MonsterGenerateFinishMsg = new(BattleEvent.MonsterGenerateFinishMsg);

    /// <summary>A generator id, and the picture of its mark.</summary>
    public static readonly Event<int, Sprite> RunesGenerate = new(BattleEvent.RunesGenerate);

    /// <summary>A generator id.</summary>
    public static readonly Event<int> RunesGenerator = new(BattleEvent.RunesGenerator);

    public static readonly Event HourGlassFinish = new(BattleEvent.HourGlassFinish);
    public static readonly Event OccupyDotDisapper = new(BattleEvent.OccupyDotDisapper);
    public static readonly Event CampChangeInArea = new(BattleEvent.CampChangeInArea);
    public static readonly Event NewOccupyDotReset = new(BattleEvent.NewOccupyDotReset);

    /// <summary>Whole seconds left.</summary>
    public static readonly Event<int> TurretEnterCharge = new(BattleEvent.TurretEnterCharge);

    /// <summary>Whole seconds left.</summary>
    public static readonly Event<int> TurretChargeLeftTime = new(BattleEvent.TurretChargeLeftTime);

    public static readonly Event TurretEnterNeutral = new(BattleEvent.TurretEnterNeutral);

    /// <summary>Who stands there, and how far the own camp and the other are.</summary>
    public static readonly Event<CampType, VFixedPoint, VFixedPoint> TurretOccupyProgress = new(BattleEvent.TurretOccupyProgress);

    /// <summary>A camp.</summary>
    public static readonly Event<int> TurretEnterOccuped = new(BattleEvent.TurretEnterOccuped);

    /// <summary>Whole seconds left.</summary>
    public static readonly Event<int> TurretOccupeLeftTime = new(BattleEvent.TurretOccupeLeftTime);

    public static readonly Event TurretExitOccuped = new(BattleEvent.TurretExitOccuped);
    public static readonly Event EnterOverTime = new(BattleEvent.EnterOverTime);

    /// <summary>The nearest item that the local hero could pick up.</summary>
    public static readonly Event<Item?> FindMiniDistPickItem = new(BattleEvent.FindMiniDistPickItem);

    public static readonly Event<Item, Character> StartPickingItem = new(BattleEvent.StartPickingItem);

    /// <summary>True when it was broken off.</summary>
    public static readonly Event<Item, bool> FinishPickingItem = new(BattleEvent.FinishPickingItem);

    /// <summary>A player index.</summary>
    public static readonly Event<int> UseItem = new(BattleEvent.UseItem);

    /// <summary>The helper and the fallen.</summary>
    public static readonly Event<Character, Character> StartRevieTeamPlayer = new(BattleEvent.StartRevieTeamPlayer);

    /// <summary>The helper, the fallen, and whether it worked.</summary>
    public static readonly Event<Character?, Character, bool> FinishRevieTeamPlayer = new(BattleEvent.FinishRevieTeamPlayer);

    /// <summary>Whose player index, what, and where it was.</summary>
    public static readonly Event<int, Item, CharacterInventory> UnloadItem = new(BattleEvent.UnloadItem);

    /// <summary>Whose player index, what, and where it is.</summary>
    public static readonly Event<int, Item, CharacterInventory> EquipItem = new(BattleEvent.EquipItem);

    /// <summary>Whose player index, what, and where it was.</summary>
    public static readonly Event<int, Item, CharacterInventory> UnloadRuneStone = new(BattleEvent.UnloadRuneStone);

    /// <summary>Whose player index, what, where it is, whether the levels of all stones together rose, and the stone replaced.</summary>
    public static readonly Event<int, Item, CharacterInventory, bool, Item?> EquipRuneStone = new(BattleEvent.EquipRuneStone);

    public static readonly Event<Character> SetMapMark = new(BattleEvent.SetMapMark);

    /// <summary>Whether there is something to say, and what.</summary>
    public static readonly Event<bool, string?> AutoChatButtonChange = new(BattleEvent.AutoChatButtonChange);
}

using System.Collections.Generic;
using DravGame.Skill;
using Engine.Visuals;

namespace DravGame;

/// <summary>The events of a match, each with the types of its parameters.</summary>
public static class BattleEvents
{
    public static readonly Event BattleStarted = new(BattleEvent.BattleStarted);

    /// <summary>Raised with the id of a player whose match statistics shall be sent to the server.</summary>
    public static readonly Event<long> BattleCrowdVerify = new(BattleEvent.BattleCrowdVerify);

    /// <summary>Raised with the index of a player whom the server has found idle.</summary>
    public static readonly Event<int> PlayerNegativeAFK = new(BattleEvent.PlayerNegativeAFK);

    /// <summary>Raised when the player picks a talent: the table row of the talents on offer, and the ID of the picked talent's buff.</summary>
    public static readonly Event<TableIOExp, int> BuffSelect = new(BattleEvent.BuffSelect);

    /// <summary>Raised with the table row of the talents that are now on offer; null for none.</summary>
    public static readonly Event<TableIOExp?> TalentBuffUpdateUI = new(BattleEvent.TalentBuffUpdateUI);

    public static readonly Event JoystickFreeMovePause = new(BattleEvent.JoystickFreeMovePause);
    public static readonly Event JoystickFreeMoveRecover = new(BattleEvent.JoystickFreeMoveRecover);

    /// <summary>Raised with the slot of the skill whose stick was pressed.</summary>
    public static readonly Event<int> WeaponJoystickDown = new(BattleEvent.WeaponJoystickDown);

    /// <summary>Raised when a skill's stick is released: whether it counts as a shot, whether the camera returns to the hero slowly, and the slot.</summary>
    public static readonly Event<bool, bool, int> WeaponJoystickUp = new(BattleEvent.WeaponJoystickUp);

    /// <summary>Raised with the slot of the skill whose stick is dragged, and the distance that the finger has moved.</summary>
    public static readonly Event<int, float> WeaponJoystickDrag = new(BattleEvent.WeaponJoystickDrag);

    /// <summary>Raised with the slot of a skill whose stick has ignored a press.</summary>
    public static readonly Event<int> WeaponInvalidDown = new(BattleEvent.WeaponInvalidDown);

    public static readonly Event<UIEventBuffEnergy> MainPlayerBuffEnergy = new(BattleEvent.MainPlayerBuffEnergy);
    public static readonly Event<UIEventBuffHUD> MainPlayerBuffHUD = new(BattleEvent.MainPlayerBuffHUD);
    public static readonly Event<Character> MainPlayerBuffUIClear = new(BattleEvent.MainPlayerBuffUIClear);
    public static readonly Event<UIEventModSkill> MainPlayerSkillPropertyMod = new(BattleEvent.MainPlayerSkillPropertyMod);
    public static readonly Event<SkillCondition> MainPlayerSkillAmmoChange = new(BattleEvent.MainPlayerSkillAmmoChange);
    public static readonly Event<SkillCondition> MainPlayerSkillAttached = new(BattleEvent.MainPlayerSkillAttached);
    public static readonly Event<SkillCondition> MainPlayerSkillEnterAttack = new(BattleEvent.MainPlayerSkillEnterAttack);
    public static readonly Event<SkillCondition> MainPlayerSkillFinishAttack = new(BattleEvent.MainPlayerSkillFinishAttack);

    /// <summary>Raised with the slot of a skill that has regained a use.</summary>
    public static readonly Event<int> MainPlayerSkillCountPlus = new(BattleEvent.MainPlayerSkillCountPlus);

    /// <summary>Raised with the index of the player on whom the local player can take revenge.</summary>
    public static readonly Event<int> MainPlayerRevengeTargetUpdate = new(BattleEvent.MainPlayerRevengeTargetUpdate);

    public static readonly Event MainPlayerBagUpdate = new(BattleEvent.MainPlayerBagUpdate);

    /// <summary>Raised when the local player puts an item into a shortcut: the shortcut's slot, and the slot from which the item comes.</summary>
    public static readonly Event<int, int> MainPlayerSwapItem = new(BattleEvent.MainPlayerSwapItem);

    /// <summary>Raised with the table row of the achievement to announce, and the fighting statistics that earned it.</summary>
    public static readonly Event<TableShowtime, ShowTimeStats> MainPlayerTriggerShowTime = new(BattleEvent.MainPlayerTriggerShowTime);

    /// <summary>Raised before a monster appears: seconds left, text id, monster generator, character id (-1 for none) and position.</summary>
    public static readonly Event<float, int, MonsterGenerator, int, VInt3> CountDownMonsterGenerate = new(BattleEvent.CountDownMonsterGenerate);

    public static readonly Event<Character, MonsterGenerator> MonsterGenerateShowIcon = new(BattleEvent.MonsterGenerateShowIcon);

    /// <summary>Raised with the type of an in-match achievement, the increase of its count, the player's index, and arguments for the notice's text.</summary>
    public static readonly Event<InBattleAchieveType, int, int, object?[]?> InBattleAchievementAdd = new(BattleEvent.InBattleAchievementAdd);

    /// <summary>Raised with the type of an in-match achievement, the increase of its count, and the player's index. No notice is shown.</summary>
    public static readonly Event<InBattleAchieveType, int, int> InBattleAchievementAdd_NotShow = new(BattleEvent.InBattleAchievementAdd_NotShow);

    /// <summary>Raised with the type of an in-match achievement, its new count, the player's index, and arguments for the text of the notice.</summary>
    public static readonly Event<InBattleAchieveType, int, int, object?[]?> InBattleAchievementSet = new(BattleEvent.InBattleAchievementSet);

    public static readonly Event BattleCameraUpdateComplete = new(BattleEvent.BattleCameraUpdateComplete);

    /// <summary>Raised with the place of a tip on the screen, its text, and the whole seconds to show it (null for the usual time).</summary>
    public static readonly Event<TipsType, string, int?> ShowBattleTips = new(BattleEvent.ShowBattleTips);

    public static readonly Event<BattleProcess.CeremonyMsgType, BattleProcess.CeremonyCfgItem> PlayBattleCeremony = new(BattleEvent.PlayBattleCeremony);

    /// <summary>Raised with what the player experiences for the first time, and the id of the text about it.</summary>
    public static readonly Event<BattleFirstTeach.FirstTeachType, int> FirstTeachTips = new(BattleEvent.FirstTeachTips);

    public static readonly Event<SurvivalStats> SurvialDeathStatReady = new(BattleEvent.SurvialDeathStatReady);
    public static readonly Event<SurvivalDeathTeachingSearchResult> ShowSurvialDeathTeachTip = new(BattleEvent.ShowSurvialDeathTeachTip);
    public static readonly Event<QuickChatItem, Character> RecvFriendQuickMsg = new(BattleEvent.RecvFriendQuickMsg);
    public static readonly Event<Character> CharacterHpUpdate = new(BattleEvent.CharacterHpUpdate);
    public static readonly Event<Character> CharacterShieldUpdate = new(BattleEvent.CharacterShieldUpdate);
    public static readonly Event<Character> CharacterHealed = new(BattleEvent.CharacterHealed);
    public static readonly Event<Character> CharacterSpawn = new(BattleEvent.CharacterSpawn);
    public static readonly Event<Character> CharacterRevive = new(BattleEvent.CharacterRevive);

    /// <summary>Raised with the dead character, the one who gets the credit, the last hit, and the character that dealt it.</summary>
    public static readonly Event<Character, Character?, Damage?, Character?> CharacterDie = new(BattleEvent.CharacterDie);

    public static readonly Event<Character> CharacterDying = new(BattleEvent.CharacterDying);
    public static readonly Event<SkillCondition> CharacterCastPositiveSkill = new(BattleEvent.CharacterCastPositiveSkill);
    public static readonly Event<SkillCondition, Character> CharacterSkillTakeEffectOnTarget = new(BattleEvent.CharacterSkillTakeEffectOnTarget);
    public static readonly Event<Character, SkillCondition> CharacterSkillMissTarget = new(BattleEvent.CharacterSkillMissTarget);

    /// <summary>Raised with a character who has assisted in a kill, the killer and the dead character.</summary>
    public static readonly Event<Character, Character, Character> CharacterAssistKill = new(BattleEvent.CharacterAssistKill);

    /// <summary>Raised with the dead character, the killer, and the rule object that counts kills.</summary>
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

    /// <summary>Raised with the index of the player whom this client now plays or watches.</summary>
    public static readonly Event<int> InBattleMainPlayerSwitch = new(BattleEvent.InBattleMainPlayerSwitch);

    /// <summary>Raised with a camp and its new rank, counted from 0.</summary>
    public static readonly Event<int, int> OverBattleRankingChange = new(BattleEvent.OverBattleRankingChange);

    /// <summary>Raised with the heroes who have taken the cargo, the points for each of them, and their camp.</summary>
    public static readonly Event<List<Character>, int, CampType> TeamBattleOccupyScoreChange = new(BattleEvent.TeamBattleOccupyScoreChange);

    public static readonly Event<Character, VInt3> InBattleSurvivalCharacterTeleported = new(BattleEvent.InBattleSurvivalCharacterTeleported);
    public static readonly Event<Character, VInt3> InBattleSurvivalMainCharacterTeleported = new(BattleEvent.InBattleSurvivalMainCharacterTeleported);
    public static readonly Event<SurvivalCircle> InBattleSurvivalCircleCreate = new(BattleEvent.InBattleSurvivalCircleCreate);
    public static readonly Event<GodFire> InBattleGodFireCreate = new(BattleEvent.InBattleGodFireCreate);

    /// <summary>Raised with the number of living players in a survival match, first without and then with its phantoms (simulated players).</summary>
    public static readonly Event<int, int> InBattleSurvivalChange = new(BattleEvent.InBattleSurvivalChange);

    /// <summary>Raised when a phantom (simulated player) dies: the number of phantoms left, the name of the dead one, and the killer's name.</summary>
    public static readonly Event<int, string, string?> InBattleSurvivalCheatChange = new(BattleEvent.InBattleSurvivalCheatChange);

    /// <summary>Raised when day or night begins, with the value of DayOrNight.</summary>
    public static readonly Event<int> InBattleDayNightSwitch = new(BattleEvent.InBattleDayNightSwitch);

    public static readonly Event InBattleGenerateGoldFire = new(BattleEvent.InBattleGenerateGoldFire);

    /// <summary>Raised with the type of the screen effect to show.</summary>
    public static readonly Event<int> InBattleScreenEffectShow = new(BattleEvent.InBattleScreenEffectShow);

    /// <summary>Raised with the type of the screen effect to hide; below 0 for all.</summary>
    public static readonly Event<int> InBattleScreenEffectHide = new(BattleEvent.InBattleScreenEffectHide);

    /// <summary>Raised when the match sets up a map area that players can occupy: the area, and the template of its mark on the screen.</summary>
    public static readonly Event<PlayerOccupyArea, SceneObject> InBattlePlayerOccupyAreaCreate = new(BattleEvent.InBattlePlayerOccupyAreaCreate);

    public static readonly Event<string> InBattleTriggerPopupTip = new(BattleEvent.InBattleTriggerPopupTip);

    /// <summary>Raised with the area id of a jump board that a character has used.</summary>
    public static readonly Event<int> JumpboardTrig = new(BattleEvent.JumpboardTrig);

    /// <summary>Raised with the area id of a portal that a character has used.</summary>
    public static readonly Event<int> PortalTrig = new(BattleEvent.PortalTrig);

    public static readonly Event<BaseArea, Character> EnterTriggerArea = new(BattleEvent.EnterTriggerArea);
    public static readonly Event<BaseArea, Character> ExitTriggerArea = new(BattleEvent.ExitTriggerArea);

    /// <summary>Raised with the id of a monster generator, and the monster that it has spawned.</summary>
    public static readonly Event<int, Character> MonsterGenerate = new(BattleEvent.MonsterGenerate);

    /// <summary>Raised when a monster disappears undefeated, with the seconds to show a text about that and the id of the text.</summary>
    public static readonly Event<float, int> MonsterGenerateFinishMsg = new(BattleEvent.MonsterGenerateFinishMsg);

    /// <summary>Raised when a rune generator starts to work: its id, and the picture of its mark on the map.</summary>
    public static readonly Event<int, Sprite> RunesGenerate = new(BattleEvent.RunesGenerate);

    /// <summary>Raised with the id of the rune generator that has just created items.</summary>
    public static readonly Event<int> RunesGenerator = new(BattleEvent.RunesGenerator);

    public static readonly Event HourGlassFinish = new(BattleEvent.HourGlassFinish);
    public static readonly Event OccupyDotDisapper = new(BattleEvent.OccupyDotDisapper);
    public static readonly Event CampChangeInArea = new(BattleEvent.CampChangeInArea);
    public static readonly Event NewOccupyDotReset = new(BattleEvent.NewOccupyDotReset);

    /// <summary>Raised when the turret begins to charge, with the whole seconds until camps can take its switch.</summary>
    public static readonly Event<int> TurretEnterCharge = new(BattleEvent.TurretEnterCharge);

    /// <summary>Raised every second while the turret charges, with the whole seconds until camps can take its switch.</summary>
    public static readonly Event<int> TurretChargeLeftTime = new(BattleEvent.TurretChargeLeftTime);

    public static readonly Event TurretEnterNeutral = new(BattleEvent.TurretEnterNeutral);

    /// <summary>
    /// Raised with the camps that stand at the turret's switch, the progress of the local player's camp (for spectators: of camp 2), and that of the other
    /// camp.
    /// </summary>
    public static readonly Event<CampType, VFixedPoint, VFixedPoint> TurretOccupyProgress = new(BattleEvent.TurretOccupyProgress);

    /// <summary>Raised with the camp that has occupied the turret.</summary>
    public static readonly Event<int> TurretEnterOccuped = new(BattleEvent.TurretEnterOccuped);

    /// <summary>Raised every second with the whole seconds for which the turret stays occupied.</summary>
    public static readonly Event<int> TurretOccupeLeftTime = new(BattleEvent.TurretOccupeLeftTime);

    public static readonly Event TurretExitOccuped = new(BattleEvent.TurretExitOccuped);
    public static readonly Event EnterOverTime = new(BattleEvent.EnterOverTime);

    /// <summary>Raised with the nearest item that the local hero could pick up; null for none.</summary>
    public static readonly Event<Item?> FindMiniDistPickItem = new(BattleEvent.FindMiniDistPickItem);

    public static readonly Event<Item, Character> StartPickingItem = new(BattleEvent.StartPickingItem);

    /// <summary>Raised when the local hero stops picking up an item: the item, and true when the pick-up was aborted.</summary>
    public static readonly Event<Item, bool> FinishPickingItem = new(BattleEvent.FinishPickingItem);

    /// <summary>Raised with the index of a player who has tried to use an item.</summary>
    public static readonly Event<int> UseItem = new(BattleEvent.UseItem);

    /// <summary>Raised with the helper and the dying team-mate whom the helper starts to revive.</summary>
    public static readonly Event<Character, Character> StartRevieTeamPlayer = new(BattleEvent.StartRevieTeamPlayer);

    /// <summary>Raised at the end of a revival with the helper, the dying team-mate, and whether the revival succeeded.</summary>
    public static readonly Event<Character?, Character, bool> FinishRevieTeamPlayer = new(BattleEvent.FinishRevieTeamPlayer);

    /// <summary>Raised with the player's index, the item, and the inventory from which it was removed.</summary>
    public static readonly Event<int, Item, CharacterInventory> UnloadItem = new(BattleEvent.UnloadItem);

    /// <summary>Raised with the player's index, the item, and the inventory in which it was equipped.</summary>
    public static readonly Event<int, Item, CharacterInventory> EquipItem = new(BattleEvent.EquipItem);

    /// <summary>Raised when a rune stone is taken off: the player's index, the stone, and the inventory in which it was worn.</summary>
    public static readonly Event<int, Item, CharacterInventory> UnloadRuneStone = new(BattleEvent.UnloadRuneStone);

    /// <summary>Raised when a rune stone is put on: player index, stone, inventory, whether the stones' total level rose, and the replaced stone.</summary>
    public static readonly Event<int, Item, CharacterInventory, bool, Item?> EquipRuneStone = new(BattleEvent.EquipRuneStone);

    public static readonly Event<Character> SetMapMark = new(BattleEvent.SetMapMark);

    /// <summary>Raised when a chat message that fits the situation is offered to the player or withdrawn: true for an offer, and the message.</summary>
    public static readonly Event<bool, string?> AutoChatButtonChange = new(BattleEvent.AutoChatButtonChange);
}

using System;
using System.Collections;
using DravGame.Skill;
using Engine.Ui;

namespace DravGame;

// Hints around the head bar for what its character does and suffers.
public partial class CharacterHeadUI
{
    [Saved] ActionHintTemplate hintAction = new();
    [Saved] CoolDownHintTemplate coolDownHint = new();
    [Saved] SkillCastHintTemplate skillCastHint = new();

    /// <summary>Hint over a hero's head while the hero's player looks into the bag.</summary>
    [Saved] public SceneObject? hintViewBag;
    /// <summary>Hint over a character's head while the character casts an item.</summary>
    [Saved] public SceneObject? hintItemCast;

    [Saved] RectPlacement? SignInGrass;
    [Saved] SceneObject? DyingRoot, buffRoot;
    [Saved] Image? DyingPercentImg, buffProgress;

    static readonly Vec3 signInGrassAnch = new(50, 0.2f, 0);

    float skillBuffTotalTime, curBuffLeftTime;

    public void SetInGrassVisible(bool visible)
    {
        if (SignInGrass is not null) SignInGrass.AnchoredPosition3D = visible ? signInGrassAnch : DravUIUtility.InfinityPosition3D;
    }

    /// <param name="progress">Filled part of the hint's progress bar, from 0 to 1.</param>
    /// <param name="hint">Text on the progress bar; null for none.</param>
    public void SetCoolDownHint(bool visible, float progress, string? hint)
    {
        if (coolDownHint.Root is not { } root) return;
        root.Active = visible;
        if (!visible) return;
        if (coolDownHint.SliderPercent is { } slider) slider.FillAmount = Math.Clamp(progress, 0, 1);
        if (coolDownHint.HintInfo is not { } info) return;
        info.Active = !string.IsNullOrEmpty(hint);
        if (info.Active && coolDownHint.HintText is { } text) text.Content = hint!;
    }

    /// <summary>Shows over the hero's head the progress of casting a skill, until the hero may walk again.</summary>
    public void StartSkillCastHint(string name, int skillId)
    {
        if (skillCastHint.name is { } text) text.Content = name;
        Run(ShowSkillCast(skillId));
    }

    /// <summary>
    /// Starts the countdown of a buff over the character's head, if the buff's table row asks for one. The countdown goes on when the buff is removed early.
    /// </summary>
    public void AddSkillBuffSprite(UIEventBuffHUD record)
    {
        if (record.Target != Character || record.TimeLeft <= 0 || !IsCountedDown(record.ID)) return;
        curBuffLeftTime = record.TimeLeft;
        skillBuffTotalTime = record.TimeLeft + record.TimePassed;
    }

    public void ClearBuff()
    {
        curBuffLeftTime = 0;
        if (buffRoot is not null) buffRoot.Active = false;
    }

    void UpdateActionHints(Character character)
    {
        if (DyingRoot is not null && character.NeedCheckDying())
        {
            DyingRoot.Active = character.IsDying;
            if (DyingPercentImg is not null) DyingPercentImg.FillAmount = character.GetDyingPercent();
        }
        if (hintAction.Root is not { } root || character is not { Type: CharacterType.Player, Engine.Mode: LevelMode.Survival }) return;
        root.Active = character.IsPickingItem || character.IsRevivingTeamPlayer;
        if (hintAction.GroupPickItemHint is { } item) item.Active = character.IsPickingItem;
        if (root.Active && hintAction.SliderPercent is { } slider)
            slider.FillAmount = character.IsPickingItem ? character.GetPickingPercent() : character.RevivingTeamPlayer?.DyingComp?.GetRevivingPercent() ?? 0;
    }

    void CountDownBuff()
    {
        if (curBuffLeftTime >= 0)
        {
            curBuffLeftTime -= LockstepManager.CountdownStep;
            if (buffProgress is not null && skillBuffTotalTime > 0) buffProgress.FillAmount = curBuffLeftTime / skillBuffTotalTime;
        }
        if (buffRoot is not null) buffRoot.Active = curBuffLeftTime > 0;
    }

    bool IsCountedDown(int buffId)
    {
        if (BuffMgr.GetBuffInfo(buffId) is not { CountdownType: not 0 } row) return false;
        if (Character!.IsMainChar) return row.CountdownShow is 0 or 1 or 2;
        return row.CountdownShow == 2 || row.CountdownShow == 1 && BattleEngine.Current is { MapScript: { } rules } engine
            && engine.GetFocusedCharacter() is not null
            && rules.GetTintType(Character) is TintType.Ally or TintType.TemateInIO or TintType.Self or TintType.OBAlly;
    }

    IEnumerator ShowSkillCast(int skillId)
    {
        while (Character?.GetSkillByID(skillId) is { Skill: { } cast, Animation.CrippledTime: var length }
            && cast.Script.AttackTimeElapsed is var passed && passed < length)
        {
            if (hintItemCast is not null) hintItemCast.Active = true;
            if (Character.IsMainChar && skillCastHint.root is { } shown)
            {
                shown.Active = true;
                if (skillCastHint.slider is { } slider) slider.FillAmount = (passed / length).ToFloat;
            }
            yield return null;
        }
        if (hintItemCast is not null) hintItemCast.Active = false;
        if (skillCastHint.root is { } root) root.Active = false;
    }
}

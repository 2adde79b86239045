using System;
using DravGame.Skill;
using Engine.Ui;
using Pellmar;

namespace DravGame;

/// <summary>Shows the buffs of the player's hero: an icon for each, with a clock that fills up as the time of the buff runs out.</summary>
public sealed class SkillBuffMonitor : BattlePanel
{
    const int Free = -1;

    /// <summary>Value of <see cref="TableSkillBuff.ShowType"/> for a buff without a clock: its icon stays until the buff ends.</summary>
    const int WithoutClock = 1;

    /// <summary>Icons of the buffs. The template has the first icon, hidden; the others are copies of it.</summary>
    [Saved] SceneObject[] SkillBuffContainer = [];
    /// <summary>Icons of buffs that move along with a character's name. The template has the first icon, hidden; the others are copies of it.</summary>
    [Saved] SceneObject[] SkillBuffFollowContainer = [];

    [Saved] SkillBuffBarFollower? SkillBuffBarFollow;

    /// <summary>Parent of the buffs' icons.</summary>
    [Saved] RectPlacement row = null!;
    /// <summary>Position of the buffs' icons for spectators, who have buttons below the icons, in canvas units.</summary>
    [Saved] Vec2 placeForViewers;

    /// <summary>Id of the buff that each icon shows; <see cref="Free"/> for an icon without a buff.</summary>
    int[] SkillBuffIList = [];

    /// <summary>Seconds that the buff of each icon lasts; 0 for a buff without a clock.</summary>
    float[] TimeBuffTotalArray = [];
    /// <summary>Seconds for which the buff of each icon has been active.</summary>
    float[] TimeBuffArray = [];

    Image?[] ImageClock = [], icons = [];

    protected override EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.MainPlayerBuffEnergy, AddSkillBar },
        { BattleEvents.MainPlayerBuffHUD, AddSkillBuffSprite },
        { BattleEvents.MainPlayerBuffUIClear, ClearBuff },
    };

    protected override bool HearsWhileHidden => false;

    public override void OnFirstFrame()
    {
        if (IsWatched) row.AnchoredPosition = placeForViewers;
        FillWithCopies(SkillBuffContainer);
        FillWithCopies(SkillBuffFollowContainer);
        SkillBuffIList = Array.ConvertAll(SkillBuffContainer, static _ => Free);
        TimeBuffTotalArray = new float[SkillBuffContainer.Length];
        TimeBuffArray = new float[SkillBuffContainer.Length];
        ImageClock = Array.ConvertAll(SkillBuffContainer, static place => place.Placement.Find("Image_mask")?.Object.Get<Image>());
        icons = Array.ConvertAll(SkillBuffContainer, static place => place.Placement.Find("Image")?.Object.Get<Image>());
    }

    public override void OnLateFrame()
    {
        for (int i = 0; i < TimeBuffTotalArray.Length; i++)
        {
            if (TimeBuffTotalArray[i] <= 0) continue;
            TimeBuffArray[i] += LockstepManager.CountdownStep;
            if (ImageClock[i] is { } clock) clock.FillAmount = TimeBuffArray[i] / TimeBuffTotalArray[i];
            if (TimeBuffArray[i] >= TimeBuffTotalArray[i]) Clear(i);
        }
    }

    static void FillWithCopies(SceneObject[] places)
    {
        if (places is not [var first, ..]) return;
        first.Active = false;
        for (int i = 1; i < places.Length; i++) places[i] = TemplateHelper.InstantiateAndReset(first, first.Placement.Parent)!;
    }

    void AddSkillBuffSprite(UIEventBuffHUD record)
    {
        if (!IsOfHero(record.Target)) return;
        int place = Array.IndexOf(SkillBuffIList, record.ID);
        if (record.CurrentStackCount <= 0)
        {
            if (place >= 0) Clear(place);
            return;
        }
        // If all icons are in use, a further buff gets none.
        if (place < 0) place = Array.IndexOf(SkillBuffIList, Free);
        if (place >= 0 && BuffMgr.GetBuffInfo(record.ID) is { } row) Show(place, record, row);
    }

    void Show(int place, UIEventBuffHUD record, TableSkillBuff row)
    {
        SkillBuffIList[place] = record.ID;
        SkillBuffContainer[place].Active = true;
        if (icons[place] is { } icon) icon.Sprite = DravUIUtility.GetSpriteFromSheet(row.BuffIcon);
        TimeBuffTotalArray[place] = row.ShowType == WithoutClock ? 0 : record.TimeLeft + record.TimePassed;
        TimeBuffArray[place] = record.TimePassed;
        if (SkillBuffContainer[place].Get<SkillBuffInformation>() is { } information) information.BuffID = record.ID;
        if (TimeBuffTotalArray[place] <= 0 && ImageClock[place] is { } clock) clock.FillAmount = 0;
    }

    void Clear(int place)
    {
        SkillBuffIList[place] = Free;
        TimeBuffTotalArray[place] = 0;
        SkillBuffContainer[place].Active = false;
    }

    void ClearBuff(Character target)
    {
        for (int i = 0; i < SkillBuffIList.Length; i++) Clear(i);
        SkillBuffBarFollow?.HideBuffBar();
    }

    void AddSkillBar(UIEventBuffEnergy record)
    {
        if (IsOfHero(record.Target)) SkillBuffBarFollow?.SetBuffBar(record.EnergyCurrent, record.EnergyMax, record.DecayPerSecend);
    }

    static bool IsOfHero(Character? target) => target is not null && target == Hero;
}

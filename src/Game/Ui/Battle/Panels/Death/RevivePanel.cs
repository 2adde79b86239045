using System;
using System.Collections.Generic;
using System.Globalization;
using Engine.Ui;

namespace DravGame;

/// <summary>Tells a player whose hero is dead when the hero will be revived, who the killer was, and a tip.</summary>
public sealed class RevivePanel : BattlePanel
{
    /// <summary>Type, in the table of tips, of the tips for players whose hero is dead.</summary>
    const int TipKind = 3;

    /// <summary>Icon of a killer without a face, such as a monster.</summary>
    const string Nobody = "Icon_Skull";

    public Text Time = null!, tipInfo = null!;
    public Button btn_Revivie = null!;

    [Saved] SceneObject killerRow = null!;
    [Saved] Image killerFace = null!, killerPlate = null!;
    [Saved] Text killerName = null!;

    RectPlacement rectTrans = null!;
    Vec3 initPos;
    bool isVisible, hasInitInfo;

    /// <summary>The character that has killed the player's hero last, in this life or an earlier one.</summary>
    Character? killer;

    string Tip
    {
        set
        {
            tipInfo.Content = value;
            tipInfo.Placement.Parent!.Object.Active = value != "";
        }
    }

    protected override EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.CharacterDie, (dead, killer, _, _) => OnCharacterDie(dead, killer) },
        { BattleEvents.CharacterRevive, revived =>
            {
                if (revived.IsMainChar) IsVisible = false;
            }
        },
    };

    public override Action[] Rehearsal => [static () => Hero?.Die(Enemy, null, Character.DieType.normal)];

    bool IsVisible
    {
        set
        {
            isVisible = value;
            Object.Active = value;
            rectTrans.AnchoredPosition3D = value ? initPos : DravUIUtility.InfinityPosition3D;
            if (value && !hasInitInfo) Tip = ChooseTip();
            hasInitInfo = value;
            if (value) btn_Revivie.Object.Active = Match is { Mode: LevelMode.IO };
            // Hides the controls of skills, items and runes to make room for the panel about the revival.
            foreach (SceneObject? keys in new[] { Hud?.RootJoysticks, Hud?.RootItem, Hud?.RootRune })
                if (keys.Live()?.Get<AlphaGroup>() is { } group) (group.Alpha, group.TakesHits) = (value ? 0 : 1, !value);
        }
    }

    public override void OnCreated()
    {
        base.OnCreated();
        rectTrans = (RectPlacement)Placement;
        initPos = rectTrans.AnchoredPosition3D;
        btn_Revivie.OnClick.Add(static () =>
        {
            if (Match is { } match) MainUI.SendOutboundFrame(FrameCommands.Revive(match.MyPlayerIndex));
        });
        IsVisible = false;
    }

    public override void OnFrame()
    {
        if (!isVisible || Match is not { } match) return;
        int left = SecondsUntilBack(match.MyPlayerIndex);
        if (left < 0) IsVisible = false;
        else Time.Content = string.Create(CultureInfo.InvariantCulture, $"{left / 60:D2}:{left % 60:D2}");
    }

    void OnCharacterDie(Character dead, Character? killer)
    {
        if (!dead.IsMainChar || Match?.MapScript is not { } rules) return;
        IsVisible = rules.IsCharacterCanRevive(dead) && rules.GetReviveWaitTime(dead) > VFixedPoint.Zero;
        ShowKiller(killer == dead || killer is { Type: CharacterType.Summon } ? null : killer);
        this.killer = killer ?? this.killer;
        if (killer is not null) Tip = ChooseTip();
    }

    void ShowKiller(Character? killer)
    {
        killerRow.Active = killer is not null;
        if (killer is null) return;
        killerName.Content = GuideModule.NameOf(killer);
        killerFace.Sprite = DravUIUtility.GetSpriteFromSheet(killer.Info.Avatar is { Length: > 0 } face ? face : Nobody);
        killerPlate.Colour = SideColours.OfOpponent(killer, killerPlate.Colour);
    }

    /// <summary>Chooses a random tip from those of the highest weight that fit the hero, the level and the killer.</summary>
    string ChooseTip()
    {
        if (Hero is not { } hero || TableGameTipsScriptable.Get() is not { } table) return "";
        var best = new List<TableGameTips>();
        foreach (TableGameTips tip in table.GetAllData().Values)
        {
            if (!Fits(tip, hero, killer) || best.Count > 0 && tip.Weight < best[0].Weight) continue;
            if (best.Count > 0 && tip.Weight > best[0].Weight) best.Clear();
            best.Add(tip);
        }
        return best.Count == 0 ? "" : StringMgr.GetStrByID(eStringTypeEnum.Tips, best[Chance.Range(0, best.Count)].TipsStringID);
    }

    static bool Fits(TableGameTips tip, Character hero, Character? killer) =>
        tip.Type.Contains(TipKind) && tip.Weight >= -1
        && (tip.Character == 0 || tip.Character == hero.CharacterID)
        && (tip.Grade is not [int lowest, int highest] || hero.Level >= lowest && hero.Level <= highest)
        && (tip.Killed is null or [0] || killer is not null && tip.Killed.Contains(killer.CharacterID));
}

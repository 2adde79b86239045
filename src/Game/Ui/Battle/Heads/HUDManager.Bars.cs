using System;
using System.Collections.Generic;
using Engine.Ui;

namespace DravGame;

// Content and position of the head bars.
public sealed partial class HUDManager
{
    /// <summary>Factor for the speed at which the lost part of a health bar shrinks.</summary>
    public float HpTweenRate = 1;
    /// <summary>Seconds until the lost part of a health bar begins to shrink.</summary>
    public float HpTweenDelay = 0.3f;

    /// <summary>
    /// The lost part of a health bar shrinks at an uneven speed: in each frame a random number is added to it. This is the least such number, in bar lengths a
    /// second.
    /// </summary>
    public float RandomStart = -0.5f;
    /// <summary>
    /// The lost part of a health bar shrinks at an uneven speed: in each frame a random number is added to it. This is the greatest such number, in bar lengths
    /// a second.
    /// </summary>
    public float RandomEnd = 0.8f;
    /// <summary>Lowest speed at which the lost part of a health bar shrinks, in bar lengths a second.</summary>
    public float MinLen = 0.2f;

    /// <summary>Parent of all characters' names and levels, above all head bars.</summary>
    [Saved] RectPlacement? textRoot;
    /// <summary>Background of the characters' names and levels, below all head bars.</summary>
    [Saved] RectPlacement? textBG;

    /// <summary>All head bars, in the order of <see cref="HUDComparer"/>.</summary>
    readonly List<CharacterHeadUI> allHUDs = [];

    readonly HUDComparer hudComparer = new();

    /// <summary>The hero from whose side the head bars are coloured and sorted.</summary>
    Character? viewer;

    /// <summary>Sorts head bars by player number. The hero whom the view follows comes last, so that its bar lies above the others.</summary>
    sealed class HUDComparer : IComparer<CharacterHeadUI>
    {
        public int Compare(CharacterHeadUI? x, CharacterHeadUI? y)
        {
            Character? focused = BattleEngine.Current?.GetFocusedCharacter(), first = x?.Character, second = y?.Character;
            if (first == second) return 0;
            if (first == focused) return 1;
            return second == focused ? -1 : first!.PlayerIndex - second!.PlayerIndex;
        }
    }

    /// <summary>Adds a head bar to the canvas, or moves the bar to its new place in the order.</summary>
    public void RegisterHUD(CharacterHeadUI hud)
    {
        if (hud.Character is not { } character || character.Actor.Live() is null) return;
        allHUDs.Remove(hud);
        int place = allHUDs.BinarySearch(hud, hudComparer);
        allHUDs.Insert(place < 0 ? ~place : place, hud);
        hud.HPRectTrans.SetParent(Placement, keepWorld: false);
        PutBelowNext(hud);
        if (character.Type != CharacterType.Player)
        {
            hud.TxtIOLevel.Object.Active = hud.TxtName.Object.Active = false;
            if (hud.expInfoRoot is not null) hud.expInfoRoot.Object.Active = false;
            return;
        }
        hud.HPRectTrans.LocalScale = Vec3.One;
        hud.LevelRect.SetParent(textRoot);
        hud.NameRect.SetParent(textRoot);
        if (textBG is not null) textBG.Index = 0;
        if (textRoot is not null) textRoot.Index = Placement.Children.Count - 1;
    }

    public void UnregisterHUD(CharacterHeadUI hud)
    {
        if (!allHUDs.Remove(hud)) return;
        if (hud.Character is { Type: CharacterType.Player })
        {
            hud.LevelRect.SetParent(hud.HPRectTrans);
            hud.NameRect.SetParent(hud.HPRectTrans);
        }
        hud.HPRectTrans.SetParent(hud.Trans, keepWorld: false);
    }

    public CharacterHeadUI? FindHeadUI(Character? character)
    {
        for (int i = 0; character is not null && i < allHUDs.Count; i++)
        {
            if (allHUDs[i].Character == character) return allHUDs[i];
        }
        return null;
    }

    public CharacterHeadUI? FindTarget(Character? character) => FindHeadUI(character);

    public void UpdateHUD(BattleEngine engine, CharacterHeadUI hud)
    {
        hud.FitCells();
        UpdateHp(hud);
        if (hud.Character!.Type == CharacterType.Player) hud.ImgExp.FillAmount = ShareOfLevel(engine, hud.Character);
        SetHUDPosition(hud, CalcHudPosition(hud));
        if (hud.Character.IsMainChar) curBulletCtrl.Live()?.UpdateInfo();
    }

    /// <summary>
    /// Position of a head bar on the canvas; far outside for a hidden bar. The player's own bar lies at the hero's feet: over the head it would hide enemies
    /// ahead.
    /// </summary>
    public Vec2 CalcHudPosition(CharacterHeadUI hud)
    {
        if (hud is not { IsVisible: true, Character: { Alive: true } character }) return DravUIUtility.InfinityPosition2D;
        return character is { IsMainChar: true, Actor: { } actor }
            ? WorldToCanvasPoint(actor.Placement.Position) + hud.OwnPlace : WorldToCanvasPoint(hud.Placement.Position);
    }

    /// <summary>Moves a head bar to a whole pixel, because its parts and letters would otherwise tremble against each other.</summary>
    public void SetHUDPosition(CharacterHeadUI hud, Vec2 position)
    {
        float pixel = 1 / MathF.Max(Placement.LocalScale.X, 0.01f);
        hud.HPRectTrans.AnchoredPosition = new Vec2(MathF.Round(position.X / pixel) * pixel, MathF.Round(position.Y / pixel) * pixel);
        if (hud.Character is not { Type: CharacterType.Player }) return;
        hud.NameRect.Position = hud.name_bak.Position;
        hud.LevelRect.Position = hud.level_bak.Position;
    }

    /// <summary>
    /// Fills a health bar. Its full length stands for the maximum health plus the shield. The shield lies to the right of the health, and keeps its length when
    /// the health exceeds the maximum.
    /// </summary>
    public void UpdateHp(CharacterHeadUI hud)
    {
        Character character = hud.Character!;
        float total = (character.MaxHP + character.Info.Shield).ToFloat;
        float hp = total > 0 ? Math.Clamp(character.CurrHP.ToFloat / total, 0, 1) : 0;
        float shield = total > 0 ? character.Info.Shield.ToFloat / total : 0;
        hud.HPBackgroundSlider.FillAmount = Trail(hud, hp, total);
        hud.ImgLineLight.FillAmount = hp;
        bool isFull = hp + shield > 1;
        hud.HPSlider.FillAmount = isFull ? 1 - shield : hp;
        hud.ShieldSlider.FillAmount = isFull ? 1 : hp + shield;
    }

    /// <summary>Colours and sorts all head bars for another viewed hero. Spectators can also switch to a hero of the other camp.</summary>
    void SeeAs(Character hero)
    {
        viewer = hero;
        CharacterHeadUI[] bars = [.. allHUDs];
        allHUDs.Clear();
        foreach (CharacterHeadUI hud in bars)
        {
            bool isVisible = hud.IsVisible;
            hud.ResetHeadUI(hud.Character!);
            hud.SetHUDState(hud.IsVisible = isVisible);
        }
        ShowAmmunition(hero);
    }

    /// <summary>Moves a head bar below the next one of the list, because bars are drawn in the order of the list.</summary>
    void PutBelowNext(CharacterHeadUI hud)
    {
        int next = allHUDs.IndexOf(hud) + 1;
        if (next >= allHUDs.Count) return;
        int own = hud.HPRectTrans.Index, above = allHUDs[next].HPRectTrans.Index;
        if (own > above) hud.HPRectTrans.Index = above;
    }

    /// <summary>
    /// Returns the upper end of the lost part of a health bar, from 0 to 1. After a hit, the lost health stays visible for a moment and then shrinks.
    /// </summary>
    float Trail(CharacterHeadUI hud, float hp, float total)
    {
        if (!hud.IsTweenHp) return hp;
        if (total <= 0 || hud.Character!.CurrHP >= hud.TweenHp)
        {
            hud.IsTweenHp = false;
            return hp;
        }
        float trail = hud.TweenHp.ToFloat / total;
        if (Clock.RealTime - hud.TweenStartTimeStamp >= HpTweenDelay)
            trail += Clock.FrameTime * HpTweenRate * MathF.Sign(hp - trail) * MathF.Max(MathF.Abs(hp - trail) + Chance.Range(RandomStart, RandomEnd), MinLen);
        if (trail <= hp)
        {
            hud.IsTweenHp = false;
            trail = hp;
        }
        hud.TweenHp = VFixedPoint.Create(trail * total);
        return trail;
    }

    /// <summary>Progress of a character towards the next level, from 0 to 1; always 1 on the last level.</summary>
    static float ShareOfLevel(BattleEngine engine, Character character)
    {
        int level = character.PropertyComp.IOLevel;
        if (engine.MapScript?.GetExpTableItem(character.CharacterID, level) is not { } row
            || engine.MapScript.GetExpTableItem(character.CharacterID, level + 1) is null) return 1;
        VFixedPoint coef = character.Info[CharacterPropertyType.LevelExpCoef];
        int need = row.GetLevelUpExp(coef);
        return need == 0 ? 0 : (character.PropertyComp.IOSumExp - row.GetSumExp(coef)) / (float)need;
    }
}

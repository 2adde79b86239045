using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using DravGame.Skill;
using Engine.Ui;
using Kessbar;
using Wendar;

namespace DravGame.UI;

/// <summary>
/// The HUD of a match that is watched live. It shows the watched hero, and a list of each team if two teams play. Viewers switch to another hero by a click on
/// a list, or in any mode through the overview.
/// </summary>
public sealed class UILive : SceneComponent
{
    const float SlideTime = 0.25f;

    /// <summary>Slot of the first skill to show for the watched hero. The slots before it hold the plain attack and the main weapon.</summary>
    const int FirstSkill = 2;

    public Button buttonOverview = null!, buttonSetting = null!, buttonQuit = null!;

    // TeamA and TeamB are the lists of the teams, Focus is the card of the watched hero. The button of the same name slides each of them in and out.
    public RectPlacement TeamA = null!, TeamB = null!, Focus = null!;
    public Button TeamAKey = null!, TeamBKey = null!, FocusKey = null!;

    /// <summary>Rows of a team's list of players. The template has the first row, the others are copies of it.</summary>
    public List<UILivePlayerBrief> TeamAItems = [], TeamBItems = [];

    public Image imageAvatar = null!;
    public Text textName = null!, textLevel = null!;
    public RectPlacement sliderHp = null!, sliderExp = null!;
    public List<UILiveSkillBrief> skillItems = [];

    BattleEngine engine = null!;
    int shownLevel;

    Character? Watched => engine.GetPlayerCharacter(engine.MyPlayerIndex);

    EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.InBattleMainPlayerSwitch, _ => ShowWatched() },
        { BattleEvents.CharacterDie, (dead, _, _, _) => WatchAnother(dead) },
    };

    public override void OnCreated()
    {
        if (BattleEngine.Current is not { } match)
        {
            Object.Destroy();
            return;
        }
        engine = match;
        Heard.Register();
        SoundAdaptor.LetKeysClick(Object);
        buttonSetting.OnClick.Add(static () => DravUIManager.Instance.m_BattleMainUI?.Object.Below<BattleSettingPanel>()?.OpenSettingPanel());
        buttonOverview.OnClick.Add(static () => Util.CallMethod("HeroPopupCtrl", "Awake", []));
        buttonQuit.OnClick.Add(static () => Util.CallMethod("WatchCtrl", "Quit", []));
        TeamAKey.OnClick.Add(() => Run(Slide(TeamA, TeamAKey, static pivot => pivot with { X = 1 - pivot.X })));
        TeamBKey.OnClick.Add(() => Run(Slide(TeamB, TeamBKey, static pivot => pivot with { X = 1 - pivot.X })));
        FocusKey.OnClick.Add(() => Run(Slide(Focus, FocusKey, static pivot => pivot with { Y = 1 - pivot.Y })));
    }

    public override void OnFirstFrame()
    {
        bool hasTeams = engine.Mode is LevelMode.Team or LevelMode.Rank;
        TeamA.Object.Active = TeamAKey.Object.Active = TeamB.Object.Active = TeamBKey.Object.Active = hasTeams;
        if (hasTeams)
        {
            Fill(TeamAItems, engine.GetCharactersByCamp(1));
            Fill(TeamBItems, engine.GetCharactersByCamp(2));
        }
        ShowWatched();
    }

    public override void OnDestroyed() => Heard.Unregister();

    public override void OnFrame()
    {
        if (Watched is { } hero) ShowValues(hero);
        ShowScores(TeamAItems);
        ShowScores(TeamBItems);
    }

    static void Fill(List<UILivePlayerBrief> items, IEnumerable<Character>? camp)
    {
        Character[] heroes = [.. (camp ?? []).Where(static hero => hero.Type == CharacterType.Player)];
        while (items.Count < heroes.Length) items.Add(SceneObject.Copy(items[0].Object, items[0].Placement.Parent).Get<UILivePlayerBrief>()!);
        for (int i = 0; i < items.Count; i++)
        {
            items[i].Object.Active = i < heroes.Length;
            items[i].Hero = heroes.ElementAtOrDefault(i);
        }
    }

    void ShowScores(List<UILivePlayerBrief> items)
    {
        foreach (UILivePlayerBrief item in items)
            if (item.Hero is { } hero && engine.Stats.GetPlayerStats(hero.PlayerIndex) is { } score) item.SetKda(score.Kill, score.Death, score.Assistant);
    }

    void ShowWatched()
    {
        if (Watched is not { } hero) return;
        foreach (UILivePlayerBrief item in TeamAItems.Concat(TeamBItems)) item.Refresh();
        textName.Content = hero.CharacterName;
        imageAvatar.Sprite = DravUIUtility.GetSpriteFromSheet(hero.Info.Avatar ?? "");
        for (int i = 0; i < skillItems.Count; i++) skillItems[i].Init(hero.GetSkillBySlot(i + FirstSkill));
        ShowValues(hero);
    }

    /// <summary>
    /// When the watched hero has fallen for good, the viewer follows a team-mate, or else a hero from a team with a player. Once only computer players are left,
    /// the match ends for viewers too.
    /// </summary>
    void WatchAnother(Character dead)
    {
        if (dead != Watched || !engine.IsOut(dead.PlayerIndex)) return;
        IEnumerable<int> played = engine.Info.PlayerList.Where(static player => player is { Type: PlayerType.Player }).Select(static player => player!.Camp);
        if (played.Prepend(dead.Camp).SelectMany(camp => engine.GetCharactersByCamp(camp) ?? [])
            .FirstOrDefault(static hero => hero is { Alive: true, Type: CharacterType.Player }) is { } next)
            BattleEvents.InBattleMainPlayerSwitch.Trigger(next.PlayerIndex);
    }

    void ShowValues(Character hero)
    {
        if (hero.Level != shownLevel) textLevel.Content = (shownLevel = hero.Level).ToString();
        SetSlider(sliderHp, (hero.CurrHP / hero.Info[CharacterPropertyType.HPMax]).ToFloat);
        if (engine.MapScript?.GetExpTableItem(hero.CharacterID, hero.Level) is { } row)
        {
            VFixedPoint share = hero.Info[CharacterPropertyType.LevelExpCoef];
            int needed = row.GetLevelUpExp(share);
            // On the highest level the bar with the experience is always full.
            SetSlider(sliderExp, needed > 0 ? Math.Clamp((float)(hero.GetIOExp() - row.GetSumExp(share)) / needed, 0, 1) : 1);
        }
        for (int i = 0; i < skillItems.Count; i++)
        {
            // Some heroes get another skill in the same place for a while.
            SkillCondition? skill = hero.GetSkillBySlot(i + FirstSkill);
            if (skill == skillItems[i].Skill) skillItems[i].UpdateRegainTime(skill);
            else skillItems[i].Init(skill);
        }
    }

    static void SetSlider(RectPlacement bar, float share) =>
        bar.SizeDelta = bar.SizeDelta with { X = ((RectPlacement)bar.Parent!).Size.X * share };

    /// <summary>Slides a team's list or the watched hero's card into view, or out of view if it is visible.</summary>
    static IEnumerator Slide(RectPlacement root, Button key, Func<Vec2, Vec2> other)
    {
        key.IsLocked = true;
        Vec2 start = root.Pivot, finish = other(start);
        for (float elapsed = 0; elapsed < SlideTime;)
        {
            elapsed += Clock.FrameTime;
            root.Pivot = start + (finish - start) * Math.Min(1, elapsed / SlideTime);
            yield return null;
        }
        key.IsLocked = false;
    }
}

/// <summary>A row of a team's list, for a player who can be watched.</summary>
public sealed class UILivePlayerBrief : SceneComponent
{
    public Text textKda = null!;
    public Image imageAvatar = null!;

    /// <summary>Mark in the colour of the hero's side, in the row of that hero.</summary>
    public Image Side = null!;

    [NotSaved] public Character? Hero;

    (int, int, int)? shownKda;

    /// <summary>Updates the player's row in the team's list. Called whenever the viewer follows another hero.</summary>
    public void Refresh()
    {
        if (Hero is not { } hero) return;
        SetAvatar(hero.Info.Avatar ?? "");
        Side.Colour = SideColours.Of(hero);
        Object.Get<Toggle>()?.SetQuietly(hero.IsMainChar);
    }

    /// <summary>Lets the viewer follow the hero of this row. Called when the row's toggle changes.</summary>
    public void Watch(bool isOn)
    {
        if (isOn && Hero is { } hero) BattleEvents.InBattleMainPlayerSwitch.Trigger(hero.PlayerIndex);
    }

    public void SetAvatar(string path) => imageAvatar.Sprite = DravUIUtility.GetSpriteFromSheet(path);

    public void SetKda(int kill, int death, int assist)
    {
        if (shownKda == (kill, death, assist)) return;
        shownKda = (kill, death, assist);
        textKda.Content = $"{kill}/{death}/{assist}";
    }
}

/// <summary>Shows a skill of the watched hero, and how soon it is ready.</summary>
public sealed class UILiveSkillBrief : SceneComponent
{
    public Image imageIcon = null!, imageReload = null!;

    /// <summary>The skill whose icon is shown; null for none.</summary>
    public SkillCondition? Skill { get; private set; }

    public void Init(SkillCondition? skill)
    {
        Skill = skill;
        imageIcon.Draws = imageReload.Draws = skill is not null;
        if (skill is null) return;
        imageIcon.Sprite = DravUIUtility.GetSpriteFromSheet(skill.Info.Define.ButtonSprite ?? "");
        UpdateRegainTime(skill);
    }

    public void UpdateRegainTime(SkillCondition? skill)
    {
        if (skill is null) return;
        VFixedPoint energy = skill.Info[SkillPropertyType.EnergyPerAtk];
        imageReload.FillAmount = energy > VFixedPoint.Zero ? Math.Clamp(skill.Owner.Info.Energy.ToFloat / energy.ToFloat, 0, 1)
            : skill.Ammo is { IsUnlimited: false } ammo && ammo.CurAmmo != ammo.MaxAmmo ? ammo.GetCdPercent().ToFloat : 0;
    }
}

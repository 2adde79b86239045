using System;
using System.Collections;
using System.Globalization;
using Engine.Ui;
using Pellmar;

namespace DravGame;

/// <summary>
/// The bar over a character's head. Its object is a child of the character's model. Its visible part is a child of the canvas of the <see cref="HUDManager"/>,
/// which places and fills it.
/// </summary>
public partial class CharacterHeadUI : SceneComponent
{
    /// <summary>Relation of a character to the hero whom the view follows. Decides the colours of the character's head bar.</summary>
    public enum TintType { Ally, TemateInIO, Enemy, Self, OBAlly, OBOrange, OBPurple }

    const int LongestName = 10;

    /// <summary>Health that one cell of a health bar stands for.</summary>
    const int CellHp = 250;
    /// <summary>Number of cells of a health bar from one long dividing mark to the next.</summary>
    const int CellsInGroup = 5;
    /// <summary>Length of a health bar, in canvas units.</summary>
    const float BarLength = 108;

    [Saved] TintTemplate tintSelf = new(), tintAlly = new(), tintTeamateInIO = new(), tintEnemy = new();
    [Saved] TintTemplate tintOBAlly = new(), tintOBOrange = new(), tintOBPurple = new();

    public RectPlacement HPRectTrans = null!;
    public Image HPSlider = null!, HPBackgroundSlider = null!, ShieldSlider = null!, ImgLineLight = null!, ImgExp = null!;
    public Text TxtName = null!, TxtIOLevel = null!;

    /// <summary>Parent of the marks that divide the health bar into cells. The first mark is the template of the others.</summary>
    public Placement? HPFrontground;

    /// <summary>Badge behind the level, at the end of the health bar. Only shown for heroes who belong to a player.</summary>
    public SceneObject? FlagGameObj;

    public Gradient? GradientHP, GradientHPBackground, ShieldGradient;

    /// <summary>Element of the head bar with the hero's experience. Each kind of ammunition bar moves it to a place of its own.</summary>
    public RectPlacement? expInfoRoot;

    /// <summary>Place in the head bar that the label with the level follows, because the label is no child of the bar.</summary>
    public RectPlacement level_bak = null!;
    /// <summary>Place in the head bar that the label with the name follows, because the label is no child of the bar.</summary>
    public RectPlacement name_bak = null!;

    /// <summary>Offset from the feet of the player's own hero to the hero's bar, in canvas units.</summary>
    public Vec2 OwnPlace = new(0, -66);

    public Vec2 MaxHpLineSize = new(2, 13), MinHpLineSize = new(2, 7);

    /// <summary>
    /// Upper end, in health points, of the lost part of the health bar: after a hit, the lost health stays visible for a moment and then shrinks.
    /// </summary>
    [NotSaved] public VFixedPoint TweenHp;
    /// <summary>Whether the health bar still shows a part that was lost in a hit.</summary>
    [NotSaved] public bool IsTweenHp;
    /// <summary>Real time of the character's last change of health, in seconds.</summary>
    [NotSaved] public float TweenStartTimeStamp;

    /// <summary>Health and shield for which the bar is divided into cells.</summary>
    int shownTotal;

    Colour cellColour;
    RectPlacement? nameRect, levelRect;
    HUDManager? hudManager;

    public Character? Character { get; private set; }
    public Placement Trans => Placement;
    public RectPlacement NameRect => nameRect ??= (RectPlacement)TxtName.Placement;
    public RectPlacement LevelRect => levelRect ??= (RectPlacement)TxtIOLevel.Placement;
    HUDManager? HUDManager => hudManager = hudManager.Live() ?? MapDataPresentation.Instance.HudMgr;

    public override void OnFirstFrame()
    {
        totalExistTime = GameConst.MonsterBarTime.Number;
        if (Placement.Parent?.Object.Get<CharacterActor>() is { } actor) Run(BindTo(actor));
    }

    public override void OnFrame()
    {
        if (Character is not { } character) return;
        CountDownDelay();
        UpdateActionHints(character);
        if (character.Type == CharacterType.Monster && !character.Info.Define.HUDAlwayVisible) CountDownMonsterTime();
    }

    public override void OnLateFrame()
    {
        if (Character is { Type: CharacterType.Player }) CountDownBuff();
    }

    /// <summary>Assigns the head bar to a character, and shows the current state of that character.</summary>
    public void ResetHeadUI(Character character)
    {
        Character = character;
        IsVisible = true;
        HUDManager?.RegisterHUD(this);
        if (BattleEngine.Current is not { MapScript: { } rules } engine || engine.GetFocusedCharacter() is null) return;
        if (character.Type == CharacterType.Player) Introduce(engine, character);
        TintTemplate tint = GetTintTemplate(rules.GetTintType(character));
        Paint(tint);
        cellColour = tint.HPLine;
        CutIntoCells(FullLength(character));
    }

    /// <summary>Divides the health bar anew when its full length stands for another amount of health, as after putting on a vest.</summary>
    public void FitCells()
    {
        if (Character is { } character && FullLength(character) is var total && total != shownTotal) CutIntoCells(total);
    }

    /// <summary>Keeps the lost part of the health bar visible for a moment after a hit.</summary>
    public void OnHpUpdate(Character character)
    {
        if (character != Character) return;
        TweenHp = character.PreviousHp;
        TweenStartTimeStamp = Clock.RealTime;
        IsTweenHp = true;
        if (character.Type != CharacterType.Monster) return;
        curExistTime = totalExistTime;
        IsVisible = character.Actor.Live() is { IsVisible: true };
        ResetHeadUI(character);
    }

    public void Destory()
    {
        if (HUDManager is not { } manager) return;
        manager.UnregisterHUD(this);
        Object.Destroy();
    }

    public TintTemplate GetTintTemplate(TintType type) => type switch
    {
        TintType.Ally => tintAlly,
        TintType.TemateInIO => tintTeamateInIO,
        TintType.Enemy => tintEnemy,
        TintType.OBAlly => tintOBAlly,
        TintType.OBOrange => tintOBOrange,
        TintType.OBPurple => tintOBPurple,
        _ => tintSelf,
    };

    static int FullLength(Character character) => (int)(character.MaxHP + character.Info.Shield).ToInt;

    IEnumerator BindTo(CharacterActor actor)
    {
        while (actor.GetCharacter() is null) yield return null;
        ResetHeadUI(actor.GetCharacter()!);
    }

    void Introduce(BattleEngine engine, Character character)
    {
        TxtName.Content = Shortened(character.CharacterName);
        bool isPlayed = character.PlayerIndex != GameConst.InvalidPlayerIndex;
        if (FlagGameObj is not null) FlagGameObj.Active = isPlayed;
        TxtIOLevel.Content = isPlayed ? LevelOf(engine, character).ToString(CultureInfo.InvariantCulture) : "";
    }

    /// <summary>Level to show over a character's head. In survival matches it depends on the equipment.</summary>
    static int LevelOf(BattleEngine engine, Character character)
    {
        if (engine.Mode != LevelMode.Survival) return character.PropertyComp?.IOLevel ?? 1;
        var inventory = engine.MapScript.GetLogicComponent<GameLogicItemSystem>()?.GetInventory(character.PlayerIndex);
        return inventory?.GetTotalEquipLevel() + 1 ?? 1;
    }

    /// <summary>Cuts a long name, but never in the middle of a letter that takes two characters.</summary>
    static string Shortened(string name) =>
        name.Length <= LongestName ? name : name[..(char.IsHighSurrogate(name[LongestName - 1]) ? LongestName - 1 : LongestName)];

    void Paint(TintTemplate tint)
    {
        GradientHP?.Set(tint.HPTop, tint.HPBottom);
        GradientHPBackground?.Set(tint.HpBackgroundTop, tint.HpBackgroundBottom);
        ShieldGradient?.Set(tintSelf.HPShieldTop, tintSelf.HPShieldBottom);
        ImgLineLight.Colour = tint.lineLightColor;
    }

    /// <summary>Divides the health bar into cells. Dividing marks that are not needed are hidden for later use.</summary>
    void CutIntoCells(int total)
    {
        shownTotal = total;
        if (HPFrontground is not { Children: [var template, ..] } marks) return;
        int cells = (total + CellHp - 1) / CellHp;
        for (int i = 1; i < cells; i++)
        {
            Placement mark = i < marks.Children.Count ? marks.Children[i] : TemplateHelper.InstantiateAndReset(template.Object, marks)!.Placement;
            mark.Object.Active = true;
            if (mark.Object.Get<Widget>() is { } widget) widget.Colour = cellColour;
            if (mark is not RectPlacement rect) continue;
            rect.AnchoredPosition = new Vec2(BarLength / cells * i, 0);
            rect.SizeDelta = i % CellsInGroup == 0 ? MaxHpLineSize : MinHpLineSize;
        }
        for (int i = Math.Max(cells, 1); i < marks.Children.Count; i++) marks.Children[i].Object.Active = false;
    }
}

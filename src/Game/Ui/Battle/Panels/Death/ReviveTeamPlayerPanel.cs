using System.Globalization;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>Tells which hero of the player's team is down, and how long the hero can still be revived. Has a button to start and stop reviving.</summary>
public sealed class ReviveTeamPlayerPanel : BattlePanel
{
    const int StartText = 5226, StopText = 5227, Nobody = -1;
    const int DownText = 5260, BeingHelpedText = 5261, MateDownText = 5262, BesideMateText = 5263, LostText = 5264;

    /// <summary>Greatest distance to a team-mate who can be helped: four world units, squared.</summary>
    static readonly VFixedPoint reach = VFixedPoint.Create(16);

    public Button ReviveButton = null!;
    public Sprite? SaveSprite, CancelSprite;

    [Saved] Image icon = null!;
    [Saved] Text text = null!, news = null!;

    int revivablePlayerIndex = Nobody;
    (int Line, long Seconds, Character Down) told;

    protected override bool HearsWhileHidden => false;

    protected override EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.CharacterDie, (dead, _, _, _) => Reset(dead) },
        { BattleEvents.StartRevieTeamPlayer, (helper, _) =>
            {
                if (helper.IsMainChar) Show(CancelSprite, StopText);
            }
        },
        { BattleEvents.FinishRevieTeamPlayer, (helper, _, _) => Reset(helper) },
    };

    public override void OnCreated()
    {
        base.OnCreated();
        Reset();
        ReviveButton.OnClick.Add(Order);
        if (Match is { Info.OnlyOnePlayerPerCamp: true }) IsEnabled = false;
    }

    public override void OnFrame()
    {
        if (Hero is not { } hero) return;
        Character? fallen = FindFallen(hero);
        bool isBeside = fallen is not null && (fallen.Position - hero.Position).sqrMagnitude < reach;
        revivablePlayerIndex = isBeside ? fallen!.PlayerIndex : Nobody;
        ReviveButton.Object.Active = hero is { Alive: true, IsDying: false, IsPickingItem: false }
            && (revivablePlayerIndex >= 0 || hero.IsRevivingTeamPlayer);
        if (hero is { Alive: true, IsDying: true }) ShowNews(hero.DyingComp!.IsBeReviving ? BeingHelpedText : HasHelper(hero) ? DownText : LostText, hero);
        else ShowNews(isBeside ? BesideMateText : MateDownText, hero.IsRevivingTeamPlayer ? null : fallen);
    }

    /// <param name="down">The fallen hero whom the panel's text is about; null hides the text.</param>
    void ShowNews(int line, Character? down)
    {
        news.Placement.Parent!.Object.Active = down is not null;
        if (down is null) return;
        long seconds = down.DyingComp!.GetDyingLeftSecs().Ceil().ToInt;
        if (told == (line, seconds, down)) return;
        told = (line, seconds, down);
        news.Content = string.Format(CultureInfo.InvariantCulture, StringMgr.GetStrByID(eStringTypeEnum.UI, line), seconds,
            DravUIUtility.Plain(GuideModule.NameOf(down)));
    }

    static bool CanReach(Character helper, Character fallen) => Match?.MapScript is not SurvivalMode rules || rules.CanReach(helper, fallen);

    static bool HasHelper(Character fallen) => fallen.Engine.GetCharactersByCamp(fallen.Camp)?.Exists(mate =>
        mate is { Type: CharacterType.Player, Alive: true, IsDying: false } && CanReach(mate, fallen)) == true;

    static Character? FindFallen(Character hero)
    {
        if (hero is not { Alive: true, IsDying: false } || hero.Engine.GetCharactersByCamp(hero.Camp) is not { } team) return null;
        Character? nearest = null;
        VFixedPoint least = VFixedPoint.MaxValue;
        foreach (Character mate in team)
        {
            if (mate == hero || mate is not { Type: CharacterType.Player, DyingComp.AwaitsHelp: true } || !CanReach(hero, mate)) continue;
            VFixedPoint distance = (mate.Position - hero.Position).sqrMagnitude;
            if (distance >= least) continue;
            (nearest, least) = (mate, distance);
        }
        return nearest;
    }

    void Order()
    {
        if (Hero is not { } hero) return;
        if (hero.IsRevivingTeamPlayer) MainUI.SendOutboundFrame(FrameCommands.StopReviveTeamPlayer());
        else if (revivablePlayerIndex >= 0) MainUI.SendOutboundFrame(FrameCommands.ReviveTeamPlayer(revivablePlayerIndex));
    }

    void Reset(Character? whose)
    {
        if (whose is { IsMainChar: true }) Reset();
    }

    void Reset()
    {
        ReviveButton.Object.Active = false;
        Show(SaveSprite, StartText);
    }

    void Show(Sprite? picture, int label)
    {
        icon.Sprite = picture;
        text.Content = StringMgr.GetStrByID(eStringTypeEnum.UI, label);
        Pointers.Renew(ReviveButton.Object);
    }
}

using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>Starts and stops helping up the nearest team-mate who has gone down.</summary>
public sealed class ReviveTeamPlayerPanel : BattlePanel
{
    const int StartText = 5226, StopText = 5227, Nobody = -1;

    /// <summary>Squared: four units.</summary>
    static readonly VFixedPoint reach = VFixedPoint.Create(16);

    public Button ReviveButton = null!;
    public Sprite? SaveSprite, CancelSprite;

    [Saved] Image icon = null!;
    [Saved] Text text = null!;

    int revivablePlayerIndex = Nobody;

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
        revivablePlayerIndex = FindFallen(hero)?.PlayerIndex ?? Nobody;
        ReviveButton.Object.Active = hero is { Alive: true, IsDying: false, IsPickingItem: false }
            && (revivablePlayerIndex >= 0 || hero.IsRevivingTeamPlayer);
    }

    static Character? FindFallen(Character hero)
    {
        if (hero is not { Alive: true, IsDying: false } || hero.Engine.GetCharactersByCamp(hero.Camp) is not { } team) return null;
        Character? nearest = null;
        VFixedPoint least = reach;
        foreach (Character mate in team)
        {
            if (mate == hero || mate is not { Type: CharacterType.Player, Alive: true, IsDying: true }) continue;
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
    }
}

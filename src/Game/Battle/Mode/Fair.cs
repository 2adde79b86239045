namespace DravGame;

/// <summary>A range on which every hero has a bag, to try what maps hold for them.</summary>
[ModeName("Fair")]
public sealed class Fair : BaseMapScript
{
    protected override void CreateGameplays()
    {
        base.CreateGameplays();
        Add(new GameLogicTeamGainExp());
        var items = new GameLogicItemSystem();
        Add(items);
        Add(new GameLogicItemDieDrop(items));
    }

    public override void OnTick(VFixedPoint dt) { }
    public override bool CheckShouldBattleEnd() => false;
}

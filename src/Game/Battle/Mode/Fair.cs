namespace DravGame;

/// <summary>A practice range where every hero has a bag, for trying out the objects of maps.</summary>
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

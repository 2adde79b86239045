namespace DravGame;

/// <summary>Mode of the training range, which never ends by itself.</summary>
[ModeName("OldTraningTest")]
public sealed class OldTraningTest : BaseMapScript
{
    protected override void CreateGameplays()
    {
        base.CreateGameplays();
        Add(new GameLogicTeamGainExp());
    }

    public override void OnTick(VFixedPoint dt) { }
    public override bool CheckShouldBattleEnd() => false;
}

namespace DravGame;

/// <summary>All against all: heroes gather experience and grow.</summary>
[ModeName("DarwinIsland")]
public class IoMode : EmptyMapScript
{
    protected override void CreateGameplays()
    {
        base.CreateGameplays();
        Add(new GameLogicExpDropAfterDeath());
        Add(new GameLogicChangeIoBgm());
    }
}

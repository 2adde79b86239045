namespace DravGame;

/// <summary>Base class of round places on the ground that players capture by being near.</summary>
public abstract class CircleTest
{
    public BattleEngine Engine = null!;
    public int Camp;
    public VInt3 Pos;
    public VFixedPoint Radius, Process, ReadSpeed, DT;

    public abstract void PlayerTest(VFixedPoint dt);
}

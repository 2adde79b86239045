namespace DravGame;

/// <summary>Something round on the ground that players take by being near it.</summary>
public abstract class CircleTest
{
    public BattleEngine Engine = null!;
    public int Camp;
    public VInt3 Pos;
    public VFixedPoint Radius, Process, ReadSpeed, DT;

    public abstract void PlayerTest(VFixedPoint dt);
}

namespace DravGame;

/// <summary>A mode without an end and without rules of its own.</summary>
public class EmptyMapScript : BaseMapScript
{
    public override void OnTick(VFixedPoint dt) { }
    public override bool CheckShouldBattleEnd() => false;
}

namespace DravGame;

/// <summary>The body that players see.</summary>
public partial class CharacterActor : PoolCtrl
{
    public void OnStartReviving() { }
    public void OnStopReviving() { }
    public void OnSuccessReviving() { }
}

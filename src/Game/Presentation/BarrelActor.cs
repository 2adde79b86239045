namespace DravGame;

public partial class BarrelActor : CharacterActor
{
    /// <summary>The cue of a barrel that is about to burst.</summary>
    public const int CmtStartBomb = 10000026;
}

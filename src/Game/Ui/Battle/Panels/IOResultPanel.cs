namespace DravGame;

/// <summary>The player's place at the end of a match of all against all.</summary>
public partial class IOResultPanel : SceneComponent
{
    public static IOResultPanel? Create(int rank) => null;
}

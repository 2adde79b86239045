namespace DravGame;

/// <summary>The faces of both teams.</summary>
public partial class TableConfigHolder : SceneComponent
{
    public void Init() { }
}

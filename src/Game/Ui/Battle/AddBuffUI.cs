namespace DravGame;

/// <summary>A short text that rises over a character when a buff comes.</summary>
public partial class AddBuffUI : PoolCtrl
{
    /// <summary>What it floats over.</summary>
    public Placement? Actor;

    public string Text { get; set; } = "";
}

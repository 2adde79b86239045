namespace DravGame.Skill;

/// <summary>The magazine of a skill.</summary>
public partial class Ammo
{
    public VFixedPoint LeftRegainTime { get; set; }

    /// <param name="resetCd">Else what is being regained keeps its share.</param>
    public void Reset(bool resetCd) { }
}

namespace DravGame;

/// <summary>An arc on the screen that points at whoever has just hurt the player.</summary>
public partial class UIHitIndicator : PoolCtrl
{
    /// <param name="dir">On the screen.</param>
    /// <param name="angle">How wide the arc is, in degrees.</param>
    public void SetDirAndAngle(Vec3 dir, float angle, float alpha, float duration) { }
}

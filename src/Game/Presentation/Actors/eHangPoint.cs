namespace DravGame;

/// <summary>Places on a model where cues and marks are hung.</summary>
public enum eHangPoint
{
    Fire = 0,
    Trajectory = 1,
    Impact = 2,
    Headshot = 3,
    RedBeam = 4,
    Projectile = 5,
    Root = 6,
    RootTrajectory = 7,
    RootChest = 8,
    RootBottom = 9,
    FootL = 10,
    FootR = 11,
}

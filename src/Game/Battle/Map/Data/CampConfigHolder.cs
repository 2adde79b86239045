namespace DravGame;

/// <summary>A camp of the map, and the points at which its heroes appear in turn.</summary>
public sealed class CampConfigHolder : SceneComponent
{
    int curPointIndex;
    VInt3 campPos;

    /// <summary>Number of the camp, from 1.</summary>
    public int Camp;

    /// <summary>Degrees by which the camera of this camp's players is turned.</summary>
    public float InitialCameraRotateAngle;

    public Placement[] SpawnPositions = [];

    /// <summary>Rectangle that marks the camp's base on the small map. Its x is the world's x, its y the world's z.</summary>
    public Rect CampRange;

    public override void OnFirstFrame() => campPos = new VInt3(Placement.Position);

    /// <summary>Returns the camp's spawn points in turn. All clients must make the same calls, since each call moves on to the next point.</summary>
    public Placement GetNextSpawnPoint()
    {
        if (SpawnPositions.Length == 0)
        {
            Log.Error("Error SpawPoint Index : " + curPointIndex);
            return Placement;
        }
        Placement point = SpawnPositions[curPointIndex];
        curPointIndex = (curPointIndex + 1) % SpawnPositions.Length;
        return point;
    }

    public VInt3 GetCampPosition() => campPos;
}

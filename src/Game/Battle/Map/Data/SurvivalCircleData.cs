namespace DravGame.MapData;

/// <summary>The settings of the safe circle, on maps that have one.</summary>
public sealed class SurvivalCircleData
{
    public bool valid;
    public uint ID;
    public float StartTime;
    public SurvivalCircle.CircleInfo[] Infos = [];
    public int OutCircleBuffId, OutCircleBuffId2;
    public float ModelBaseRadius;
}

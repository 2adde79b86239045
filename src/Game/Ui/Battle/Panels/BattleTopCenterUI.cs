using Engine.Ui;

namespace DravGame;

/// <summary>A row of pictures with a shade that travels along it: something is still going on.</summary>
public sealed class BattleTopCenterUI : SceneComponent
{
    /// <summary>Shade of each place.</summary>
    static readonly float[] lerpList = [1, 0.5f, 0];

    static readonly Colour grey = new(0.5f, 0.5f, 0.5f);

    /// <summary>Three at most.</summary>
    public Image[] imgList = [];

    /// <summary>Seconds for a step.</summary>
    public float interval = 0.2f;

    int temp;
    float timeclock;

    public override void OnFrame()
    {
        timeclock += Clock.FrameTime;
        if (timeclock >= interval)
        {
            timeclock = 0;
            temp = (temp + 1) % imgList.Length;
        }
        for (int i = 0; i < imgList.Length; i++)
        {
            if (imgList[i].Object.ActiveInScene) imgList[i].Colour = Colour.Lerp(Colour.White, grey, lerpList[(i + temp) % imgList.Length]);
        }
    }
}

using Engine.Ui;

namespace DravGame;

/// <summary>
/// Lets shades of grey run along a row of pictures. Shown after the player's hero has fallen, as a sign that the match goes on.
/// </summary>
public sealed class BattleTopCenterUI : SceneComponent
{
    /// <summary>Shade of each picture of the row, from 0 for white to 1 for grey.</summary>
    static readonly float[] lerpList = [1, 0.5f, 0];

    static readonly Colour grey = new(0.5f, 0.5f, 0.5f);

    /// <summary>Pictures along which the shade moves, three at most.</summary>
    public Image[] imgList = [];

    /// <summary>Seconds until the shade moves on to the next picture.</summary>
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

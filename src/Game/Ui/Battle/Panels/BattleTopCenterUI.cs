using Engine.Ui;

namespace DravGame;

/// <summary>
/// Lets shades of grey run along a row of pictures. Shown after the player's hero has fallen, as a sign that the match goes on.
/// </summary>
public sealed class BattleTopCenterUI : SceneComponent
{
    /// <summary>Shades that move along the pictures: 1 is grey, 0 is white.</summary>
    static readonly float[] lerpList = [1, 0.5f, 0];

    static readonly Colour grey = new(0.5f, 0.5f, 0.5f);

    /// <summary>Pictures of the animated row that shows that the match goes on after the hero's death. At most three, one for each shade.</summary>
    public Image[] imgList = [];

    /// <summary>Seconds after which the shades of grey move on by one picture.</summary>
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

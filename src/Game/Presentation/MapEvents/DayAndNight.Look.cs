using System;
using Engine.Visuals;

namespace DravGame;

// Turns the light of the map blue at night. Needs a Daylight component on the same object.
public sealed partial class DayAndNight
{
    const float DuskSeconds = 3;

    static readonly Colour nightSun = new(0.24f, 0.29f, 0.46f), nightSky = new(0.36f, 0.42f, 0.64f), nightGround = new(0.26f, 0.28f, 0.42f);

    Daylight? light;
    (Colour Sun, Colour Sky, Colour Ground) day;

    /// <summary>Progress of the dusk: 0 by day, 1 at night.</summary>
    float darkness;

    public override void OnFirstFrame()
    {
        light = Object.Get<Daylight>();
        if (light is not null) day = (light.Sun, light.Sky, light.Ground);
    }

    public override void OnFrame()
    {
        if (light is null) return;
        float step = Clock.FrameTime / DuskSeconds;
        darkness = Math.Clamp(darkness + (CurDayOrNight == DayOrNight.Night ? step : -step), 0, 1);
        light.Sun = Colour.Lerp(day.Sun, nightSun, darkness);
        light.Sky = Colour.Lerp(day.Sky, nightSky, darkness);
        light.Ground = Colour.Lerp(day.Ground, nightGround, darkness);
    }
}

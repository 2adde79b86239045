using System;
using Kessbar;

namespace DravGame;

/// <summary>Plays other music when the last phase of the growth mode begins.</summary>
public sealed class GameLogicChangeIoBgm : GameLogicBase
{
    internal const string CountdownMusic = "event:/BGM/BGM_Countingdown";

    bool isTriggered;

    public override void OnUpdate(VFixedPoint dt)
    {
        int left = Math.Max(0, Engine.MapScript.TimeTotalCount - (int)(Engine.Dt * Engine.Ticks).ToInt);
        if (isTriggered || GameConst.ConstKeyEvolutionTimeIO.Whole < left) return;
        isTriggered = true;
        LuaHelper.GetMusicManager()?.PlayMusic(CountdownMusic, true);
    }
}

using DravGame.Framework;
using Engine.Content;

namespace DravGame;

/// <summary>Places the template "Entrance" of the content, if there is one, once per run.</summary>
public sealed class InitEntrance : SceneComponent
{
    static bool isHaveEntrance;

    static InitEntrance() => StaticState.OnReset(static () => isHaveEntrance = false);

    public override void OnFirstFrame()
    {
        if (!isHaveEntrance && Store.Load<SceneObject>("Entrance") is { } entrance) SceneObject.Copy(entrance);
        isHaveEntrance = true;
    }
}

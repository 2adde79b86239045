using DravGame.Framework;
using Engine.Content;

namespace DravGame;

/// <summary>Adds a copy of the content's template "Entrance", if there is one, to the scene, once per run.</summary>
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

using DravGame.Framework;
using Engine.Content;

namespace DravGame;

/// <summary>Brings the content's own entrance, once in a run, where it has one.</summary>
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

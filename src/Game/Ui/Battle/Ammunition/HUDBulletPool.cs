using System.Collections.Generic;
using DravGame.Framework;

namespace DravGame.UI;

/// <summary>Keeps one idle ammunition bar of each type.</summary>
public static class HUDBulletPool
{
    static readonly Dictionary<string, SceneObject> bullentUIPools = [];

    static HUDBulletPool() => StaticState.OnReset(bullentUIPools.Clear);

    /// <summary>Takes the idle ammunition bar of a type. Null if there is none, or if it was destroyed with its scene.</summary>
    public static SceneObject? GetFromPools(string bullentType) =>
        bullentUIPools.Remove(bullentType, out SceneObject? bar) ? bar.Live() : null;

    /// <summary>Stores an ammunition bar for later use. Destroys the bar if one of its type is already idle.</summary>
    public static void Recyle(string type, SceneObject bullentUI)
    {
        bullentUI.Active = false;
        if (bullentUIPools.TryGetValue(type, out SceneObject? idle) && idle.Live() is not null)
        {
            MDebug.LogError("BullentUIPools key is repeated : " + type);
            if (idle != bullentUI) bullentUI.Destroy();
            return;
        }
        bullentUIPools[type] = bullentUI;
    }
}

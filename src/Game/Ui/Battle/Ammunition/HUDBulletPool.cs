using System.Collections.Generic;
using DravGame.Framework;

namespace DravGame.UI;

/// <summary>One idle bar of each type.</summary>
public static class HUDBulletPool
{
    static readonly Dictionary<string, SceneObject> bullentUIPools = [];

    static HUDBulletPool() => StaticState.OnReset(bullentUIPools.Clear);

    /// <summary>Null when no bar of the type is idle, or it was destroyed with its scene.</summary>
    public static SceneObject? GetFromPools(string bullentType) =>
        bullentUIPools.Remove(bullentType, out SceneObject? bar) ? bar.Live() : null;

    /// <summary>Keeps one bar of each type, and destroys a second one.</summary>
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

using System.Collections.Generic;
using DravGame.Framework;

namespace DravGame.UI;

/// <summary>One idle bar of each type.</summary>
public static class HUDBulletPool
{
    static readonly Dictionary<string, SceneObject> bullentUIPools = [];

    static HUDBulletPool() => StaticState.OnReset(bullentUIPools.Clear);

    /// <summary>Nothing when there is none, or it went with its scene.</summary>
    public static SceneObject? GetFromPools(string bullentType) =>
        bullentUIPools.Remove(bullentType, out SceneObject? bar) ? bar.Live() : null;

    /// <summary>There is room for one: a second bar ends.</summary>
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

using DravGame.Framework;
using Engine.Input;
using Pellmar;

namespace DravGame;

/// <summary>Opens and closes the developers' panels: F8 the highlights of the match, F9 the menu, F10 the players, F12 the hero's values.</summary>
public sealed class DeveloperKeys : SingletonBehaviour<DeveloperKeys>
{
    static readonly (Key Key, string Panel, bool NeedsMatch)[] panels =
    [
        (Key.F8, GameConst.UIDebugShowTimeStats, true), (Key.F9, GameConst.UIDebugMenu, false),
        (Key.F10, GameConst.UIDebugLevel, true), (Key.F12, GameConst.UIDebugMainCharacterStats, true),
    ];

    readonly SceneObject?[] open = new SceneObject?[panels.Length];

    public override void OnFrame()
    {
        for (int i = 0; i < panels.Length; i++)
        {
            var (key, panel, needsMatch) = panels[i];
            if (needsMatch && BattleEngine.Current is null)
            {
                open[i].Live()?.Destroy();
                continue;
            }
            if (!Controls.WasPressed(key)) continue;
            if (open[i].Live() is { } shown) shown.Destroy();
            else open[i] = TemplateHelper.InstantiateAndReset(panel, null);
        }
    }
}

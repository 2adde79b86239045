using System.Collections.Generic;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

public enum ScreenEffectType { OutSurvivalCircle, Dying }

/// <summary>
/// Lays colours over the whole picture when the match requests them. Of several requested effects only the most important one is shown.
/// </summary>
public sealed class ScreenEffectManager : SceneComponent
{
    [Saved]
    public sealed class EffectConfig
    {
        public ScreenEffectType EffectType;

        /// <summary>Object that is switched on to lay the effect's colour over the picture.</summary>
        public SceneObject? EffectObject;

        /// <summary>Rank of the screen effect: the smallest number is the most important.</summary>
        public int Priority;
    }

    public EffectConfig[] EffectConfigs = [];

    readonly Dictionary<int, EffectConfig> configs = [];

    /// <summary>Types of the requested screen effects, the most important first. Among equals, the first to be requested comes first.</summary>
    readonly List<int> asked = [];

    EventHandlers Handlers => field ??= new(this)
    {
        { BattleEvents.InBattleScreenEffectShow, OnScreenEffectShow },
        { BattleEvents.InBattleScreenEffectHide, OnScreenEffectHide },
    };

    public override void OnCreated()
    {
        foreach (EffectConfig config in EffectConfigs)
        {
            if (!configs.TryAdd((int)config.EffectType, config)) MDebug.LogError($"Screen Effect:[{config.EffectType}] Config more than once!!");
        }
        // The screen effects are drawn into the picture of the HUD, or they would cover it.
        if (Object.Get<Canvas>() is { } canvas) canvas.Camera = DravUIManager.Instance.UIRoot?.Object.Get<CameraView>();
        Handlers.Register();
    }

    public override void OnDestroyed() => Handlers.Unregister();

    public void HideAll() => OnScreenEffectHide(-1);

    void OnScreenEffectShow(int type)
    {
        if (type < 0 || asked.Contains(type)) return;
        int place = asked.FindIndex(other => IsPriorityAThanB(type, other));
        asked.Insert(place < 0 ? asked.Count : place, type);
        Refresh();
    }

    /// <param name="type">Type of the screen effect to hide; negative for all.</param>
    void OnScreenEffectHide(int type)
    {
        if (type < 0) asked.Clear();
        else asked.Remove(type);
        Refresh();
    }

    /// <summary>Returns whether screen effect a is more important than b. Effects without a configuration come last.</summary>
    bool IsPriorityAThanB(int a, int b) =>
        configs.TryGetValue(a, out EffectConfig? first) && (!configs.TryGetValue(b, out EffectConfig? second) || first.Priority < second.Priority);

    void Refresh()
    {
        foreach (var (type, config) in configs)
            if (config.EffectObject.Live() is { } overlay) overlay.Active = asked.Count > 0 && asked[0] == type;
    }
}

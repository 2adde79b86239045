using System.Collections.Generic;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

public enum ScreenEffectType { OutSurvivalCircle, Dying }

/// <summary>
/// Lays colours over the whole picture while the match asks for them: of all that are asked for, the one that matters most.
/// </summary>
public sealed class ScreenEffectManager : SceneComponent
{
    [Saved]
    public sealed class EffectConfig
    {
        public ScreenEffectType EffectType;

        /// <summary>Switched on to show it.</summary>
        public SceneObject? EffectObject;

        /// <summary>The smaller number wins.</summary>
        public int Priority;
    }

    public EffectConfig[] EffectConfigs = [];

    readonly Dictionary<int, EffectConfig> configs = [];

    /// <summary>All that are asked for, the best first, and of equals the one that came first.</summary>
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
        // Draws into the picture of the HUD, or it would lie over that.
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

    /// <param name="type">Below zero for all.</param>
    void OnScreenEffectHide(int type)
    {
        if (type < 0) asked.Clear();
        else asked.Remove(type);
        Refresh();
    }

    /// <summary>An effect without a picture comes after all others.</summary>
    bool IsPriorityAThanB(int a, int b) =>
        configs.TryGetValue(a, out EffectConfig? first) && (!configs.TryGetValue(b, out EffectConfig? second) || first.Priority < second.Priority);

    void Refresh()
    {
        foreach (var (type, config) in configs)
            if (config.EffectObject.Live() is { } overlay) overlay.Active = asked.Count > 0 && asked[0] == type;
    }
}

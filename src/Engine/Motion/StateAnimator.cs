using System.Collections.Generic;

namespace Engine.Motion;

/// <summary>
/// Moves an object through the states of its controller. Parameters are kept by the hash of their names,
/// whether or not the controller uses them, and stay when it is exchanged.
/// </summary>
public sealed class StateAnimator : Mover
{
    [Saved] Controller? controller;

    readonly Dictionary<int, double> parameters = new();
    readonly HashSet<int> triggers = new();
    readonly List<AnimatorLayer> layers = new();

    /// <summary>How fast all its states pass.</summary>
    public float Speed = 1;

    /// <summary>Another one begins anew, with the first state of each layer.</summary>
    public Controller? Controller
    {
        get => controller;
        set
        {
            controller = value;
            if (IsOn) Begin();
        }
    }

    /// <summary>It is on and has states to be in.</summary>
    public bool IsReady => layers.Count > 0;

    /// <summary>The same number on every machine and in every run.</summary>
    public static int Hash(string name)
    {
        uint hash = 2166136261;
        foreach (char letter in name) hash = (hash ^ letter) * 16777619;
        return (int)hash;
    }

    public bool GetBool(int id) => Get(id) != 0;
    public int GetInt(int id) => (int)Get(id);
    public float GetFloat(int id) => (float)Get(id);
    public void SetBool(int id, bool value) => parameters[id] = value ? 1 : 0;
    public void SetInt(int id, int value) => parameters[id] = value;
    public void SetFloat(int id, float value) => parameters[id] = value;

    /// <summary>Stays set until a state is left because of it.</summary>
    public void SetTrigger(int id)
    {
        triggers.Add(id);
        parameters[id] = 1;
    }

    public void ResetTrigger(int id) => UseUp(id);

    /// <summary>An empty state for a layer that is not there.</summary>
    public StateInfo Current(int layer = 0) => layer < layers.Count ? layers[layer].Info : default;

    /// <summary>False if the layer has no such state; the present one then goes on.</summary>
    public bool Play(string state, int layer = 0) => Play(Hash(state), layer);

    public bool Play(int nameHash, int layer = 0) => layer < layers.Count && layers[layer].Enter(nameHash);

    internal double Get(int id) => parameters.GetValueOrDefault(id);

    internal void UseUp(int trigger)
    {
        if (triggers.Remove(trigger)) parameters[trigger] = 0;
    }

    private protected override void Begin()
    {
        layers.Clear();
        if (controller.Live() is not { } asset) return;
        foreach (var start in asset.Starts) parameters.TryAdd(Hash(start.Name), start.Value);
        foreach (var layer in asset.Layers)
            if (layer.States.Count > 0) layers.Add(new AnimatorLayer(this, layer, layers.Count));
        for (int i = 0; i < layers.Count; i++) layers[i].EnterFirst();
    }

    private protected override void Step(float seconds)
    {
        for (int i = 0; i < layers.Count; i++) layers[i].Step(seconds * Speed);
    }
}

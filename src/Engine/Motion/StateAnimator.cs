using System.Collections.Generic;

namespace Engine.Motion;

/// <summary>
/// Animates an object through the states of its controller. Parameters are stored by the hash of their names, also those that
/// the controller does not use, and survive a change of the controller.
/// </summary>
public sealed class StateAnimator : Mover
{
    [Saved] Controller? controller;

    readonly Dictionary<int, double> parameters = new();
    readonly HashSet<int> triggers = new();
    readonly List<AnimatorLayer> layers = new();

    /// <summary>Playback speed of all states; 1 is normal.</summary>
    public float Speed = 1;

    /// <summary>The controller, which holds the states. A new one starts with the first state of each layer.</summary>
    public Controller? Controller
    {
        get => controller;
        set
        {
            controller = value;
            if (IsOn) Begin();
        }
    }

    /// <summary>Whether the animator has been enabled with a controller that has states.</summary>
    public bool IsReady => layers.Count > 0;

    /// <summary>Returns the hash of a name, which is the same on every machine and in every run.</summary>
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

    /// <summary>Sets a trigger, which stays set until a state is left because of it.</summary>
    public void SetTrigger(int id)
    {
        triggers.Add(id);
        parameters[id] = 1;
    }

    public void ResetTrigger(int id) => UseUp(id);

    /// <summary>Returns the current state of a layer; an empty one if there is no such layer.</summary>
    public StateInfo Current(int layer = 0) => layer < layers.Count ? layers[layer].Info : default;

    /// <summary>Switches a layer to a state. Returns false if the layer has no such state; the current one then goes on.</summary>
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

using System.Collections.Generic;

namespace DravGame;

/// <summary>Switches the swinging of hair and cloth on models: one switch for models rich in detail and one for the others.</summary>
public static class ClothManager
{
    static ClothManager() => Framework.StaticState.OnReset(static () => HighActor = LowActor = false);

    internal static bool HighActor { get; private set; }
    internal static bool LowActor { get; private set; }

    public static bool HighPolyActorEnabled
    {
        set
        {
            HighActor = value;
            Switch(true, value);
        }
    }

    public static bool LowPolyActorEnabled
    {
        set
        {
            LowActor = value;
            Switch(false, value);
        }
    }

    public static List<DynamicBoneManager> GetAllDBM() => World.All<DynamicBoneManager>();

    static void Switch(bool isHigh, bool value)
    {
        foreach (var model in GetAllDBM())
            if (model.IsHighPolyActor == isHigh) model.Enabled = value;
    }
}

/// <summary>Turns the swinging of hair and cloth on or off for one model.</summary>
public sealed class DynamicBoneManager : SceneComponent
{
    [Saved] bool highPolyActor = true;

    List<DynamicBone> dynamicBones = [];

    public bool IsHighPolyActor => highPolyActor;

    /// <summary>Switches the swinging of the model's hair and cloth. Ignored for models with little detail that are not on the viewer's side.</summary>
    public bool Enabled
    {
        set
        {
            if (dynamicBones.Count > 0 && (highPolyActor || Object.Get<FOWRevealer>() is { IsEnabled: true })) SetEnabled(value);
        }
    }

    public override void OnCreated()
    {
        dynamicBones = Object.AllBelow<DynamicBone>();
        SetEnabled(false);
    }

    public override void OnFirstFrame() => Init();

    public void Init() => SetEnabled(highPolyActor ? ClothManager.HighActor : ClothManager.LowActor);

    public void SetEnabled(bool enable)
    {
        foreach (var bone in dynamicBones)
            if (!bone.IsDestroyed) bone.IsEnabled = enable;
    }
}

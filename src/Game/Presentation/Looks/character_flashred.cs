using Engine.Visuals;

namespace DravGame;

/// <summary>A component that moves a model, and makes it flinch when it is hit.</summary>
public interface IFlinches
{
    void Flinch();
}

/// <summary>Makes the body of a model flash red and flinch when it is hit.</summary>
public sealed class character_flashred : SceneComponent
{
    /// <summary>Brightness of the red flash at the moment of the hit.</summary>
    public float MaxStateMultiplier = 1;

    /// <summary>Duration of the red flash in seconds; 0 for no flash.</summary>
    public float FlashDuration = 0.2f;

    public Drawable? CharacterMaterial;

    /// <summary>Seconds that are left of the red flash.</summary>
    public float ElapsedTime { get; private set; }

    public void BeginFlashRed()
    {
        ElapsedTime = FlashDuration;
        Shine(FlashDuration > 0 ? MaxStateMultiplier : 0);
        Object.Get<IFlinches>()?.Flinch();
    }

    public override void OnFrame()
    {
        if (ElapsedTime <= 0) return;
        ElapsedTime -= Clock.FrameTime;
        Shine(ElapsedTime > 0 ? ElapsedTime * MaxStateMultiplier / FlashDuration : 0);
    }

    void Shine(float strength)
    {
        if (CharacterMaterial.Live() is { } body) body.OwnMaterial.Values.Floats["_State_Multiplier"] = strength;
    }
}

using Engine.Visuals;

namespace DravGame;

/// <summary>On what moves a model: it shakes when it is hit.</summary>
public interface IFlinches
{
    void Flinch();
}

/// <summary>The body lights up red when it is hit, and flinches.</summary>
public sealed class character_flashred : SceneComponent
{
    /// <summary>Brightness at the moment of the hit.</summary>
    public float MaxStateMultiplier = 1;

    /// <summary>In seconds.</summary>
    public float FlashDuration = 0.2f;

    public Drawable? CharacterMaterial;

    /// <summary>Seconds that are left of the flash.</summary>
    public float ElapsedTime { get; private set; }

    public void BeginFlashRed()
    {
        ElapsedTime = FlashDuration;
        Shine(MaxStateMultiplier);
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

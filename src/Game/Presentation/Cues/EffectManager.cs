using Engine.Visuals;
using Pellmar;

namespace DravGame;

/// <summary>Emits the particles of an effect one at a time.</summary>
public sealed class EffectManager
{
    SceneObject? root;

    public Particles? Effect { get; private set; }

    public Placement GetRoot() => (root = root.Live() ?? ZolvUtils.GetRoot("EffectRoot")).Placement;

    /// <summary>Replaces the particle effect by a copy of the named template. Without such a template there is no effect.</summary>
    public void CreateEffect(string name)
    {
        Effect.Live()?.Object.Destroy();
        Effect = string.IsNullOrEmpty(name) ? null : TemplateHelper.InstantiateAndReset(name, GetRoot())?.Get<Particles>();
    }

    public void Emit(Vec3 position, Vec3 direction)
    {
        if (Effect.Live() is not { } effect) return;
        effect.Placement.Position = position;
        effect.Placement.Forward = direction;
        effect.Emit(1);
    }
}

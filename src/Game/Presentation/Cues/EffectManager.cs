using Engine.Visuals;
using Pellmar;

namespace DravGame;

/// <summary>Single particles of one effect at a time.</summary>
public sealed class EffectManager
{
    SceneObject? root;

    public Particles? Effect { get; private set; }

    public Placement GetRoot() => (root = root.Live() ?? ZolvUtils.GetRoot("EffectRoot")).Placement;

    /// <summary>Takes the place of the effect before. Without such a template there is none.</summary>
    public void CreateEffect(string _sName)
    {
        Effect.Live()?.Object.Destroy();
        Effect = string.IsNullOrEmpty(_sName) ? null : TemplateHelper.InstantiateAndReset(_sName, GetRoot())?.Get<Particles>();
    }

    public void Emit(Vec3 _kPos, Vec3 _kDir)
    {
        if (Effect.Live() is not { } effect) return;
        effect.Placement.Position = _kPos;
        effect.Placement.Forward = _kDir;
        effect.Emit(1);
    }
}

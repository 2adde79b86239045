using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>An image with a separate texture for its transparency, which is passed to its shader.</summary>
public sealed class UGUIImageAlphaSplit : Image
{
    [Saved] Texture? alphaTexture;

    public override void OnCreated()
    {
        if (alphaTexture is not null && Material is not null) Material.Values.Textures["_AlphaTex"] = alphaTexture;
    }
}

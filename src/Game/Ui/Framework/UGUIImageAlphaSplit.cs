using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>An image whose transparency comes from a texture of its own, for shaders that know of one.</summary>
public sealed class UGUIImageAlphaSplit : Image
{
    [Saved] Texture? alphaTexture;

    public override void OnCreated()
    {
        if (alphaTexture is not null && Material is not null) Material.Values.Textures["_AlphaTex"] = alphaTexture;
    }
}

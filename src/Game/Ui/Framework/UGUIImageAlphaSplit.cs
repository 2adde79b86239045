using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>An image with a separate texture for its transparency, which is passed to its shader.</summary>
public sealed class UGUIImageAlphaSplit : Image
{
    public Texture? _alphaTexture;

    public override void OnCreated()
    {
        if (_alphaTexture is not null && Material is not null) Material.Values.Textures["_AlphaTex"] = _alphaTexture;
    }
}

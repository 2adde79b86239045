using Engine.Content;

namespace Engine.Visuals;

/// <summary>How the store reads what cameras show.</summary>
internal static class VisualKinds
{
    public static void Register()
    {
        Store.AddKind(file => ObjReader.Read(file.Name, new TextAsset(file.Name, file.Bytes()).Text), "models");
        Store.AddKind(SpriteReader.Read, "sprites");
        Store.AddMaker<Mesh>("", Shapes.Find);
        Store.AddMaker<Sprite>("", StandIns.Sprite);
        Store.AddMaker<Material>("", name => name switch
        {
            "Solid" => Material.Solid,
            "Unlit" => Material.Unlit,
            "SeeThrough" => Material.SeeThrough,
            "Glow" => Material.Glow,
            _ => null,
        });
    }
}

using Engine.Content;

namespace Engine.Visuals;

/// <summary>Registers the assets that cameras show: meshes, figures, sprites, materials and textures.</summary>
internal static class VisualKinds
{
    public static void Register()
    {
        StandIns.Forget();
        Store.AddKind(file => ObjReader.Read(file.Name, new TextAsset(file.Name, file.Bytes()).Text), ["meshes"], Shapes.Find);
        Store.AddKind(static file => new TreeReader(file, isScene: false).FillRecord(new Figure { Name = file.Name }), ["figures"]);
        Store.AddKind(SpriteReader.Read, ["sprites"], StandIns.Sprite);
        Store.AddKind(static file => new TreeReader(file, isScene: false).FillRecord(new MaterialRecord()).Make(file.Name), ["materials"], Material.Find);
        Store.AddKind(static file => new TreeReader(file, isScene: false).FillRecord(new TextureRecord()).Make(file.Name), ["textures"]);
    }
}

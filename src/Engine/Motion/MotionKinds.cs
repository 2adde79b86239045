using Engine.Content;

namespace Engine.Motion;

/// <summary>Registers clips and controllers as asset types, and parsers for the values that animations use.</summary>
internal static class MotionKinds
{
    public static void Register()
    {
        Values.Register(Amount.Parse);
        Values.Register(Keys.Parse);
        Values.Register(Conditions.Parse);
        Store.AddKind(file => Fill(file, new Clip()), ["clips"]);
        Store.AddKind(file => Fill(file, new Controller()), ["controllers"]);
    }

    static T Fill<T>(ContentFile file, T asset) where T : Asset
    {
        asset.Name = file.Name;
        return new TreeReader(file, isScene: false).FillRecord(asset);
    }
}

using Engine.Visuals;

namespace DravGame;

/// <summary>Colours the tile of a cell in the map tools by the state of the cell.</summary>
public sealed partial class FloorBlock
{
    /// <summary>Colours of the tiles by state: green, yellow and red.</summary>
    public static readonly Colour[] FloorColors = [new(0, 1, 0, 80 / 255f), new(1, 1, 0, 80 / 255f), new(1, 0, 0, 80 / 255f)];

    public override void SetState(FloorBlockState state)
    {
        if (state == FloorBlockState.COUNT) return;
        State = state;
        if (Owner.Live()?.Get<MeshView>()?.Material.Live() is { } shared) shared.Colour = FloorColors[(int)state];
    }

    public override void SetStateRecursively() => SetState(State switch
    {
        FloorBlockState.USABLE => FloorBlockState.EXPLOSIBLE,
        FloorBlockState.EXPLOSIBLE => FloorBlockState.UNUSABLE,
        _ => FloorBlockState.USABLE,
    });
}

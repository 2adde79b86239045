using Engine.Visuals;

namespace DravGame;

/// <summary>What the map tools do with a cell: its tile has the colour of its state.</summary>
public sealed partial class FloorBlock
{
    /// <summary>Green, yellow and red, by state.</summary>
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

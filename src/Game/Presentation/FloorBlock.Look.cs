using Engine.Visuals;

namespace DravGame;

// In the map tools, colours the tile of a cell of the floor by what may be put on the cell.
public sealed partial class FloorBlock
{
    /// <summary>
    /// Colours of floor tiles by the items that may land on them: green for any item, yellow only for items that a dead character scatters, red for none.
    /// Indexed by <see cref="FloorBlockState"/>.
    /// </summary>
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

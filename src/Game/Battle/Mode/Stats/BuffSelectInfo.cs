using DravNet;

namespace DravGame;

/// <summary>A talent that a player picked at a level.</summary>
public sealed class BuffSelectInfo
{
    public int Level;
    public int BuffID;

    public buff_select_info GetPBType() => new() { level = Level, buffid = BuffID };

    public override string ToString() => $"    {{\n      Level: {Level}\n      BuffID: {BuffID}\n    }}\n";
}

namespace DravGame.MapData;

/// <summary>A vector, stored as the raw values of fixed-point numbers.</summary>
public struct MapInt3(VInt3 value)
{
    public long x = value.x.ToBinary(), y = value.y.ToBinary(), z = value.z.ToBinary();

    public MapInt3(Vec3 value) : this(new VInt3(value)) { }

    public readonly Vec3 vec3 => ToVInt3().vec3;
    public readonly VInt3 ToVInt3() => new(new VFixedPoint(x), new VFixedPoint(y), new VFixedPoint(z));
}

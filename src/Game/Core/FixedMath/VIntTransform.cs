namespace DravGame;

/// <summary>Position, rotation and scale of an object in the simulation. Setting the rotation also sets the axes.</summary>
public struct VIntTransform
{
    public VInt3 position;
    VIntQuaternion turn;
    VInt3 ahead;

    /// <summary>
    /// Copies position, rotation, axes and scale of a scene object. The last bits of the axes differ from those that setting the rotation gives.
    /// </summary>
    public VIntTransform(Placement placement)
    {
        position = new VInt3(placement.Position);
        turn = new VIntQuaternion(placement.Rotation);
        up = new VInt3(placement.Up);
        right = new VInt3(placement.Right);
        ahead = new VInt3(placement.Forward);
        scale = new VInt3(placement.LocalScale);
    }

    public VIntQuaternion rotation
    {
        readonly get => turn;
        set
        {
            turn = value;
            up = value * VInt3.up;
            right = value * VInt3.right;
            ahead = value * VInt3.forward;
        }
    }

    /// <summary>Direction of the z axis. A direction that is set must have length one.</summary>
    public VInt3 forward
    {
        readonly get => ahead;
        set => rotation = VIntQuaternion.FromToRotation(VInt3.forward, value);
    }

    public VInt3 up { readonly get; private set; }
    public VInt3 right { readonly get; private set; }
    public VInt3 scale { readonly get; set; }

    public readonly VInt3 TransformDirection(VInt3 local) => right * local.x + up * local.y + ahead * local.z;

    public readonly VInt3 TransformVector(VInt3 local) =>
        right * scale.x * local.x + up * scale.y * local.y + ahead * scale.z * local.z;

    public readonly VInt3 TransformPoint(VInt3 local) => TransformVector(local) + position;

    public readonly VInt3 InverseTransformDirection(VInt3 global) =>
        new(VInt3.Dot(global, right), VInt3.Dot(global, up), VInt3.Dot(global, ahead));

    public readonly VInt3 InverseTransformVector(VInt3 global)
    {
        VInt3 local = InverseTransformDirection(global);
        return new VInt3(local.x / scale.x, local.y / scale.y, local.z / scale.z);
    }

    public readonly VInt3 InverseTransformPoint(VInt3 global) => InverseTransformVector(global - position);
}

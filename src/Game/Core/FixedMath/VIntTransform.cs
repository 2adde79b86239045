namespace DravGame;

/// <summary>
/// A place in the simulation: where, how turned, how large. The axes follow whenever the rotation is set.
/// </summary>
public struct VIntTransform
{
    public VInt3 position;
    VIntQuaternion _rotation;
    VInt3 _up, _right, _forward, localScale;

    /// <summary>Takes the axes as the scene has them; they differ in the last bits from those of a set rotation.</summary>
    public VIntTransform(Placement placement)
    {
        position = new VInt3(placement.Position);
        _rotation = new VIntQuaternion(placement.Rotation);
        _up = new VInt3(placement.Up);
        _right = new VInt3(placement.Right);
        _forward = new VInt3(placement.Forward);
        localScale = new VInt3(placement.LocalScale);
    }

    public VIntQuaternion rotation
    {
        readonly get => _rotation;
        set
        {
            _rotation = value;
            _up = value * VInt3.up;
            _right = value * VInt3.right;
            _forward = value * VInt3.forward;
        }
    }

    /// <summary>Set only to a direction of length one.</summary>
    public VInt3 forward
    {
        readonly get => _forward;
        set => rotation = VIntQuaternion.FromToRotation(VInt3.forward, value);
    }

    public readonly VInt3 up => _up;
    public readonly VInt3 right => _right;

    public VInt3 scale
    {
        readonly get => localScale;
        set => localScale = value;
    }

    public readonly VInt3 TransformDirection(VInt3 local) => _right * local.x + _up * local.y + _forward * local.z;

    public readonly VInt3 TransformVector(VInt3 local) =>
        _right * localScale.x * local.x + _up * localScale.y * local.y + _forward * localScale.z * local.z;

    public readonly VInt3 TransformPoint(VInt3 local) => TransformVector(local) + position;

    public readonly VInt3 InverseTransformDirection(VInt3 global) =>
        new(VInt3.Dot(global, _right), VInt3.Dot(global, _up), VInt3.Dot(global, _forward));

    public readonly VInt3 InverseTransformVector(VInt3 global)
    {
        VInt3 local = InverseTransformDirection(global);
        return new VInt3(local.x / localScale.x, local.y / localScale.y, local.z / localScale.z);
    }

    public readonly VInt3 InverseTransformPoint(VInt3 global) => InverseTransformVector(global - position);
}

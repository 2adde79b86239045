using DravGame;

namespace Assets.Scripts.Extentions;

public static class SceneObjectExtention
{
    /// <summary>Hides an object without stopping it.</summary>
    public static void SetVisibleByPos(this SceneObject go, bool isShown, Vec3 initPos)
    {
        if (isShown) go.Placement.LocalPosition = initPos;
        else go.Placement.MoveToInfinity();
    }
}

public static class TransformExtention
{
    public static void MoveToInfinity(this Placement transform) => transform.LocalPosition = DravUIUtility.InfinityPosition3D;
}

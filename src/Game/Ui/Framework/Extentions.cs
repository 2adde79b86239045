using DravGame;

namespace Assets.Scripts.Extentions;

public static class SceneObjectExtention
{
    /// <summary>Shows an object at its position, or hides it far outside the screen, where it keeps running.</summary>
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

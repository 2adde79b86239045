namespace DravGame;

/// <summary>Where battle code asks for shapes that help in development. Players see none of them.</summary>
public static partial class DebugDraw
{
    public static void DrawSphere(Vec3 position, float radius, Colour color) { }
    public static void DrawCube(Vec3 position, Quat rotation, Vec3 scale, Colour color) { }
}

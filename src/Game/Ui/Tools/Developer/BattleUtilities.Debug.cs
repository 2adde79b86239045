namespace DravGame;

public static partial class BattleUtilities
{
    /// <summary>Draws a box that extends forward from <paramref name="center"/>, with a sphere in its middle.</summary>
    public static void DrawDebugRect(VInt3 center, VInt3 forward, VInt3 normal, VFixedPoint length, VFixedPoint width, VFixedPoint h,
        Colour faceColor)
    {
        Vec3 middle = (center + forward * (length / 2)).vec3;
        DebugDraw.DrawCube(middle, Quat.FromTo(VInt3.forward.vec3, forward.vec3),
            new Vec3(width.ToFloat, h.ToFloat, (length / 2).ToFloat), faceColor);
        DebugDraw.DrawSphere(middle, 1, new Colour(0, 0, 1));
    }
}

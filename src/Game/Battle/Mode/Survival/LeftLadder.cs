namespace DravGame;

/// <summary>A platform that moves up and down, and rests at both ends.</summary>
public sealed class LeftLadder
{
    static readonly VFixedPoint IDLETIME = VFixedPoint.Create(3);

    VInt3 homePos, pos;
    VFixedPoint height, speed, timeCount;
    bool isRising = true;

    public VInt3 Pos => pos;

    /// <param name="riseHeight">Height (y coordinate) at which the platform turns round.</param>
    public static LeftLadder createLeftLadder(VInt3 homePosition, VFixedPoint ladderSpeed, VFixedPoint riseHeight) =>
        new() { homePos = homePosition, pos = homePosition, speed = ladderSpeed, height = riseHeight };

    /// <summary>Moves the platform. It may overshoot its end a little, and is put exactly in place when its rest is over.</summary>
    public void UpdateOnTick(VFixedPoint dt)
    {
        VFixedPoint end = isRising ? height : homePos.y;
        if (isRising ? pos.y < end : pos.y > end)
        {
            pos = pos.AddV3Y(isRising ? speed * dt : -speed * dt);
            return;
        }
        timeCount += dt;
        if (timeCount < IDLETIME) return;
        pos = new VInt3(pos.x, end, pos.z);
        (isRising, timeCount) = (!isRising, VFixedPoint.Zero);
    }
}

namespace DravGame;

/// <summary>A platform that moves sideways to a far end and back, and rests at both ends.</summary>
public sealed class FlyBoard
{
    public enum STATE { LEAVING, RETURNING, IDLETOLEAVE, IDLETORETURN }

    static readonly VFixedPoint IDLETIME = VFixedPoint.Create(3);

    VInt3 homePos, pos;
    VFixedPoint distance, timeCount, speed;
    STATE state = STATE.IDLETOLEAVE;

    public VInt3 Pos => pos;

    /// <param name="distanceCount">Distance in units by which the platform moves along x; below zero for the opposite direction.</param>
    public static FlyBoard createFlyBoard(VInt3 homePosition, VFixedPoint ladderSpeed, VFixedPoint distanceCount) =>
        new() { homePos = homePosition, pos = homePosition, speed = ladderSpeed, distance = distanceCount };

    public void UpdateOnTick(VFixedPoint dt)
    {
        switch (state)
        {
            case STATE.LEAVING:
                FlyTo(homePos.x + distance, dt, STATE.IDLETORETURN);
                break;
            case STATE.RETURNING:
                FlyTo(homePos.x, dt, STATE.IDLETOLEAVE);
                break;
            default:
                timeCount += dt;
                if (timeCount < IDLETIME) break;
                timeCount = VFixedPoint.Zero;
                state = state == STATE.IDLETOLEAVE ? STATE.LEAVING : STATE.RETURNING;
                break;
        }
    }

    void FlyTo(VFixedPoint end, VFixedPoint dt, STATE after)
    {
        VFixedPoint left = end - pos.x, step = speed.Abs() * dt;
        bool isThere = left.Abs() <= step;
        if (isThere) state = after;
        pos = new VInt3(isThere ? end : left < VFixedPoint.Zero ? pos.x - step : pos.x + step, pos.y, pos.z);
    }
}

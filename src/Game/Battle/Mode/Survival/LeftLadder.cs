namespace DravGame;

/// <summary>A platform that goes up and down, and rests at each end.</summary>
public sealed class LeftLadder
{
    static readonly VFixedPoint IDLETIME = VFixedPoint.Create(3);

    VInt3 homePos, m_pos;
    VFixedPoint height, speed, timeCount;
    bool isRising = true;

    public VInt3 Pos => m_pos;

    /// <param name="riseHeight">At which it turns, above the ground.</param>
    public static LeftLadder createLeftLadder(VInt3 homePosition, VFixedPoint ladderSpeed, VFixedPoint riseHeight) =>
        new() { homePos = homePosition, m_pos = homePosition, speed = ladderSpeed, height = riseHeight };

    /// <summary>The last step may go a little too far; the rest ends exactly in place.</summary>
    public void UpdateOnTick(VFixedPoint dt)
    {
        VFixedPoint end = isRising ? height : homePos.y;
        if (isRising ? m_pos.y < end : m_pos.y > end)
        {
            m_pos = m_pos.AddV3Y(isRising ? speed * dt : -speed * dt);
            return;
        }
        timeCount += dt;
        if (timeCount < IDLETIME) return;
        m_pos = new VInt3(m_pos.x, end, m_pos.z);
        (isRising, timeCount) = (!isRising, VFixedPoint.Zero);
    }
}

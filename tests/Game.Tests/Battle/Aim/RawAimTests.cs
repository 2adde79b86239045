using System;
using System.Text;
using DravGame;
using Engine.Basics;
using Xunit;

namespace Game.Tests.Battle.Aim;

/// <summary>
/// Aims decide what happens in a match, so all clients must compute the same bits. They are computed all the time, so they must not allocate.
/// </summary>
public sealed class RawAimTests
{
    /// <summary>Cells of skills for each aim calculator and each of its variants.</summary>
    static readonly string[] skills =
    [
        "SelectType=0 AssistStrength=9 OpenAssistSystem=T MaxAssistAngle=60",
        "SelectType=1 AssistStrength=3 OpenAssistSystem=T MaxAssistAngle=25",
        "SelectType=3 InitialPosX=0.2 InitialPosY=1.3 InitialPosZ=0.4 FixThrowSpeed=T InitThrowSpeed=13 MaxThrowAngle=45 "
            + "OpenAssistSystem=T HeightAssist=T MaxAssistAngle=20",
        "SelectType=3 InitialPosY=1.3 FixAngle=T ThrowAngle=35",
        "SelectType=4 Location=Self",
        "SelectType=4 Location=Target OpenAssistSystem=T MaxAssistAngle=20",
        "SelectType=4 Location=Place",
        "SelectType=4 Location=Blink",
        "SelectType=5 SmartSelect=T SmartSelectTarget=-1 SmartSelectType=4",
    ];

    /// <summary>Computes the aims again in another process, which does not use the processor's vector instructions.</summary>
    [Fact]
    public void EveryProcessComesToTheSameBits() => Assert.Equal(RawAims(), ChildProcess.Run(RawAims, "DOTNET_EnableHWIntrinsic=0"));

    [Fact]
    public void AimingAllocatesNothing()
    {
        foreach (string skill in skills)
        {
            using var range = Range(skill);
            TurnOnce(range, null);
            long before = GC.GetAllocatedBytesForCurrentThread();
            TurnOnce(range, null);
            Assert.Equal((skill, 0), (skill, GC.GetAllocatedBytesForCurrentThread() - before));
        }
    }

    static string RawAims()
    {
        var aims = new StringBuilder();
        foreach (string skill in skills)
        {
            using var range = Range(skill);
            TurnOnce(range, aims);
        }
        return aims.ToString();
    }

    static ShootingRange Range(string skill)
    {
        var range = new ShootingRange(skill, "1.7 6.1, -4.3 2.9, 0.4 -7.7 hidden, 6.3 -1.1", "AimMaxLimit=8 ImpactCMT=1");
        for (int i = 0; i < 12; i++)
            SolidBox.Put(new Vec3(i * 3.7f % 16 - 8, 0.4f, i * 5.3f % 16 - 8), new Vec3(1, 1.1f + i * 0.1f, 0.7f),
                angles: new Vec3(i * 7, i * 31, i * 3));
        return range;
    }

    static void TurnOnce(ShootingRange range, StringBuilder? aims)
    {
        for (int i = 0; i < 60; i++)
        {
            VFixedPoint angle = FMath.TwoPi * i / 60;
            VInt3 stick = new VInt3(FMath.Trig.Sin(angle), VFixedPoint.Zero, FMath.Trig.Cos(angle)) * (i % 9 + 1);
            var result = range.Aim(stick, i % 5 == 0 ? InputType.Down : InputType.Drag, use: (TrajectoryCalculator.EUseType)(i % 2));
            if (aims is null) continue;
            Note(aims, result.MainVector);
            Note(aims, result.AimedPosition);
            Note(aims, result.TrajectoryPoints[Math.Max(result.TrajectoryPointCount - 1, 0)]);
            aims.Append($"{result.Error.ValueBar} {BitConverter.SingleToInt32Bits(result.ErrorAngle)} ")
                .Append($"{result.LockedTarget?.SinSqrt.ValueBar} {result.ValidOperation}\n");
        }
    }

    static void Note(StringBuilder aims, VInt3 way) => aims.Append($"{way.x.ValueBar} {way.y.ValueBar} {way.z.ValueBar} ");
}

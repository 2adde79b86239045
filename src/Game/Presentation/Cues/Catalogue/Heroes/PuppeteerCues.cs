/*
 * Plays the cues of the Puppet robots and their buffs, which the table describes almost
 * completely. Only the shot of the main robot needs a test of its own: IsOwnPuppet decides whether
 * the viewer feels it.
 */
using static DravGame.CmtFunction.eTapticType;
using static DravGame.eHangPoint;

namespace DravGame;

sealed class PuppeteerCues : CueCatalogue
{
    /// <summary>
    /// In the main robot's trajectory the If guards just the pulse, so the trail and the bullet
    /// play whatever IsOwnPuppet returns. That pulse calls Tapic itself instead of using the Pulse
    /// step.
    /// </summary>
    protected override CueLine[] Lines =>
    [
        new("Puppet_CureRobot_Fire01 Puppet_CureRobot_Fire01_noVoice", TriSkill, End(4.5f)),
        new("Puppet_CureRobot_Buff02", Attach(0, Root, new(0, -1, 0))),
        new("Puppet_CureRobotLink_Buff01", Attach(0, RootChest), Line(0, PlaceOf(RootChest), AboveCaster)),
        new("Puppet_MainRobot_Fire01", TriSkill, End(0.2f)),
        new("Puppet_MainRobot_Trajectory01", If(IsOwnPuppet, new CueStep((cue, time) => cue.Func.Tapic(time, ETT_SELECTION))),
            Attach(0, RootTrajectory), Bullet(1, 50, RootTrajectory, 0.2f), TriSkill),
        new("Puppet_MainRobot_Bodyshot01", Either(IsVital, Strike(1), Strike(0)), End(1)),
        new("Puppet_MainRobot_Bodyshot01_Vital", Strike(0), End(1)),
        new("Puppet_MainRobot_AttackingBuff", Attach(0, RootBottom)),
        new("Puppet_MainRobot_EffectBuff", Attach(0, Root)),
        new("Puppet_PuppetArea_Fire01", Attach(0, RootChest), TriSkill, End(1.5f)),
        new("Puppet_PuppetArea_Buff01", Attach(0, RootChest), Upright(0)),
        new("Puppet_ThunderRobot_Fire01", TriSkill, End(0.3f)),
        new("Puppet_ThunderRobot_Buff01", Attach(0, RootBottom), Upright(0)),
    ];

    /// <summary>
    /// CharacterID that the focused character must have. Without a focused character the comparison
    /// is false, and there is no pulse.
    /// </summary>
    const int Puppeteer = 17;

    /// <summary>Returns whether the puppet that fires is on the viewer's side, and the camera follows a puppeteer.</summary>
    static bool IsOwnPuppet(ListedCue cue) =>
        IsFriendly(cue) && cue.Info.Owner!.Engine.GetFocusedCharacter()?.CharacterID == Puppeteer;
}

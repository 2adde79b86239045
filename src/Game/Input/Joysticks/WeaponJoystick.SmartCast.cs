using DravGame.Skill;
using Engine.Visuals;

namespace DravGame;

// Smart cast: a tap aims by itself at a character on the screen, chosen by the skill and the player's settings.
public partial class WeaponJoystick
{
    public static bool CalculateSmartCastDir(Character? mainChar, SkillCondition skillCond, CameraView mainCamera,
        out VInt3 displacement, out Character? targetChar)
    {
        bool isPlayersChoice = skillCond.TargetSelection!.SmartSelectSetting;
        bool isPlayersOnly = isPlayersChoice && GameSetting.Instance.IIsAimNoHero == 1;
        return SmartCast.CalculateSmartCastDir(mainChar, skillCond, out displacement, out targetChar, new SmartCast.Wish(
            isPlayersChoice ? GameSetting.Instance.IShoot : null,
            candidate => (!isPlayersOnly || candidate.Type == CharacterType.Player) && IsOnScreen(candidate, mainCamera)));
    }

    internal static bool IsOnScreen(Character character, CameraView? camera) =>
        character.Actor.Live() is { } actor && camera?.ToViewport(actor.Placement.Position) is { X: >= 0 and <= 1, Y: >= 0 and <= 1 };
}

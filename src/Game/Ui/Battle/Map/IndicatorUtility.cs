using DravGame;

namespace SmallMap;

public static class IndicatorUtility
{
    /// <summary>Whether any character of the player's side can see a position in the world.</summary>
    /// <param name="visionRange">Square of the greatest distance from which a character can see the position, in world units.</param>
    public static bool IsIndicatorInPlayerVision(VInt3 targetPosition, float visionRange)
    {
        if (BattleEngine.Current is not { } engine)
        {
            MDebug.LogError("BattleEngine is Null !!");
            return false;
        }
        if (engine.GetFocusedCharacter() is not { } focused)
        {
            MDebug.LogError("Focused Character is Null !!");
            return false;
        }
        return engine.GetCharactersByCamp(focused.Camp)?.Exists(looker => IsInVision(looker, targetPosition, visionRange)) == true;
    }

    public static bool IsInVision(Character looker, VInt3 targetPosition, float visionRange) =>
        (targetPosition - looker.EyePos).SetV3Y(VFixedPoint.Zero).sqrMagnitude.ToFloat <= visionRange;
}

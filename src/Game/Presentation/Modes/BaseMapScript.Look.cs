using static DravGame.CharacterHeadUI;

namespace DravGame;

// What a mode decides about the picture: who is friend and who is enemy to the viewer, and the colour of the fog.
public abstract partial class BaseMapScript
{
    /// <summary>Returns what a character is to the viewer, such as an ally or an enemy.</summary>
    public virtual TintType GetTintType(Character character)
    {
        if (character.IsMainChar) return TintType.Self;
        if (Engine.Mode == LevelMode.IO && character.Type == CharacterType.Player && DravNetworkManager.Instance.TeamInfomation is not null)
        {
            bool isMate = Engine.GetPlayerInfo(character.PlayerIndex) is { } player && DravNetworkManager.Instance.IsTeamMember(player.PlayerID);
            return isMate ? TintType.TemateInIO : TintType.Enemy;
        }
        return character.SameCamp(Engine.GetFocusedCharacter()) ? TintType.Ally : TintType.Enemy;
    }

    public virtual TintType GetCampTintType(int camp) => Engine.GetFocusedCharacter()?.Camp == camp ? TintType.Self : TintType.Enemy;

    /// <summary>Prepares the rings under the heroes and the colour of the fog. Called before the first frame.</summary>
    void PrepareLook()
    {
        if (MapUIConfig is { IsHalo: true }) CharacterIOGizmo.PreLoad();
        ColourTheFog();
    }

    void ColourTheFog()
    {
        if (FOWSystem.instance.Live() is not { } fog) MDebug.Log("FOWSystem.instance == null");
        else if (MapUIConfig?.FogOfWar is [int red, int green, int blue, int alpha, ..])
            fog.ExploredColor = new Colour(red / 255f, green / 255f, blue / 255f, alpha / 255f);
    }
}

using System.Collections.Generic;

namespace DravGame;

// Marks where the team-mates of a survival match are.
public sealed partial class MainUI
{
    /// <summary>Id of the mark that points at each team-mate.</summary>
    readonly Dictionary<Character, int> teamPlayersIndicators = [];

    void CreateTeamIndicators()
    {
        if (AirDropItemPanel.Live() is not { } marks || Engine?.GetFocusedCharacter() is not { } focused) return;
        foreach (Character mate in Engine.GetCharactersByCamp(focused.Camp) ?? [])
        {
            if (mate.Type != CharacterType.Player || mate == focused) continue;
            teamPlayersIndicators[mate] =
                marks.AddPreDropItem(() => mate.Position.vec3, mate.CharacterID + AirDropItemPanel.PLAYER_ID_BASE, true, null);
        }
    }

    void UpdateTeamIndicators()
    {
        foreach (var (mate, mark) in teamPlayersIndicators) AirDropItemPanel!.UpdateDyingState(mark, mate.IsDying, mate.GetDyingPercent());
    }

    void OnCharacterDie(Character dead, Character? killer, Damage? damage, Character? actor)
    {
        if (Engine is { Mode: LevelMode.Survival } && teamPlayersIndicators.Remove(dead, out int mark))
            AirDropItemPanel!.RemovePreDropItem(mark);
    }
}

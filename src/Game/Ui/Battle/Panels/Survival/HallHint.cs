namespace DravGame;

/// <summary>Shows how to leave the hall in which a survival match begins. Disappears when the followed hero has left the hall or is dead.</summary>
public sealed class HallHint : BattlePanel
{
    protected override EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.InBattleSurvivalMainCharacterTeleported, (_, _) => Object.Active = false },
        { BattleEvents.CharacterDie, (dead, _, _, _) =>
            {
                if (dead.IsMainChar) Object.Active = false;
            }
        },
        { BattleEvents.InBattleMainPlayerSwitch, player =>
            {
                if (Match is { MapScript: SurvivalMode rules } match && match.GetPlayerCharacter(player) is { } hero
                    && !rules.CheckPosInGentleSquare(hero.Position.vec3)) Object.Active = false;
            }
        },
    };
}

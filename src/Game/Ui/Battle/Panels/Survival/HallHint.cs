namespace DravGame;

/// <summary>Shows how to leave the hall in which survival begins, and goes when the player has left it or is out.</summary>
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
    };
}
